namespace Nookery.Game;

/// <summary>The parts of a mock interstitial for an editor. The game's own placeholders do not use it.</summary>
public sealed class FullEditorCtr : Component
{
    public Button? bt;
    public Image? img;
    public Text? txt;
}

/// <summary>The same for a mock rewarded ad.</summary>
public sealed class GiftEditorCtr : Component
{
    public Text? txt;
}
