namespace Nookery.Game;

/// <summary>The room lies under a cover of dirt, and the phase is won when nearly all of it has been wiped away.</summary>
public sealed class ScratchCardManager : Phase, IGuided
{
    public const float FadeSeconds = 0.5f;
    public const float WinDelay = 1.5f;

    public ScratchCard Card;

    /// <summary>The shape that the brush wipes; without one, a soft disc.</summary>
    public Sprite? EraseTexture;

    public Vector2 EraseTextureScale = Vector2.One;
    public float MaskProgressCutOffValue = 0.33f;

    /// <summary>Off where the brush itself decides when the work is done.</summary>
    public bool checkWinThreshold = true;

    public float winThreshold = 0.95f;

    bool isStopped;

    public bool isBegin { get; private set; }

    public override bool KeepsView => true;

    public TaskMove? NextMove => isBegin && !isStopped ? Card.brush.MoveOver(Card.cover) : null;

    protected override void OnCreated()
    {
        SetEraseTexture(EraseTexture);
        Card.cover.brushSize *= EraseTextureScale;
        Card.cover.cutOff = MaskProgressCutOffValue;
        Card.cover.onWiped.Add(OnProgressUpdate);
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        Card.Init();
    }

    public override void Begin()
    {
        base.Begin();
        isBegin = true;
        Card.Begin();
    }

    public override void OnWin()
    {
        DebugSystem.Log("Win");
        base.OnWin();
    }

    public void OnProgressUpdate(float share)
    {
        if (!isBegin || isStopped || !checkWinThreshold || share < winThreshold)
            return;

        DebugSystem.Log(FormattableString.Invariant($"Win {share} {winThreshold}"));
        RemoveInit();
        this.Later(WinDelay, OnWin);
    }

    /// <summary>Stops the brush and lets what is left of the cover fade.</summary>
    public void RemoveInit()
    {
        isStopped = true;
        Card.RemoveInit();
        Card.cover.Get<Renderer>()!.FadeTo(0, FadeSeconds).Then(() => Card.cover.Object.SetActive(false));
    }

    public void SetEraseTexture(Sprite? texture) => Card.cover.brush = texture;

    public void ResetScratchCard() => Card.ResetRenderTexture();
}
