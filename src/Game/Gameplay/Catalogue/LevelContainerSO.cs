namespace Nookery.Game;

/// <summary>The catalogue of all levels, in the order in which they were authored.</summary>
public class LevelContainerSO : Record
{
    public List<InfoLevel> infoLevels = [];

    /// <summary>The keys of all catalogues: the main one and those of the holidays.</summary>
    public static IEnumerable<string> Catalogues =>
        Content.Keys<LevelContainerSO>().Where(static key => key.EndsWith("Rooms") || key.EndsWith(nameof(LevelContainerSO)));

    public InfoLevel? GetLevelById(int id) => infoLevels.Find(level => level.id == id);

    public InfoLevel? GetLevelByIdx(int index) => infoLevels.Find(level => level.index == index);

    /// <summary>Moves each VIP room of the list to its configured place, or to the end where the list is too short for that.</summary>
    public List<InfoLevel> GetLevelSortVipConfig(List<InfoLevel> listLevels, List<int> idRemoves, out List<VipConfig> listRemoved)
    {
        var configs = DataManager.Instance.vipLevelConfigs.VipMapsConfig;
        listRemoved = configs.FindAll(config => idRemoves.Contains(config.id));
        if (configs.Count == 0)
            return [.. infoLevels];

        var rooms = new List<(InfoLevel Room, int Order)>();
        foreach (var config in configs)
        {
            if (infoLevels.FindLast(level => level.IsVIP && level.id == config.id) is not { } room)
                continue;

            room.index = config.order;
            listLevels.Remove(room);
            if (!idRemoves.Contains(room.id))
                rooms.Add((room, config.order));
        }

        foreach (var (room, order) in rooms.OrderBy(entry => entry.Order))
            listLevels.Insert(Math.Clamp(order - 1, 0, listLevels.Count), room);

        return listLevels;
    }
}
