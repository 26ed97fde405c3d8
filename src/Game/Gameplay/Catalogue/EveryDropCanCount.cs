namespace Nookery.Game;

/// <summary>The build's rule that a drop distance is in its room's own measure: units in a flat room, pixels in a solid one.</summary>
public sealed class EveryDropCanCount : IContentRule
{
    const string Tuning = "CSV/LevelInfo";

    // Far more units than a flat room forgives, and far fewer pixels than a hand can aim at.
    const float Divide = 20;

    public IEnumerable<Problem> Check()
    {
        var rows = Json.ReadOrWarn<ConfigLevelInfo>(Content.Find<TextAsset>(Tuning)?.Text, Tuning)?.levelInfos ?? [];
        return LevelContainerSO.Catalogues.SelectMany(key => Check(key, Content.Find<LevelContainerSO>(key)?.infoLevels ?? [], rows));
    }

    public static IEnumerable<Problem> Check(string catalogue, List<InfoLevel> rooms, List<LevelInfo> rows)
    {
        foreach (var room in rooms)
        {
            if (Content.Find<Template>(room.downloadInfo.key)?.Root.Get<Level>() is not { } level)
                continue;

            var expected = level.Is3D ? "is solid: its maxSpace counts pixels, about 150" : "is flat: its maxSpace counts units, about 1.5";
            if (!Fits(room.maxSpace))
                yield return new($"{catalogue}.xml", 1, $"the room {room.id} {expected}");
            if (rows.Exists(row => row.id == room.id && !Fits(row.maxSpace)))
                yield return new($"{Tuning}.json", 1, $"the room {room.id} {expected}");

            bool Fits(float maxSpace) => level.Is3D ? maxSpace >= Divide : maxSpace is > 0 and < Divide;
        }
    }
}
