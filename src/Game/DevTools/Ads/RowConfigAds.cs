namespace Nookery.Game;

/// <summary>One field of an ad rule in the testers' panel, with its value to edit.</summary>
public sealed class RowConfigAds : Component
{
    public Text textKey;
    public TextInput inputValue;
}
