namespace Nookery.Game;

/// <summary>Reads a level's item configuration from the prefs. Its own entries are drafts for remote configuration.</summary>
public class LevelItemsConfig : Record
{
    public List<LevelItemsInfo> levelItems = [];

    /// <summary>Null where the level runs as authored.</summary>
    public LevelItemsInfo? GetLevelInfo(int levelId)
    {
        var key = $"cf_level_item_{levelId}";
        var text = Prefs.GetString(key);
        DebugSystem.Log($"Check id config {levelId}");
        if (text.Length == 0)
            return null;

        DebugSystem.Log($"Get level info {text}");
        return Json.ReadOrWarn<LevelItemsInfo>(text, key);
    }

    /// <summary>For authors: logs a draft in the form that remote configuration takes.</summary>
    public void GetConfig(int levelId) => DebugSystem.Log(Json.Write(levelItems.Find(entry => entry.name == $"Level_{levelId}")));
}
