namespace Nookery.Game;

/// <summary>A banner that makes its entrance when it appears, and again each time a popup has closed.</summary>
public class EventAnimAppear : Component
{
    protected override void OnEnabled()
    {
        Enter(null);
        PopupUI.OnHide += Enter;
    }

    protected override void OnDisabled() => PopupUI.OnHide -= Enter;

    void Enter(PopupUI? closed)
    {
        if (Get<Skeleton>() is not { } banner)
            return;

        banner.ClearTracks();
        banner.Play("Appear");
        banner.Queue("Active", loop: true);
    }
}
