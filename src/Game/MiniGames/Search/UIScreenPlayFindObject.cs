namespace Nookery.Game;

/// <summary>The screen over a search: the board, the strip of things to find, the hint button and what flies between them.</summary>
public sealed class UIScreenPlayFindObject : ScreenUI
{
    const float FindBlockSeconds = 0.5f, ScrollSeconds = 0.17f, ReorderSeconds = 0.7f;

    public Template btnObjFindPrf;
    public SceneObject content;
    public ScrollView scrollRect;
    public Button btnBack;

    /// <summary>Holds the effects of a find.</summary>
    public SceneObject starHolder;

    public ProcessDelayPick processDelayPick;
    public ProcessPLay processPLay;
    public SceneObject fx_FireWork;
    public TutHand tutHand;
    public BtnHint btnHint;
    public Image iconFly;
    public CheatFindObj cheatFindObj;
    public Template fxPickItem;
    public Template fxStarPickTrue;
    public Template vfxBuffTimeCache;

    readonly List<BtnObjFind> btnObjFinds = [];

    /// <summary>As the strip shows them: what is found goes to the end.</summary>
    public IReadOnlyList<BtnObjFind> Entries => btnObjFinds;

    public LevelFindObject LevelFindObject { get; private set; }

    /// <summary>The place on a canvas that lies over a thing of the scene.</summary>
    public static Vector3 Over(Component thing, SceneObject onCanvas) =>
        Canvas.ScreenToWorld(onCanvas, CamCtrl.Instance.mainCamera.WorldToScreen(thing.Object.Position).XY());

    public override void Initialize(UIManager uiManager)
    {
        base.Initialize(uiManager);
        btnBack.onClick.Add(OnBackToMenu);
        btnHint.Initialize(OnHint, canMark: () => LevelFindObject.NextToMark is not null);
        DebugSystem.GuardCheatControl(cheatFindObj.Object);
    }

    public void SetInfoLevel(LevelFindObject level)
    {
        LevelFindObject = level;
        cheatFindObj.SetLevelFind(level);
        SpawnBtnObjFind();
        processDelayPick.activeFindObject += level.blankSpace.SetActive;
        level.timePlayChanged += processPLay.UpdateTime;
        level.processPlay += processPLay.UpdateCount;
    }

    public void OnBackToMenu()
    {
        TapSound.Play();
        MiniGameCtrl.Instance.BackToMenu();
    }

    public void OnTapItem(ObjFind found)
    {
        processDelayPick.SetTimeDelay(FindBlockSeconds);
        var flyer = fxPickItem.Spawn<FxPickItem>(starHolder);
        flyer.Object.Position = Over(found, starHolder);
        flyer.SetIcon(found.GetSpriteItem());
        Run(AutoViewItem(btnObjFinds.Find(entry => entry.CheckMatch(found))!, flyer));
    }

    /// <summary>Shows a miss under the finger, and takes no tap for that long.</summary>
    public void SetTimeDelay(float time)
    {
        processDelayPick.Object.Position = Canvas.ScreenToWorld(processDelayPick.Object, Input.Pointer);
        processDelayPick.SetTimeDelay(time, true);
    }

    public void FireWork()
    {
        AudioManager.Instance.PlayOneShot("firework");
        tutHand.Object.SetActive(false);
        fx_FireWork.SetActive(true);
    }

    public void SetActiveScrollView(bool state) => scrollRect.Object.SetActive(state);

    public void OnHint() => LevelFindObject.SpawnHint();

    public void LockBtnHint() => btnHint.SetLock(true);

    public void ActiveTutHand() => tutHand.Active(LevelFindObject);

    public void SetPosTutItem(ObjFind target) => tutHand.SetTarget(target);

    /// <summary>The new order holds at once and only the pictures follow, so finds in quick succession cannot tear the strip.</summary>
    public void MoveBtnObjFindToBottom(BtnObjFind found)
    {
        var seen = btnObjFinds.ToDictionary(entry => entry, entry => entry.body.Object.Position);
        btnObjFinds.Remove(found);
        btnObjFinds.Add(found);
        found.Object.MakeLast();
        Layout.Now(content);

        foreach (var (entry, place) in seen)
        {
            entry.body.KillTweens();
            entry.body.position = new(entry.Object.ToLocalPoint(place).X, 0);
            entry.body.SlideTo(Vector2.Zero, entry == found ? ReorderSeconds : 0.25f).Eased(Ease.InOutCubic).After(0.25f);
        }
    }

    /// <summary>A hint that was bought or given flies to its button.</summary>
    public void UpdateBooster(Vector3 pos)
    {
        Launch(DataManager.Instance.GetInfoResource(RES_type.HINT_FINFOBJ).icon, pos, btnHint.Object, 0.85f,
            () => btnHint.UpdateCountHint(true)).ScaleTo(0.7f, 0.5f);
    }

    /// <summary>The seconds fly to the clock, and the level stands until they are there.</summary>
    public void AddBuffTime(Image posIcon, int timeBonus)
    {
        var icon = Launch(posIcon.sprite, posIcon.Object.Position, processPLay.Object, 1.15f, () =>
        {
            processPLay.ActionAddTime();
            AudioManager.Instance.PlayOneShot("bufftime");
            CallAfter(3, vfxBuffTimeCache.Spawn(processPLay.Object).Destroy);
            LevelFindObject.OrNull()?.AddTime(timeBonus);
        });

        Tween.Sequence().Append(icon.ScaleTo(1.5f, 0.1f)).Append(icon.ScaleTo(1, 0.125f)).Append(icon.ScaleTo(0.75f, 0.7f)).EndsWith(icon);
    }

    void SpawnBtnObjFind()
    {
        foreach (var thing in LevelFindObject.objFinds)
        {
            processDelayPick.activeFindObject += thing.SetActive;
            var entry = btnObjFindPrf.Spawn<BtnObjFind>(content);
            entry.Initialize(thing, this);
            btnObjFinds.Add(entry);
        }
    }

    // Each flight has an icon of its own, or a hint could take the place of seconds that were paid for.
    SceneObject Launch(Sprite? sprite, Vector3 from, SceneObject to, float seconds, Action arrived)
    {
        var icon = iconFly.Object.Copy(starHolder);
        icon.Get<Image>()!.sprite = sprite;
        icon.Position = from;
        icon.SetActive(true);
        icon.MoveTo(to.Position, seconds).Eased(Ease.InBack).Then(() =>
        {
            icon.Destroy();
            arrived();
        });
        return icon;
    }

    IEnumerator<Wait> AutoViewItem(BtnObjFind entry, FxPickItem flyer)
    {
        var place = btnObjFinds.Count < 2 ? 1 : MathF.Max(0, btnObjFinds.IndexOf(entry) - 0.5f) / (btnObjFinds.Count - 1);

        // The player may not pull the entry away from under what flies to it.
        scrollRect.Stop();
        scrollRect.Enabled = false;
        scrollRect.ScrollXTo(place, ScrollSeconds).Eased(Ease.Linear);
        yield return Wait.Seconds(ScrollSeconds + 0.02f);

        AudioManager.Instance.PlayOneShot("bling1");
        flyer.Fly(flyer.Object.Position, entry.Object.Position, () =>
        {
            AudioManager.Instance.PlayOneShot("BoosterTimeEnd");
            CallAfter(0.5f, fxStarPickTrue.Spawn(entry.Object.Position, starHolder).Destroy);
            entry.SetDone(true);
            scrollRect.Enabled = true;
        });
    }
}
