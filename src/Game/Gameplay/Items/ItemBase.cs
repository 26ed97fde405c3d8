namespace Nookery.Game;

/// <summary>A thing that the player takes from the tray and carries to its slot: waiting, loose, dragged, placed, finished.</summary>
public abstract class ItemBase : BaseInteractableObject, IDragged, ILoose
{
    protected const float TurnSeconds = 0.2f;
    protected const float LandingSeconds = 0.15f;

    const float Tilt = 30;
    const float CompassPause = 0.5f;

    public static readonly Color Green = new(0, 1, 0);

    /// <summary>Slots with this id take it; it also picks the variant of its placing sound.</summary>
    public int id;

    /// <summary>Eases the short way into the slot.</summary>
    public Curve? curve;

    /// <summary>Slots that must all be filled before it can be placed.</summary>
    public List<PlacementBase> dependentPlacements = [];

    /// <summary>The looks among which the player chooses once it is placed.</summary>
    public List<ItemVip> itemVips = [];

    public SoundType soundType;
    public bool isPlaySoundByName;
    public string soundName = "";
    public bool isPlayByClip;
    public Sound? placeAudio;

    /// <summary>The lowest adjusted depth that the item tree may give it.</summary>
    public int minimumOrder;

    Tween? glow;
    Vector3 footToCentre;

    public HomeDecorBase home { get; private set; }

    public bool IsBeingDragged { get; private set; }

    public bool IsLoose => !isDone && TouchShape.Enabled;

    /// <summary>It lies in its slot or is on the way there.</summary>
    public bool isDone { get; private set; }

    /// <summary>It has come out wholly and can be picked up.</summary>
    public bool isDoneSpawn { get; private set; }

    /// <summary>The slot that it was put into.</summary>
    public PlacementBase? placementBase { get; private set; }

    public SceneObject? hintMagicWand { get; private set; }

    /// <summary>How often it was picked up.</summary>
    public int countMove { get; private set; }

    /// <summary>How far above the finger it floats.</summary>
    public float offsetDistance { get; protected set; }

    /// <summary>Its scale while it is loose.</summary>
    public float LooseScale { get; protected set; } = 1;

    public TreeNode? treeNode { get; set; }

    /// <summary>The slots that its steps open.</summary>
    public IEnumerable<PlacementBase> OpenedSlots =>
        from step in Steps
        where step.type == OnDone.OpenPlacement
        from slot in step.placements
        where slot.Exists()
        select slot;

    protected static Camera View => CamCtrl.Instance.mainCamera;

    protected static float BannerShare => SafeArea.Current?.GetHeightBanner() ?? 0;

    protected abstract IEnumerable<ReactionStep> Steps { get; }

    protected abstract Renderer Picture { get; }

    protected abstract Collider TouchShape { get; }

    /// <summary>Stands at the item's foot and plays "Anim" when it lands.</summary>
    protected abstract ClipPlayer? Pivot { get; }

    protected override void OnCreated() => footToCentre = Object.Position - (Pivot?.Object ?? Object).Position;

    protected override void OnDisabled() => Tween.Kill(this);

    /// <summary>Hides it in the phase's box, or gives a restored item its finished look.</summary>
    public virtual void Init(HomeDecorBase home)
    {
        if (this.home is not null)
            return;

        this.home = home;
        offsetDistance *= home.coefficientDistance;
        TouchShape.Enabled = false;

        var opened = OpenedSlots.ToList();
        home.GetParentPlacement(Name)?.placements.AddRange(opened);
        opened.ForEach(static slot => slot.SetCanOpen(false));

        if (isDone)
        {
            Settle();
            return;
        }

        Hide();
        Object.Position = home.box.Object.Position;
    }

    /// <summary>Leaves it out of the level, and gives the names of the items that must go with it.</summary>
    public List<string> OnInitConfig()
    {
        Hide();
        Object.SetActive(false);
        return [.. OpenedSlots.Select(static slot => slot.Name)];
    }

    /// <summary>Releases it at a place in the room.</summary>
    public abstract void Spawn(Vector3 position);

