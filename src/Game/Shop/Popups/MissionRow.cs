namespace Nookery.Game;

/// <summary>One mission with its bar, which moves from what was shown last time to where the mission stands.</summary>
public abstract class MissionRow : Component
{
    const float AnimDelay = 0.5f;
    const float AnimDuration = 0.5f;

    public Text missionText;
    public Image progressFill;
    public Text progressText;
    public SceneObject? fxComplete;

    public bool IsCleared { get; private set; }

    /// <summary><paramref name="clearedMark"/> shows, once the bar has arrived, whether the mission is cleared.</summary>
    protected void ShowProgress(OfferMissionData mission, OfferMissionConfig config, SceneObject? clearedMark)
    {
        var (from, to, target) = (MissionProgressCache.GetProgress(mission.id), mission.currentProgress, config.targetValue);
        IsCleared = to >= target;
        missionText.SetKey(config.description != "" ? config.description : $"{config.type}", target);
        MissionProgressCache.SetProgress(mission.id, to);

        // What an earlier run of the offer had reached is not this one's.
        from = Math.Min(from, to);
        Write(from);
        clearedMark?.SetActive(IsCleared && from == to);
        if (from == to)
            return;

        Tween.Number(from, to, AnimDuration, Write).After(AnimDelay).EndsWith(Object).Then(() =>
        {
            fxComplete?.SetActive(IsCleared);
            clearedMark?.SetActive(IsCleared);
        });

        void Write(float progress)
        {
            progressFill.fill = target < 1 ? 0 : Math.Clamp(progress / target, 0, 1);
            progressText.text = $"{Math.Min((int)MathF.Round(progress), target)}/{target}";
        }
    }
}

/// <summary>The progress that each mission showed last, so that a gain is animated once.</summary>
public static class MissionProgressCache
{
    const string SaveKey = "journey_mission_progress_cache";

    static Dictionary<string, int> _cache => field ??= ShopFiles.Load<Dictionary<string, int>>(SaveKey) ?? [];

    public static int GetProgress(string missionId) => _cache.GetValueOrDefault(missionId);

    public static void SetProgress(string missionId, int progress)
    {
        if (GetProgress(missionId) == progress)
            return;

        _cache[missionId] = progress;
        ShopFiles.Save(SaveKey, _cache);
    }
}
