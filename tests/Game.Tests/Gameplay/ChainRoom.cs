namespace Nookery.Game.Tests;

/// <summary>A flat room for the items' tests, whose rules each test writes in a line. Its slots stand in a row, two units apart.</summary>
static class ChainRoom
{
    /// <summary>
    /// Opens a room of the items that <paramref name="rules"/> lists, in that order: "1&gt;2,3" opens the slots 2 and 3, "4&lt;1" needs
    /// slot 1 filled, "5=4" is a twin of 4, and "6!" has a slot that is closed from the start.
    /// </summary>
    public static GameRun Open(string rules, GameSetup? setup = null, string phase = "", LevelType type = LevelType.Normal)
    {
        setup ??= new();
        setup.Templates[SmallRoom.Key] = Template(rules.Split(' '), phase);
        var game = new GameRun(setup);
        game.StartRoom(SmallRoom.Entry(type, seconds: 600));
        return game;
    }

    public static Item Item(this GameRun game, int name) =>
        game.Level.Object.GetAllInChildren<Item>().Single(item => item.Name == $"{name}");

    public static Placement Slot(this GameRun game, int name) =>
        game.Level.Object.GetAllInChildren<Placement>().Single(slot => slot.Name == $"{name}");

    /// <summary>Releases an item if it still waits, and drops it so far to the right of a slot. Gives whether it was taken.</summary>
    public static bool Drop(this GameRun game, int name, int? slot = null, float off = 0)
    {
        var item = game.Item(name);
        game.Phase.SpawnItem(item, move: true);
        item.BeginDrag();
        item.Object.Position = game.Slot(slot ?? name).Object.Position + new Vector3(off, 0, -3);
        item.EndDrag();
        game.Run(0.5f);
        return item.isDone;
    }

    public static string Names(IEnumerable<Component> things) => string.Join(' ', things.Select(thing => thing.Name));

    static string Template(string[] rules, string phase)
    {
        var parts = rules.Select(rule => (Name: new string([.. rule.TakeWhile(char.IsDigit)]), Rule: rule)).ToList();
        return $"""
            <object name="chain">
              <Level phases="phase"><viewDefault><box>0 0 7.2 12.8</box></viewDefault><viewZoom><box>0 0 10.8 19.2</box></viewZoom></Level>
              <object name="phase">
                <HomeDecorController boxPoint="phase" items="{Paths("items", parts.Select(part => part.Name))}"
                                     placements="{Paths("slots", parts.Select(part => part.Name))}" {phase} />
                <object name="items">{string.Concat(parts.Select(part => Item(part.Name, part.Rule)))}</object>
                <object name="slots">{string.Concat(parts.Select((part, index) => Slot(part.Name, part.Rule, index)))}</object>
              </object>
            </object>
            """;

        static string Paths(string folder, IEnumerable<string> names) => string.Join(' ', names.Select(name => $"{folder}/{name}"));

        static string[] After(string rule, char sign) =>
            rule.Contains(sign) ? rule.Split(sign)[1].Split('<', '>', '=', '!')[0].Split(',') : [];

        static string Id(string name, string rule) => After(rule, '=').FirstOrDefault(name);

        static string Item(string name, string rule) => $"""
            <object name="{name}">
              <SpriteRenderer sprite="ui/icons/star" />
              <FlatBox size="1.2 1.2" />
              <Item id="{Id(name, rule)}" spriteRenderer="items/{name}" poly="items/{name}"
                    dependentPlacements="{Paths("slots", After(rule, '<'))}">
                <actions><step type="OpenPlacement" placements="{Paths("slots", After(rule, '>'))}" /></actions>
              </Item>
            </object>
            """;

        static string Slot(string name, string rule, int index) => $"""
            <object name="{name}" position="{index % 5 * 2 - 4} {5 - index / 5}">
              <Placement id="{Id(name, rule)}" layerID="{name}" canOpen="{(rule.Contains('!') ? "false" : "true")}" />
            </object>
            """;
    }
}