    /// <summary>Releases it from where it is: with <paramref name="move"/> to be dragged at once, else with a jump to the middle.</summary>
    public void Spawn(bool move)
    {
        ComeOut();
        if (move)
        {
            Object.LocalScale = new(LooseScale);
            BecomeTouchable();
            return;
        }

        Object.ScaleTo(LooseScale, 0.5f).Eased(Ease.OutBack);
        Object.JumpTo(JumpTarget(), height: 2, seconds: 0.4f).Then(FinishSpawn);
    }

    /// <summary>Puts it under the finger that has drawn it out of the tray.</summary>
    public abstract void SetPosSpawn(Vector3 position);

    public abstract void SetPositionSmooth(Vector3 touch);

    public void SetRotate(Vector3 angles, float seconds) => Object.RotateLocalTo(angles, seconds).Eased(Ease.Linear);

    public virtual void EndDrag()
    {
        LetGo();
        if (isDone)
            return;

        home.CheckPlacement(this);
        home.UpdateLastAction(true);
    }

    /// <summary>Ends a drag without placing it: it stays loose where it is.</summary>
    public virtual void ResetDrag()
    {
        LetGo();
        if (!isDone)
            Lie();
    }

    public void Lie()
    {
        Object.KillTweens();
        BecomeTouchable();
        TiltOver();
        Object.ScaleTo(LooseScale, TurnSeconds);
        DragFollow.Settle(this, Rest);
    }

    /// <summary>Moves it into the slot that has accepted its drop.</summary>
    public void SetPos(PlacementBase slot)
    {
        Claim(slot);
        PlayPlaceSound();
        Object.LocalScale = Vector3.One;
        Straighten(LandingSeconds);

        if (FallsByItself)
            Land(slot);
        else
            MoveInto(slot).Eased(curve).Then(() => Land(slot));
    }

    /// <summary>The compass carries it into the slot.</summary>
    public void Hint(PlacementBase slot)
    {
        LetGo();
        Claim(slot);
        HighLight(Green, Green);
        Object.ScaleTo(1, TurnSeconds);
        Straighten(0.25f);
        MoveInto(slot).Eased(curve).After(CompassPause).Then(() =>
        {
            OnCarriedIn(slot);
            Land(slot);
        });
    }

    public virtual void HighLight(Color start, Color end)
    {
        glow?.Kill();
        Picture.material.outlineColor = start;
        glow = Picture.OutlineTo(end, seconds: 2).Swing().WithId(this);
    }

    public virtual void RemoveHighLight()
    {
        glow?.Kill();
        Picture.material.outlineColor = Color.Clear;
    }

    /// <summary>Puts it into its slot without further ado, for a restored or replayed room.</summary>
    public virtual void SetData(PlacementBase slot, int layerOffset)
    {
        isDone = slot.isDone = true;
        placementBase = slot;
        Object.Position = slot.Object.Position;
    }

    public void HideForReplay() => Hide();

    public void OnReplay()
    {
        TouchShape.Enabled = false;
        Settle();
        Object.LocalScale = Vector3.Zero;
        Object.ScaleTo(1, 0.5f).Eased(Ease.OutBack).WithId(this);
    }

    public abstract void OnLevelDone();

    public void SetHintMagic(SceneObject marker) => hintMagicWand = marker;

    public void SetActiveHintMagic(bool state) => hintMagicWand.OrNull()?.SetActive(state);

    /// <summary>Whether all that it depends on is in place. A slot that the item configuration left out does not count.</summary>
    public bool CheckPlacementIsDone() => !dependentPlacements.Exists(static slot => slot.Exists() && slot.IsFree);

    /// <summary>False while it has to wait for other items.</summary>
    public bool HasPlacementAvailble()
    {
        var slots = home?.placements.FindAll(slot => slot.id == id) ?? [];
        return CheckPlacementIsDone() && (slots.Count == 0 || slots.Exists(static slot => slot.canOpen));
    }

    /// <summary>In one group of the hint test, an item that has been moved often shows its ghost.</summary>
    public void HintPlacement(bool state)
    {
        var test = ABTestConfig.Config_AbTestHint();
        if (test.type == 3 && countMove >= test.moveTimes && test.levelCFHint.Contains(DataManager.Level))
            home.SetActiveHint(state, this);
    }

