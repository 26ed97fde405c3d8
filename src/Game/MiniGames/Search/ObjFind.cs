namespace Nookery.Game;

/// <summary>One thing to find.</summary>
public sealed class ObjFind : QuickTap
{
    /// <summary>The whole of it, for the strip: in the scene other things may cover a part.</summary>
    public Sprite icon;

    public int idx { get; private set; }

    public SceneObject? hintObj { get; private set; }

    protected override float LongestTap => 0.25f;

    public void Initialize(LevelFindObject level, int idx)
    {
        Initialize(level);
        this.idx = idx;
    }

    public Sprite GetSpriteItem() => icon;

    /// <summary>True when a hint would tell nothing new.</summary>
    public bool CheckHint() => isComplete || hintObj is not null;

    public void SpawnHint()
    {
        if (!CheckHint())
            hintObj = Content.Find<Template>("HintObj")?.Spawn(Object);
    }

    protected override void OnTapped()
    {
        isComplete = true;
        Object.SetActive(false);
        levelFindObject.uiScreenMenuFind.OnTapItem(this);
        levelFindObject.UpdateProcess();
        AudioManager.Instance.PlayPick();
    }
}
