namespace Nookery.Game;

/// <summary>The ad networks, by the ids that a network order names them by.</summary>
public enum AdNetwork
{
    AdMob = 0,
    Meta = 1,
    Iron = 3,
    Max = 6,
    MyTarget = 8,
    Yandex = 9,
    AdMobLow = 10,
    MaxLow = 11,
    TopOn = 12,
    MaxPlugin = 60,
}
