namespace Nookery.ContentBuilder;

/// <summary>
/// One thing that the player places. Its name is the one in the picture; its id is its name in the game and in saved rooms.
/// </summary>
sealed record RoomItem(SourceElement Source, RoomPhase Phase)
{
    public int Id { get; } = Source.Whole("id", min: 1);
    public string Name { get; } = Source.Text("name");
    public string Path => $"items/{Name}/{Id}";
    public string SlotPath => $"slots/{Id}";
}

/// <summary>A named group that the rules speak of and that is no item. It may lie in a phase or in another part.</summary>
sealed record RoomPart(SourceElement Source, string HolderPath)
{
    public string Name { get; } = Source.Text("name");
    public string Path => $"{HolderPath}/{Name}";
}

/// <summary>One stage of a room: items to place, or a script that runs when it has none.</summary>
sealed class RoomPhase
{
    public RoomPhase(SourceElement source, int number)
    {
        (Source, Name) = (source, source.Text("name", $"phase{number}"));
        Items = [.. source.Children("item").Select(item => new RoomItem(item, this))];

        // The level starts at a stop of its own and moves on before each later placing phase.
        Stops = IsScripted ? source.Whole("stops", number == 1 ? 1 : 0, min: 0) : 1;
    }

    public SourceElement Source { get; }
    public string Name { get; }
    public IReadOnlyList<RoomItem> Items { get; }

    public bool IsScripted => Items.Count == 0;

    /// <summary>How many camera stops are written for it.</summary>
    public int Stops { get; }

    /// <summary>The items' names in the groups and in the order in which they come out.</summary>
    public string[][] Groups => Source.OptionalText("items") is { } groups
        ? [.. groups.Split(',').Select(Values.Words)]
        : [[.. Items.Select(item => item.Name)]];
}

/// <summary>The rules of a room, read and checked: whatever passes can be finished.</summary>
sealed class RoomPlan
{
    public const string Scenery = "scenery";

    public RoomPlan(SourceElement source)
    {
        Source = source;
        Phases = [.. source.Children("phase").Select((phase, index) => new RoomPhase(phase, index + 1))];
        Items = [.. Phases.SelectMany(phase => phase.Items)];
        Parts = [.. PartsIn(source, Scenery), .. Phases.SelectMany(phase => PartsIn(phase.Source, phase.Name))];
        foreach (var part in Parts.Where(part => FindPart(part.Name) != part))
            part.Source.Refuse($"the part \"{part.Name}\" is described twice");
        if (Items.Count == 0)
            source.Report("a room needs a <phase> with at least one <item>");

        foreach (var item in Items)
            CheckItem(item);
        foreach (var phase in Phases.Except(Scripted))
        {
            CheckGroups(phase);
            CheckForCircles(phase);
        }
    }

    public SourceElement Source { get; }
    public IReadOnlyList<RoomPhase> Phases { get; }
    public IReadOnlyList<RoomItem> Items { get; }

    /// <summary>Each comes after the part that holds it.</summary>
    public IReadOnlyList<RoomPart> Parts { get; }

    public IEnumerable<RoomPhase> Scripted => Phases.Where(phase => phase.IsScripted);

    public RoomItem? Find(string name) => Items.FirstOrDefault(item => item.Name == name);

    public RoomPart? FindPart(string name) => Parts.FirstOrDefault(part => part.Name == name);

    /// <summary>Where the object of a named group stands in the room, whether or not the rules speak of it.</summary>
    public string PathOf(string name) => Find(name)?.Path ?? FindPart(name)?.Path ?? $"{Scenery}/{name}";

    /// <summary>The items of its own phase that an attribute of an item names.</summary>
    public List<RoomItem> Named(RoomItem item, string attribute) =>
        [.. item.Source.Words(attribute).Select(Find).OfType<RoomItem>().Where(other => other.Phase == item.Phase)];

    /// <summary>The parts with a slot of their own, such as a fridge or a door, that an item needs open.</summary>
    public IEnumerable<RoomPart> DoorsOf(RoomItem item) =>
        item.Source.Words("needs").Select(FindPart).OfType<RoomPart>().Where(part => part.Source.Xml.Element("Placement") is not null);

    static IEnumerable<RoomPart> PartsIn(SourceElement holder, string path) => holder.Children("part")
        .Select(source => new RoomPart(source, path))
        .SelectMany(part => PartsIn(part.Source, part.Path).Prepend(part));

    void CheckItem(RoomItem item)
    {
        if (Items.First(other => other.Id == item.Id || other.Name == item.Name) is var first && first != item)
            item.Source.Report($"the id or name is taken by the item in line {first.Source.Line}: saved rooms tell items apart by them");

        foreach (var attribute in (string[])["opens", "needs", "twin"])
        {
            var known = Named(item, attribute).Select(other => other.Name).Concat(DoorsOf(item).Select(door => door.Name));
            foreach (var stranger in item.Source.Words(attribute).Except(known))
                item.Source.Report($"{attribute}=\"{stranger}\": expected an item of the same phase");
        }

        if (Named(item, "twin").Exists(static twin => twin.Source.Has("twin")))
            item.Source.Report("its twin names a twin too: among look-alikes, all but one name that one");
    }

    static void CheckGroups(RoomPhase phase)
    {
        var listed = phase.Groups.SelectMany(group => group).ToList();
        foreach (var stranger in listed.Except(phase.Items.Select(item => item.Name)))
            phase.Source.Report($"\"{stranger}\" is no item of this phase");
        foreach (var item in phase.Items.Where(item => listed.Count(name => name == item.Name) != 1))
            phase.Source.Report($"\"{item.Name}\" must come out exactly once");
    }

    void CheckForCircles(RoomPhase phase)
    {
        var waiting = phase.Items.ToHashSet();
        bool IsFree(RoomItem item) =>
            !Named(item, "needs").Any(waiting.Contains) && !waiting.Any(opener => Named(opener, "opens").Contains(item));

        while (waiting.FirstOrDefault(IsFree) is { } free)
            waiting.Remove(free);

        if (waiting.Count > 0)
            waiting.First().Source.Report(
                $"these wait for one another in a circle: {string.Join(", ", waiting.Select(item => item.Name))}");
    }
}
