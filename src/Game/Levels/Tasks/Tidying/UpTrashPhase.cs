/*
 * Spawns the garbage and the can after timeSpawn, then counts the pieces as they land. Each piece
 * gets this phase and the number of its template, and comes back through trashCan and AddProcess.
 * The last one starts the ending of the base, which has the can shut and vanish before the ground
 * regains its colour.
 */
namespace Nookery.Game;

/// <summary>The player carries each piece of garbage to a can.</summary>
public sealed class UpTrashPhase : GroundPhase, IGuided
{
    const string Folder = "MapInteraction/";

    /// <summary>Templates in "MapInteraction"; the pieces take them in turn.</summary>
    public List<string> nameGarbages = [];

    /// <summary>One piece lies at each.</summary>
    public List<SceneObject> posGarabages = [];

    public string nameTrashCan = "";
    public SceneObject posTrashCan;
    public Sound? sfxClose;

    /// <summary>Shown when the phase begins.</summary>
    public SceneObject? envObj;

    public float timeSpawn;

    int countProcess;

    public List<ItemGarbage> pieces { get; } = [];

    public TrashCan? trashCan { get; private set; }

    /// <summary>
    /// The can is spawned in the same call as the pieces, so once there is a piece to find, there
    /// is a can to point at.
    /// </summary>
    public TaskMove? NextMove => pieces.Find(static piece => piece.IsLying) is { } piece
        ? new(piece.Object.Position, trashCan!.Get<FlatCollider>()!.Bounds.Center)
        : null;

    protected override void OnStarted() => CallAfter(timeSpawn, SpawnGarabages);

    public override void Begin()
    {
        base.Begin();
        envObj?.SetActive(true);
    }

    public override void Declare(Needs needs)
    {
        needs.AtLeast(1, nameGarbages);
        needs.AtLeast(1, posGarabages);
        foreach (var name in nameGarbages.Append(nameTrashCan))
            needs.That(Content.Has<Template>(Folder + name), $"there is no template \"{Folder}{name}\"");
    }

    public void AddProcess()
    {
        // Each piece reports once, and there are as many pieces as places, so this is met only by
        // the last.
        if (++countProcess == posGarabages.Count)
            StartEnding();
    }

    protected override IEnumerable<Wait> PutToolAway()
    {
        // An iterator: nothing here runs until the ending steps through it, and the can goes 1.15
        // seconds after it was told to close.
        AudioManager.Instance.PlayOneShot(sfxClose);
        trashCan!.Close();
        yield return Wait.Seconds(1.15f);
        trashCan.Object.SetActive(false);
    }

    void SpawnGarabages()
    {
        // The start is drawn by chance and the rest follow in turn, so kinds are spread evenly: of
        // three templates, a draw of 1 gives 2, 0, 1, 2.
        var kind = Dice.Range(0, nameGarbages.Count);
        foreach (var place in posGarabages)
        {
            kind = (kind + 1) % nameGarbages.Count;
            pieces.Add(Content.Require<Template>(Folder + nameGarbages[kind]).Spawn<ItemGarbage>(place));
            pieces[^1].Initialized(this, kind);
        }

        trashCan = Content.Require<Template>(Folder + nameTrashCan).Spawn<TrashCan>(posTrashCan);
    }
}
