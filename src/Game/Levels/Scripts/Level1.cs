/*
 * Swaps the still pictures of window, curtain and tree for moving figures once enough of them are
 * placed. Each reaction sets its own flag and then tests the others: the window asks only for the
 * curtain, while curtain and tree each ask for both others. So curtain then window starts
 * RunAnimWindow without the tree, and a tree placed later starts it again with all three.
 */
namespace Nookery.Game;

/// <summary>The window swings open, and the wind gets into the curtain and the tree.</summary>
public sealed class Level1 : Component, IRoomScript
{
    const string WindowOpens = "20_open";
    const string CurtainHangs = "4_idle", CurtainBlows = "4_action";
    const string TreeStands = "11_idle", TreeBlows = "11_action";

    public Item tree;
    public Item curtain;
    public Item window;
    public ParticleEmitter breeze;

    bool isWindowOpen;
    bool isPlaceTree;
    bool isPlaceCurtain;

    public void Declare(Needs needs)
    {
        needs.Reaction(OpenWindow).By(window);
        needs.Reaction(PlaceCurtain).By(curtain);
        needs.Reaction(PlaceTree).By(tree);
        needs.Figure(window.skeletonAnimation).Clips(WindowOpens);
        needs.Figure(curtain.skeletonAnimation).Clips(CurtainHangs, CurtainBlows);
        needs.Figure(tree.skeletonAnimation).Clips(TreeStands, TreeBlows);
    }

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

    /// <summary>
    /// The still picture is only disabled as a renderer, so the item's object stays active while
    /// its figure takes over.
    /// </summary>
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
        Animate(window).Play(WindowOpens);
        // The wind waits 0.7 seconds after the window starts to open, and the tree's flag is read
        // only then, not when the delay is set.
        this.Later(0.7f, () =>
        {
            breeze.Show();
            Blow(curtain, CurtainHangs, CurtainBlows);
            ItemAudioManager.Instance.PlayOtherSFX("WindMagic");

            // A tree that is still in the tray or in the player's hand keeps its still picture.
            if (isPlaceTree)
                Blow(tree, TreeStands, TreeBlows);
        });
    }
}
