namespace Nookery.Game;

/// <summary>The player's clock is within a window, both ends included.</summary>
public sealed record TimeCondition(DateTime startTime, DateTime endTime) : IOfferCondition
{
    public bool IsMet() => ShopTime.Now is var now && now >= startTime && now <= endTime;

    public string GetDescription() => $"Available from {startTime} to {endTime}";
}

/// <summary>Today is one of some days of the week; without any, it never is.</summary>
public sealed record DayOfWeekCondition(List<DayOfWeek> allowedDays) : IOfferCondition
{
    public bool IsMet() => allowedDays.Contains(ShopTime.Now.DayOfWeek);

    public string GetDescription() => "Available on: " + string.Join(", ", allowedDays);
}
