namespace Nookery.Game;

// What answers the player's pace: combos and their stars for the quick, highlights and hints for the idle.
public partial class Level
{
    const float IdleSeconds = 5;

    float currentTimeCombo;

    /// <summary>The seconds before the idle highlight; null while that clock stands.</summary>
    float? lastActionTime;

    float hintTimer;
    SpriteRenderer? currentItemHightlight;

    public int currentCombo { get; private set; }

    /// <summary>The stars, or ranking points, earned in this level.</summary>
    public int currentStar { get; protected set; }

    /// <summary>False while the player replays a level that lies behind.</summary>
    static bool IsProgressLevel => DataManager.curLevel >= DataManager.Level;

    internal static bool CollectsStars => PaysStars(DataManager.curLevel);

    /// <summary>Whether the level at a place of the road pays the stars that are earned in it.</summary>
    internal static bool PaysStars(int place) => ConfigManager.Instance.GetTurnOnStarChest() > 0 && place >= DataManager.Level;

    /// <summary>Adds a link to the combo, for something that succeeded at a world position.</summary>
    public void BeginCombo(Vector3 position)
    {
        currentCombo++;
        var stars = DataManager.Instance.starConfig.GetStarToAdd(currentCombo) * levelController.curRatioStar;
        currentStar += stars;

        // An event level never opens the window, so each of its placements is a first link.
        if (currentInfo.levelType == LevelType.Event)
            return;

        if (CollectsStars)
            uiGameplay.SpawnStar(position, stars);
        else if (RankingManager.Instance.IsActiveAndEnable())
            uiGameplay.SpawnCup(position, stars);

        currentTimeCombo = timePerCombo;
        uiGameplay.UpdateCombo(currentCombo, position);
        uiGameplay.UpdateTimeCombo(currentTimeCombo, timePerCombo);
    }

    public void EndCombo()
    {
        currentCombo = 0;
        uiGameplay.ResetCombo();
    }

    /// <summary>Starts the clock of the idle highlight unless it runs already, or stops it.</summary>
    public void UpdateLastAction(bool runs) => lastActionTime = runs ? lastActionTime ?? IdleSeconds : null;

    public void StartHightLight()
    {
        lastActionTime = null;
        CurrentHomeDecor?.Hightlight();
    }

    public void ClearAllHint()
    {
        foreach (var phase in phases.OfType<HomeDecorController>())
            phase.ClearAllHint();
    }

    void TickComboAndIdleness()
    {
        if (currentCombo > 0)
        {
            uiGameplay.UpdateTimeCombo(currentTimeCombo, timePerCombo);
            currentTimeCombo -= Time.Delta;
            if (currentTimeCombo <= 0)
                EndCombo();
        }

        lastActionTime -= Time.Delta;
        if (lastActionTime <= 0)
            StartHightLight();
    }

    /// <summary>In the first levels, a player who places nothing for a while sees the next item pulse in its slot.</summary>
    void HandleHint()
    {
        if (!IsStarted || DataManager.Level > ConfigManager.LevelActiveHintTut)
            return;

        hintTimer += Time.Delta;
        if (hintTimer < ConfigManager.TimeStartHintTut || currentIndex >= phases.Count)
            return;

        currentItemHightlight ??= MakeIdleHint();
        if (currentItemHightlight is null)
            hintTimer = float.NegativeInfinity;
        else
            currentItemHightlight.Opacity = 0.3f + 0.4f * MathF.Abs(MathF.Sin(2 * hintTimer));
    }

    SpriteRenderer? MakeIdleHint()
    {
        if (CurrentHomeDecor is not HomeDecorController phase || GetItemHightlight(phase) is not ({ } item, { } slot))
            return null;

        var picture = new SceneObject("ItemHightlight", Object) { Position = slot.Object.Position }.Add<SpriteRenderer>();
        picture.sprite = item.spriteRenderer.sprite;
        picture.SetSorting(SortingLayer.BG, 0);
        return picture;
    }

    /// <summary>The first item of the phase's hint order that could be placed now, and where.</summary>
    static (Item?, PlacementBase?) GetItemHightlight(HomeDecorController phase) => (
        from id in phase.IDItemHints
        from item in phase.items.OfType<Item>()
        where item.id == id && !item.isDone && item.CheckPlacementIsDone()
        let slot = phase.placements.FindLast(slot => slot.canOpen && slot.IsFreeFor(item))
        where slot is not null
        select (item, slot)).FirstOrDefault();

    /// <summary>The idle hint goes, and counts again from 0.</summary>
    void OnPlaceItem()
    {
        hintTimer = 0;
        currentItemHightlight?.Object.Destroy();
        currentItemHightlight = null;
    }
}
