/*
 * Builds the room that the benchmarks measure, wholly from code. NewHost must come first, since it
 * supplies the atlas, the sprites piece0 to piece63 and the pet figure that the markup names.
 * Furnish then parses one scene and spawns it, while RoomBenchmarks parses Items by itself to time
 * the making of a room.
 */
namespace Nookery.Benchmarks;

/// <summary>The room that is measured. Its content is made here, so that the figures do not move when the game's art does.</summary>
static class FullRoom
{
    const int Parts = 8;

    /// <summary>A host whose content holds an atlas of 64 round sprites and a figure of eight moving parts.</summary>
    public static GameHost NewHost()
    {
        // Sprite i is the atlas cell i % 8 across and i / 8 down, 128 pixels each, so piece10
        // begins at (256, 128). Items names one piece for each item, so its count may not pass 64.
        var content = new MemoryContent().Add("atlas.png", Atlas().ToPng()).Add("pet.figure", Pet());
        for (var i = 0; i < 64; i++)
            content.Add($"piece{i}.sprite", Sprite.Write("atlas", new(i % 8 * 128, i / 8 * 128, 128, 128), 1, new(0.5f), default, []));

        return new GameHost(new() { Content = content });
    }

    /// <summary>Puts 30 items, 10 playing skeletons and a canvas of 60 elements into play.</summary>
    public static void Furnish()
    {
        // Ten pets stand from x -4.5 to 4.5, in rows at y -5, -4 and -3.
        var pets = Many(10, i => $"""
            <object name="pet{i}" position="{i - 4.5f} {i % 3 - 5} 0"><Skeleton figure="pet" clip="idle" sortingOrder="50" /></object>
            """);
        // Five columns and four rows: button 7 sits in column 2 of row 1, at 530 and 220. A button
        // with its icon and label makes three elements, 60 in all.
        var buttons = Many(20, i => $"""
            <object name="button{i}" rect="bottom-left {110 + i % 5 * 210} {80 + i / 5 * 140} 190 120">
              <Image sprite="piece{i}" /><Button />
              <object name="icon" rect="left 40 0 60 60"><Image sprite="piece{i + 20}" /></object>
              <object name="label" rect="right -60 0 110 60"><Text text="{i * 25}" size="40" /></object>
            </object>
            """);

        Template.Parse($"""
            <object name="scene">
              <object name="camera"><Camera background="#F0C8A0" /></object>
              {Items(30)}
              {pets}
              <object name="hud"><Canvas />{buttons}</object>
            </object>
            """).Spawn();
    }

    /// <summary>A room in which every item has its picture, its collider and a slot with a ghost.</summary>
    public static string Items(int count) => $"""<object name="room">{Many(count, i => $"""
        <object name="item{i}" layer="Item" position="{i % 6 * 1.7f - 4.3f} {i / 6 * 1.6f - 2} 0">
          <FlatBox />
          <object name="picture"><SpriteRenderer sprite="piece{i}" sortingLayer="BG" sortingOrder="{i}" /></object>
        </object>
        <object name="slot{i}" layer="Placement" position="{i % 6 * 1.7f - 4} {i / 6 * 1.6f} 0">
          <FlatBox />
          <object name="ghost"><SpriteRenderer sprite="piece{i}" sortingOrder="{i}"><material ghost="1" /></SpriteRenderer></object>
        </object>
        """)}</object>""";

    static string Many(int count, Func<int, string> one) => string.Concat(Enumerable.Range(0, count).Select(one));

    static Texture Atlas()
    {
        var atlas = new Texture(1024, 1024);
        for (var i = 0; i < atlas.Pixels.Length; i++)
        {
            var point = new Vector2(i % 1024, i / 1024);
            // Alpha by distance from the centre of a 128-pixel cell: 0.5 at 59.5 pixels and 0 at
            // 60, so the disc has a soft edge and keeps about 4 pixels clear of its cell's sides.
            var inside = 60 - new Vector2(point.X % 128 - 64, point.Y % 128 - 64).Length();
            atlas.Pixels[i] = new Color(point.X / 1024, point.Y / 1024, 0.6f, inside).ToPremultiplied();
        }

        return atlas;
    }

    static byte[] Pet()
    {
        var bones = Enumerable.Range(0, Parts).ToArray();
        // The bones form a chain, each naming the one before it and the first naming -1. The turn
        // begins and ends at -6, so the clip can repeat without a jump. The parts wear piece50 to
        // piece57, which NewHost provides.
        var figure = new Figure(
            [.. bones.Select(i => new FigureBone($"part{i}", i - 1, new(0, 25), false, new(0, 25)))],
            [.. bones.SelectMany(_ => new float[] { 0, 0, 0, 0, 1, 1, 1, -1 })],
            [new("plain", [.. bones.Select(i => new FigurePart(i, $"piece{50 + i}", new(-40, -40, 80, 80)))])],
            [new("idle", 2, [.. bones.Select(i => new BoneCurve(i, BoneChannel.Turn, [new(0, -6), new(1, 6), new(2, -6)]))], [])],
            new(80, 260));

        using var bytes = new MemoryStream();
        figure.Write(new BinaryWriter(bytes));
        return bytes.ToArray();
    }
}
