namespace Nookery.Game;

/// <summary>The window swings open, and the wind gets into the curtain and the tree.</summary>
public sealed class Level1 : Component
{
    public Item tree;
    public Item curtain;
    public Item window;
    public ParticleEmitter breeze;

    bool isWindowOpen;
    bool isPlaceTree;
    bool isPlaceCurtain;

    public void OpenWindow()
    {
        isWindowOpen = true;
        if (isPlaceCurtain)
            RunAnimWindow();
    }

    public void PlaceCurtain()
    {
        isPlaceCurtain = true;
        if (isWindowOpen && isPlaceTree)
            RunAnimWindow();
    }

    public void PlaceTree()
    {
        isPlaceTree = true;
        if (isWindowOpen && isPlaceCurtain)
            RunAnimWindow();
    }

    static Skeleton Animate(Item item)
    {
        item.spriteRenderer.Enabled = false;
        item.skeletonAnimation!.Object.SetActive(true);
        return item.skeletonAnimation;
    }

    static void Blow(Item item, string calm, string windy)
    {
        var figure = Animate(item);
        figure.SetMix(calm, windy, 1);
        figure.Play(windy, loop: true);
    }

    void RunAnimWindow()
    {
        Animate(window).Play("20_open");
        this.Later(0.7f, () =>
        {
            breeze.Object.SetActive(true);
            breeze.Play();
            Blow(curtain, "4_idle", "4_action");
            ItemAudioManager.Instance.PlayOtherSFX("WindMagic");

            // A tree that is still in the tray or in the player's hand keeps its still picture.
            if (isPlaceTree)
                Blow(tree, "11_idle", "11_action");
        });
    }
}
