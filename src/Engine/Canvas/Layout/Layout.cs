namespace Nookery.Engine;

/// <summary>A component that sizes or places canvas parts whenever something that it depends on has changed.</summary>
public abstract class Layout : Component, ICanvasPart
{
    // A change travels one level up or down the tree in each round; only layouts that contradict each other use all of them.
    const int MostRounds = 32;

    static readonly Roster<Layout> running = new();

    readonly LayoutInputs inputs = new();

    public CanvasRect Rect => Object.Rect!;

    /// <summary>Lays out everything at and below an object now, instead of at the end of the frame.</summary>
    public static void Now(SceneObject root)
    {
        foreach (var layout in running)
        {
            if (layout.Object.IsWithin(root))
                layout.inputs.Forget();
        }

        Now();
    }

    /// <summary>Brings every canvas and every layout up to date now, instead of at the end of the frame.</summary>
    public static void Now()
    {
        Canvas.FitAll();
        for (var round = 0; round < MostRounds; round++)
        {
            var changed = false;
            foreach (var layout in running)
                changed |= layout.Refresh();

            if (!changed)
                return;
        }
    }

    /// <summary>Lays out a branch that is not in play, for the builder's check. No hook runs.</summary>
    internal static void Rehearse(SceneObject root)
    {
        var layouts = root.GetAllInChildren<Layout>().FindAll(layout => layout is ChildLayout or FitToContent && layout.Enabled);
        var changed = true;
        for (var round = 0; changed && round < MostRounds; round++)
        {
            changed = false;
            foreach (var layout in layouts)
            {
                layout.NoteInputs(layout.inputs);
                if (!layout.inputs.Close())
                    continue;

                layout.Arrange();
                changed = true;
            }
        }
    }

    protected override void OnEnabled()
    {
        inputs.Forget();
        running.Add(this);
    }

    protected override void OnDisabled() => running.Remove(this);

    /// <summary>Notes everything that <see cref="Arrange"/> reads.</summary>
    protected abstract void NoteInputs(LayoutInputs inputs);

    protected abstract void Arrange();

    /// <summary>Runs after each pass. What it changes is taken up by a further pass in the same frame.</summary>
    protected virtual void OnArranged()
    {
    }

    bool Refresh()
    {
        try
        {
            NoteInputs(inputs);
            if (!inputs.Close())
                return false;

            Arrange();
            OnArranged();
            return true;
        }
        catch (Exception error)
        {
            inputs.Close();
            Log.Exception(error, this);
            return false;
        }
    }
}
