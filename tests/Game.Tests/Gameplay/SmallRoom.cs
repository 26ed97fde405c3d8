/*
 * Builds a room as template text, so that level tests need no shipped content. Game registers the
 * text under Key, and Entry makes the level record that points to the same key, so a test creates
 * the game first and then starts the room with an entry. Template lists the phases and camera
 * boxes, and Phase writes the two items and two slots of each stop.
 */
namespace Nookery.Game.Tests;

/// <summary>Small flat rooms for the level's tests: each unpack phase has two items and a camera stop of its own, 12 units apart.</summary>
static class SmallRoom
{
    public const string Key = "rooms/small";
    public const int Id = 777;

    /// <summary>
    /// A game that knows the room and counts streaks from the start. The objects "opening" and "ending" are phases;
    /// <paramref name="looks"/> are the first item's variants "plain" and "fancy".
    /// </summary>
    public static GameRun Game(int phases = 1, string opening = "", GameSetup? setup = null, string ending = "", string looks = "") =>
        new((setup ?? new()) with
        {
            Templates = new() { [Key] = Template(phases, opening, ending, looks) },
            Config = new() { ["cf_game_params"] = """{"levelUnlockStreakWin":1,"levelUnlockRollerStreak":999}""" },
        });

    /// <summary>
    /// Each call gives a new record, so a test may change it freely. Without an index it takes the
    /// player's level at the time of the call.
    /// </summary>
    public static InfoLevel Entry(LevelType type = LevelType.Normal, float seconds = 60, int? index = null) => new()
    {
        id = Id,
        levelType = type,
        timeLevel = seconds,
        index = index ?? DataManager.Level,
        downloadInfo = new() { key = Key },
    };

    static string Template(int phases, string opening, string ending, string looks)
    {
        var stops = Enumerable.Range(0, phases).ToList();
        // The phases run as opening, phase0, phase1 and so on, then ending; an empty text leaves
        // its name out. Only the numbered phases get camera boxes. The close box is 7.2 by 12.8
        // and the wide one 10.8 by 19.2, narrower than the 12 units between stops, so neighbouring
        // wide views do not overlap.
        return $"""
            <object name="small">
              <Level phases="{(opening.Length > 0 ? "opening" : "")} {string.Join(' ', stops.Select(stop => $"phase{stop}"))}
                             {(ending.Length > 0 ? "ending" : "")}">
                <viewDefault>{string.Concat(stops.Select(stop => $"<box>{stop * 12} 0 7.2 12.8</box>"))}</viewDefault>
                <viewZoom>{string.Concat(stops.Select(stop => $"<box>{stop * 12} 0 10.8 19.2</box>"))}</viewZoom>
              </Level>
              {opening}{ending}
              {string.Concat(stops.Select(stop => Phase(stop, stop == 0 ? looks : "")))}
            </object>
            """;
    }

    static string Phase(int stop, string looks)
    {
        // Numbers run on through the room, 1 and 2 for stop 0, 3 and 4 for stop 1, because
        // progress is saved by item name and a repeated name would count for two items.
        var (first, second) = (stop * 2 + 1, stop * 2 + 2);
        return $"""
            <object name="phase{stop}" position="{stop * 12} 0">
              <HomeDecorController boxPoint="phase{stop}" items="items{stop}/{first} items{stop}/{second}" IDItemHints="{second} {first}"
                                   placements="slots{stop}/{first} slots{stop}/{second}" />
              <object name="items{stop}">{Item(first, looks)}{Item(second, "")}</object>
              <object name="slots{stop}">{Slot(first, -3)}{Slot(second, 3)}</object>
            </object>
            """;

        // Each item's id is also its layerID, and its slot carries the same number, so an item
        // placed in its own slot has a drawing order the tests can predict.
        string Item(int id, string variants) => $"""
            <object name="{id}">
              <SpriteRenderer sprite="ui/icons/star" />
              <FlatPolygon points="-0.6 -0.6, 0.6 -0.6, 0.6 0.6, -0.6 0.6" />
              <Item id="{id}" layerID="{id}" spriteRenderer="items{stop}/{id}" poly="items{stop}/{id}"
                    itemVips="{(variants.Length > 0 ? "plain fancy" : "")}" />
              {variants}
            </object>
            """;

        static string Slot(int id, int x) =>
            $"""<object name="{id}" position="{x} 4"><Placement id="{id}" layerID="{id}" canOpen="true" /></object>""";
    }
}
