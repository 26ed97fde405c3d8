namespace Nookery.Engine;

/// <summary>Lends out copies of templates and keeps them for the next time; it is known by the name of its object.</summary>
public sealed class Pool : Component
{
    /// <summary>The templates that can be asked for by name.</summary>
    public List<Template> templates = [];

    /// <summary>How many copies of each are made in advance.</summary>
    public int stock;

    static readonly List<Pool> Pools = [];

    readonly Dictionary<Template, Stack<SceneObject>> idle = [];
    readonly Dictionary<SceneObject, Loan> loans = [];

    protected override void OnCreated()
    {
        Pools.Add(this);

        foreach (var template in templates)
        {
            for (var i = 0; i < stock; i++)
                IdleOf(template).Push(Make(template));
        }
    }

    protected override void OnDestroyed() => Pools.Remove(this);

    public static Pool? Named(string name) => Pools.FindLast(pool => pool.Name == name);

    /// <summary>A copy of one of the pool's templates, by its name or key; none, and an error in the log, for another name.</summary>
    public SceneObject? Take(string name, Vector3? position = null, Quaternion? rotation = null, SceneObject? parent = null)
    {
        if (templates.Find(template => template.Name == name || template.Key == name) is { } known)
            return Take(known, position, rotation, parent);

        Log.Error($"The pool \"{Name}\" has no template \"{name}\".");
        return null;
    }

    /// <summary>A copy, switched on in the template's own pose unless a place in the world is given, under the pool or a parent.</summary>
    public SceneObject Take(Template template, Vector3? position = null, Quaternion? rotation = null, SceneObject? parent = null)
    {
        var waiting = IdleOf(template);
        SceneObject? copy = null;
        while (!copy.Exists())
            copy = waiting.Count > 0 ? waiting.Pop() : Make(template);

        copy.SetParent(parent ?? Object, keepWorldPose: false);
        copy.MakeLast();
        (copy.LocalPosition, copy.LocalRotation, copy.LocalScale) =
            (template.Root.LocalPosition, template.Root.LocalRotation, template.Root.LocalScale);

        if (position is { } place)
            copy.Position = place;
        if (rotation is { } turn)
            copy.Rotation = turn;

        ForgetDestroyed();
        loans[copy] = new(template);
        copy.SetActive(true);
        return copy;
    }

    /// <summary>Takes a copy back, now or after seconds of game time. What the pool has not lent out is left alone.</summary>
    public void GiveBack(SceneObject copy, float afterSeconds = 0, SceneObject? parent = null)
    {
        if (!loans.TryGetValue(copy, out var loan))
            return;

        // An earlier date must not hit the copy when it is on its next loan.
        loan.Due?.Kill();

        if (afterSeconds > 0)
        {
            loan.Due = Tween.Delay(afterSeconds, () => GiveBack(copy, 0, parent)).InGameTime().EndsWith(Object);
            return;
        }

        loans.Remove(copy);
        if (!copy.Exists())
            return;

        copy.KillTweens();
        copy.SetActive(false);
        copy.SetParent(parent.OrNull() ?? Object, keepWorldPose: false);
        IdleOf(loan.Template).Push(copy);
    }

    SceneObject Make(Template template)
    {
        var copy = Copier.Copy(template.Root);
        copy.SetActive(false);
        return copy.Enter(Object);
    }

    Stack<SceneObject> IdleOf(Template template) => idle.TryGetValue(template, out var waiting) ? waiting : idle[template] = [];

    // A copy that was lent to a room goes down with it.
    void ForgetDestroyed()
    {
        foreach (var copy in loans.Keys)
        {
            if (copy.IsDestroyed)
                loans.Remove(copy);
        }
    }

    sealed record Loan(Template Template)
    {
        public Tween? Due { get; set; }
    }
}
