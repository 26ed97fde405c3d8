using Nookery.Game;

namespace Nookery.Services;

/// <summary>Stands in for the plugins of every ad network, with placeholders that need no connection and sell nothing.</summary>
public sealed class PlaceholderAds : IAdPlugins
{
    readonly Dictionary<AdNetwork, PlaceholderPlugin> plugins = [];
    readonly List<PlaceholderView> views = [];

    public bool IsConnected => true;

    /// <summary>What is on the screen, oldest first.</summary>
    public IReadOnlyList<PlaceholderView> Showing => views;

    /// <summary>The full-screen ad that lies over the others, if any.</summary>
    public PlaceholderView? FullScreen => views.FindLast(static view => view.Shape == AdShape.FullScreen);

    /// <summary>A network's plugin, to be told what to do wrong. It may be asked for before the game has opened it.</summary>
    public PlaceholderPlugin this[AdNetwork network] =>
        plugins.TryGetValue(network, out var known) ? known : plugins[network] = new(this, network);

    public IAdPlugin Open(AdNetwork network, Action<AdEvent> report)
    {
        this[network].Listener = report;
        return this[network];
    }

    internal void Add(PlaceholderView view)
    {
        if (view.Shape == AdShape.FullScreen)
        {
            Input.CancelAll();
            if (FullScreen is { } beneath)
                view.Canvas.sortingOrder = beneath.Canvas.sortingOrder + 1;
        }

        views.Add(view);
        Time.IsHeld = FullScreen is not null;
    }

    internal void Remove(PlaceholderView view)
    {
        views.Remove(view);
        Time.IsHeld = FullScreen is not null;
    }
}
