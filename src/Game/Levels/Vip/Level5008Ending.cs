/*
 * Plays the ending clip once and removes the listed items in the same step, with the sound
 * following after 0.1 seconds.
 */
namespace Nookery.Game;

/// <summary>The end of the harbour carnival.</summary>
public sealed class Level5008Ending : VipEnding
{
    public List<Item> HiddenItems = [];
    public PlayParallelAudio outroSFX;

    protected override void Show()
    {
        this.Later(0.1f, outroSFX.PlaySound);
        PlayOnce();
        HiddenItems.Vanish();
    }
}
