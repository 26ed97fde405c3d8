namespace Nookery.Game;

/// <summary>The counter of a resource bar. Paint rollers count from the present step of the star streak.</summary>
public class UIResourceDisplay : ItemResources
{
    protected override int Amount => base.Amount - (type == RES_type.PAINT_ROLLER ? RollersOfEarlierSteps() : 0);

    static int RollersOfEarlierSteps() =>
        Enumerable.Range(0, Math.Max(0, DataManager.idxRewardStarStreak - 1))
            .Sum(step => DataCSV.Instance.GetRewardStarByIdx(step).paintroller);
}
