namespace Nookery.Game;

/// <summary>A gift box of a holiday. The wins that earn it are also its name among the claimed ones.</summary>
public sealed class HolidayEventDataReward
{
    public int winLength;
    public RewardData[] rewards = [];

    public RewardData[] RewardData => rewards.InShownOrder();
}

/// <summary>The rules of a holiday's event, and its gift boxes.</summary>
public sealed class HolidayEventData : HolidayRules
{
    public HolidayEventDataReward[] holidayEvents = [];

    /// <summary>The boxes that so many wins have earned.</summary>
    public IEnumerable<HolidayEventDataReward> GetRewardBox(int wins) => holidayEvents.Where(box => box.winLength <= wins);

    public HolidayEventData WithBoxes(HolidayEventDataReward[] boxes)
    {
        var copy = (HolidayEventData)MemberwiseClone();
        copy.holidayEvents = boxes;
        return copy;
    }
}
