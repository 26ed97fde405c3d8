namespace Nookery.Game;

/// <summary>The art of one VIP room's card in the level list and of its promotion.</summary>
public class VipLevelInfoSO : Record
{
    public Sprite? previewUnDone;
    public Sprite? previewDone;
    public Sprite? ladderImg;
    public Sprite? groundImg;
    public Figure? promoAnim;
    public Sprite? promoImage;
    public Sprite? boxName;
    public float yAxis;
    public Vector3 boxPos = new(-96, -154, 0);
    public Figure? characterVip;
    public Vector3 characterPos = new(92, -88, 0);

    /// <summary>The clip that the character plays.</summary>
    public string animToRum = "";

    public bool isFlip;
    public Sprite? bgImg;
    public Sprite? bgText;

    /// <summary>The room's number of steps, so that its card can show the progress without loading the room.</summary>
    public int maxProcess;
}
