/*
 * Introduces one booster and hands over a free amount of it. SetUpInfo stores the type and count
 * and fills in the texts, icon, effect and looping lesson; OnClaim then credits what was stored,
 * so it depends on SetUpInfo having run. The effect's offset and the lesson's clip are both looked
 * up by booster type.
 */
namespace Nookery.Game;

/// <summary>Presents a booster that the player has just reached, shows what it does, and gives some for free.</summary>
public class UIUnlockBooster : PopupUI
{
    public Button claimBtn;
    public Text nameItemTxt;
    public Text desTxt;
    public Text countItemTxt;
    public Image iconItem;
    public CanvasRect fxRect;
    public Skeleton tutorial;

    [ClipOf(nameof(tutorial))] public string Hint;
    [ClipOf(nameof(tutorial))] public string Freeze;
    [ClipOf(nameof(tutorial))] public string Compass;

    UIScreenGameplay? screenGameplay;
    RES_type type;
    int count;

    public static Vector2 FXPosion(RES_type type) => type switch
    {
        RES_type.HINT => new(10, 30),
        RES_type.FREEZE_TIME => new(10, -7.5f),
        RES_type.COMPASS => new(12, -10),
        _ => Vector2.Zero,
    };

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(claimBtn, OnClaim);
    }

    public string AnimName(RES_type type) => type switch
    {
        RES_type.HINT => Hint,
        RES_type.FREEZE_TIME => Freeze,
        RES_type.COMPASS => Compass,
        _ => "",
    };

    public void SetUpInfo(UIScreenGameplay? screenGameplay, InfoResource infoResource, int count)
    {
        (this.screenGameplay, type, this.count) = (screenGameplay, infoResource.type, count);
        nameItemTxt.SetKey(infoResource.name);
        desTxt.SetKey(infoResource.des);
        iconItem.sprite = infoResource.icon;
        countItemTxt.text = $"x{count}";

        // The popup can be set up repeatedly, and without this the effects of earlier boosters
        // would pile up under the new one.
        fxRect.Object.DestroyChildren();
        fxRect.position = FXPosion(type);
        infoResource.FX?.Spawn(fxRect.Object).LocalPosition = Vector3.Zero;

        // Types other than the three known ones give an empty name, and Play is skipped for them.
        if (AnimName(type) is { Length: > 0 } lesson)
            tutorial.Play(lesson, loop: true);
    }

    public void OnClaim()
    {
        TapSound.Play();
        GameRes.AddRes(type, count, "");
        screenGameplay.OrNull()?.UpdateCountBosster(type, iconItem.Object);

        // The opener marks the gift as given. After the close, that would leave time to quit and be given it again.
        onClose?.Invoke();
        // Already run above, so it is cleared to keep the closing from running it a second time.
        onClose = null;
        Hide();
    }
}
