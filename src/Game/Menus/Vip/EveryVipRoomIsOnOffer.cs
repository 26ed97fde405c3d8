/*
 * Compares the level catalogue with the VIP rows in both directions and yields a Problem for each
 * mismatch it reports. The first loop finds VIP rooms without a row; the second checks each row
 * for its room, order, art and number of steps.
 */
namespace Nookery.Game;

/// <summary>The build's rule that the player can reach and buy every VIP room, and that the menus can draw it truly.</summary>
sealed class EveryVipRoomIsOnOffer : IContentRule
{
    const string Rows = "records/VipLevelConfig";

    public IEnumerable<Problem> Check()
    {
        var levels = Content.Find<LevelContainerSO>("records/LevelContainerSO")?.infoLevels ?? [];
        var rows = Content.Find<VipLevelConfig>(Rows)?.vipConfigs ?? [];

        foreach (var room in levels.Where(level => level.IsVIP && !rows.Exists(row => row.id == level.id)))
            yield return new($"{Rows}.xml", 1, $"the VIP room {room.id} needs a row here");

        foreach (var row in rows)
        {
            var key = VipRooms.ArtKey(row.id);
            // The tests form one chain, so a row reports only its first problem, and the last test
            // can use the room and art found before it.
            if (levels.Find(level => level.IsVIP && level.id == row.id) is not { } room)
                yield return new($"{Rows}.xml", 1, $"the room {row.id} is no VIP room of the catalogue");
            else if (row.order > levels.Count)
                yield return new($"{Rows}.xml", 1, $"the order {row.order} of the room {row.id} lies beyond the list");
            else if (Content.Find<VipLevelInfoSO>(key) is not { } art)
                yield return new($"{key}.xml", 1, $"the VIP room {row.id} needs a VipLevelInfoSO here");
            else if (StepsOf(room) is { } steps && steps != art.maxProcess)
                yield return new($"{key}.xml", 1, $"maxProcess is {art.maxProcess}, but the room has {steps} steps");
        }
    }

    /// <summary>
    /// Null when the template or its Level is not found, which skips the comparison. Phases of 2
    /// and 3 steps give 5, which maxProcess must equal.
    /// </summary>
    static int? StepsOf(InfoLevel room) =>
        Content.Find<Template>(room.downloadInfo.key)?.Root.Get<Level>()?.phases.Sum(static phase => phase.GetMaxProcess());
}
