namespace Nookery.Game;

/// <summary>One booster of the start popup: locked, to be bought, or owned and then ticked or not.</summary>
public class BoosterStartGame : Component, IFollowsDifficulty
{
    public Button btn;

    /// <summary>The first shows while the player owns the booster, the second while not.</summary>
    public SceneObject[] countObjs = [];

    public Text textCount;
    public SceneObject tickOBJ;
    public Image bgBooster;

    /// <summary>By difficulty.</summary>
    public Sprite[] bgBoosters = [];

    public Sprite[] bgBoostersSelected = [];
    public AnimHander animLock;
    public Image iconBooster;
    public SceneObject vfxUnlock;

    UIPlayLevelPopup popup;
    Action actionClick;
    int difficultyLevel;

    public RES_type res_Type { get; private set; }

    public bool isUnlock { get; private set; }

    /// <summary>It is ticked for the next level.</summary>
    public bool isUse { get; private set; }

    /// <summary>Whether it can do anything in the next level. Where it cannot, it is dimmed and neither ticked nor sold.</summary>
    public bool isOfUse { get; private set; } = true;

    public int Owned => GameRes.getRes(res_Type, 0);

    float IconOpacity => isOfUse ? 1 : 0.4f;

    public void Initialize(UIPlayLevelPopup popup, RES_type type, Action actionClick)
    {
        (this.popup, res_Type, this.actionClick) = (popup, type, actionClick);
        iconBooster.sprite = DataManager.Instance.GetInfoResource(type).icon;
        btn.onClick.Add(OnClick);
    }

    /// <summary>The first time that it is shown unlocked, the lock springs open and the player is given one.</summary>
    public void Show(bool isUnlocked, int gifted)
    {
        var isNew = isUnlocked && gifted < 1;
        if (isNew)
        {
            UIPlayLevelPopup.AddGiftBooster(res_Type);
            GameRes.AddRes(res_Type, 1, "gift_unlock");
        }

        isUnlock = isUnlocked;
        isUse = Owned > 0;
        UpdateCount();

        vfxUnlock.SetActive(false);
        iconBooster.Object.SetActive(isUnlocked && !isNew);
        animLock.Object.SetActive(!isUnlocked || isNew);
        animLock.SetAnim("Idle", loop: true);
        if (isNew)
            Run(Unlock());
    }

    public void SetUse(bool use) => isUse = use && isOfUse;

    public void SetOfUse(bool state)
    {
        isOfUse = state;
        SetUse(isUse);
        iconBooster.Opacity = IconOpacity;
        UpdateCount();
    }

    public void SetDifficultyLevel(int difficulty)
    {
        difficultyLevel = Math.Clamp(difficulty, 0, bgBoosters.Length - 1);
        UpdateCount();
    }

    public void OnClick()
    {
        popup.Describe(res_Type);
        if (!isUnlock || !isOfUse || !popup.isShowing)
            return;

        TapSound.Play();
        if (Owned < 1)
        {
            popup.OfferBooster(res_Type);
            return;
        }

        isUse = !isUse;
        UpdateCount();
    }

    public void UseBooster()
    {
        if (!isUse || !isUnlock)
            return;

        isUse = false;
        UpdateCount();
        actionClick();
        GameRes.AddRes(res_Type, -1, "");
        LogTracker.LogResSink("use", "use_booster", [new DataResource(res_Type, 1)]);
    }

    public void UpdateCount()
    {
        var isTicked = isUse && isUnlock;
        countObjs[0].SetActive(isUnlock && Owned > 0);
        countObjs[1].SetActive(isUnlock && isOfUse && Owned < 1);
        bgBooster.sprite = (isTicked ? bgBoostersSelected : bgBoosters)[difficultyLevel];
        textCount.SetNumber(Owned);
        textCount.Object.SetActive(!isTicked);
        tickOBJ.SetActive(isTicked);
    }

    IEnumerator<Wait> Unlock()
    {
        yield return Wait.Seconds(0.25f);

        AudioManager.Instance.PlayOneShot("UnlockBooster", 1);
        animLock.SetAnim("Unlock", onComplete: () => animLock.Object.SetActive(false));
        iconBooster.Object.SetActive(true);
        iconBooster.Opacity = 0;
        iconBooster.FadeTo(IconOpacity, seconds: 1);
        yield return Wait.Seconds(0.6f);

        vfxUnlock.SetActive(true);
    }
}
