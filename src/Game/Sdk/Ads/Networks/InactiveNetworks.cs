namespace Nookery.Game;

/// <summary>Keeps ironSource's id in the mediation. It is never enabled and serves nothing.</summary>
public sealed class AdsIron() : AdsBase(AdNetwork.Iron)
{
    public override string getname() => "iron";
}

/// <summary>Keeps TopOn's id in the mediation. It is never enabled and serves nothing.</summary>
public sealed class AdsToponMe() : AdsBase(AdNetwork.TopOn)
{
    public override string getname() => "topon";
}