    public void PlayPlaceSound()
    {
        if (Get<PlayParallelAudio>() is { } own)
        {
            own.PlaySound();
            if (own.isOverridePlaceAudio)
                return;
        }

        var sounds = ItemAudioManager.Instance;
        var bank = home.level.isPlayVipAudio ? sounds.VIPItemSound : sounds.itemSound;
        if (isPlaySoundByName)
            sounds.PlayItemSound(bank.GetOtherClip(soundType, soundName));
        else
            sounds.PlayItemSound(isPlayByClip ? placeAudio : bank.GetClip(soundType, id));
    }

    /// <summary>Its first step shows it falling into the slot, so it does not glide there.</summary>
    protected virtual bool FallsByItself => false;

    protected virtual void Hide() => Object.LocalScale = Vector3.Zero;

    /// <summary>Takes the look that it has when all its steps have run.</summary>
    protected abstract void Settle();

    protected virtual void ComeOut()
    {
        home.SetStatusItem(Name, Level.StatusReleased);
        TiltOver();
    }

    protected abstract Vector3 JumpTarget();

    protected void FinishSpawn()
    {
        BecomeTouchable();
        StartHovering();
    }

    protected abstract void StartHovering();

    /// <summary>How it hovers after a refused drop.</summary>
    protected virtual void Rest() => StartHovering();

    protected void Hover(float height, float seconds) => Object.MoveYTo(Object.Position.Y + height, seconds).Eased(Ease.Linear).Swing();

    /// <summary>The part of a drag's beginning that flat and solid items share.</summary>
    protected void PickUp(float scale)
    {
        Object.KillTweens();
        IsBeingDragged = true;
        TouchShape.Enabled = false;
        countMove++;

        home.level.AddCountMoveItem(Name);
        home.level.StartTimer();
        home.UpdateLastAction(false);
        AudioManager.Current?.PlayPick();
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Medium);
        home.Tray?.SetActiveRayCastUI(false);

        Object.ScaleTo(scale, TurnSeconds);
        Straighten(TurnSeconds);
        home.CheckHintMagicWand(this, map2D: this is Item);
        SetActiveHintMagic(true);
    }

    /// <summary>Turns it as it will stand in the room.</summary>
    protected abstract void Straighten(float seconds);

    protected virtual void Claim(PlacementBase slot)
    {
        Object.KillTweens();
        (isDone, placementBase) = (true, slot);
        TouchShape.Enabled = false;

        // Saved as it is counted, not when it lands: the compass that carries it has been paid for by now.
        home.SetStatusItem(Name, Level.StatusPlaced);
        home.AddProcess($"{id}");
    }

    protected abstract Tween MoveInto(PlacementBase slot);

    protected virtual void OnCarriedIn(PlacementBase slot) { }

    /// <summary>It has arrived: shows it among the furniture, sparkles and runs its steps.</summary>
    protected abstract void React();

    protected virtual void Finish() => home.OnItemDone();

    void Land(PlacementBase slot)
    {
        Object.KillTweens();
        (Object.Position, Object.Rotation, Object.LocalScale) = (slot.Object.Position, slot.Object.Rotation, Vector3.One);
        if (Pivot is { } pivot)
        {
            // The slot may be a twin's, so the pivot comes to the item.
            pivot.Object.Rotation = slot.Object.Rotation;
            pivot.Object.Position = slot.Object.Position - Vector3.Transform(footToCentre, slot.Object.Rotation);
            Object.SetParent(pivot.Object);
            (Object.LocalPosition, Object.LocalRotation) = (footToCentre, Quaternion.Identity);
            pivot.Play("Anim");
        }

        RemoveHighLight();
        React();
    }

    void BecomeTouchable() => isDoneSpawn = TouchShape.Enabled = true;

    void TiltOver() => SetRotate(new(0, Object.LocalAngles.Y, Dice.Chance(0.5f) ? -Tilt : Tilt), TurnSeconds);

    void LetGo()
    {
        IsBeingDragged = false;
        SetActiveHintMagic(false);
        home.Tray?.SetActiveRayCastUI(true);
        HintPlacement(false);
    }
}
