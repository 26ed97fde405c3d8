namespace Nookery.Game;

/// <summary>One zone of the needle that multiplies a reward.</summary>
public sealed class XReward
{
    public int increaseRate;
    public float valueAngleStart;
    public float valueAngleEnd;
}
