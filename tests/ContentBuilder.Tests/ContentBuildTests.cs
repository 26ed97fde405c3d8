/*
 * Tests the content build on a small scratch repository: which sources are imported again, what is
 * left in the output, which problems are reported and how sprites come out. Each test starts from
 * the files written below, and most then alter or add some. Build expects a run without problems
 * and returns what was imported, sorted; NewBuild leaves the run to the test, so that its problems
 * can be examined. Both copy the result to Beside, where ContentCheck opens it.
 */
using static Nookery.ContentBuilder.Tests.ScratchContent;

namespace Nookery.ContentBuilder.Tests;

public sealed class ContentBuildTests : IDisposable
{
    const string Dot = "<g id='dot'><circle r='9' fill='#F00'/></g>";
    const string Bar = "<g id='bar'><rect width='30' height='5'/></g>";

    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees another's files or output.
    /// </summary>
    readonly ScratchContent content = new ScratchContent()
        .Write("library/shapes.svg", Sketch(Dot + Bar))
        .Write("ui/dots.svg", Sketch("<piece id='dot' name='dot'/>"))
        .Write("ui/bars.svg", Sketch("<piece id='bar' name='bar'/>"))
        .Write("ui/badge.xml", "<object>\n<SpriteRenderer sprite='ui/dot'/>\n</object>")
        .Write("README.md", "Notes are no content.");

    string Beside => Path.Combine(content.Workspace.Repository, "program");

    public void Dispose() => content.Dispose();

    [Fact]
    public void Only_what_a_change_reaches_is_imported_again()
    {
        // Five files were written, but README.md is not imported.
        Assert.Equal(4, Build().Length);
        Assert.Empty(Build());

        // Writing the same text again may touch the file's date, but not its content, and must
        // import nothing.
        content.Write("ui/bars.svg", File.ReadAllText(content.PathOf("ui/bars.svg")));
        Assert.Empty(Build());

        // Dot grows and the two shapes change places. Bar itself is the same, so ui/bars.svg,
        // which uses bar alone, is left out.
        content.Write("library/shapes.svg", Sketch(Bar + Dot.Replace("r='9'", "r='20'")));
        Assert.Equal(["library/shapes.svg", "ui/dots.svg"], Build());

        File.WriteAllText(Path.Combine(content.Workspace.Output, "ui.bars.svg.bundle"), "damaged");
        Assert.Equal(["ui/bars.svg"], Build());

        using var host = ContentCheck.StartHost(Beside);
        Assert.Equal(new Vector2(40), Content.Require<Sprite>("ui/dot").Size);
        Assert.Equal(new Vector2(30, 5), Content.Require<Sprite>("ui/bar").Size);
    }

    [Theory]
    [InlineData("ContentBuilder/Drawings/Packer.cs", true)]
    [InlineData("Engine/Format.cs", true)]
    [InlineData("Engine/Tween.cs", false)]
    [InlineData("ContentBuilder/Sounds/Synth.cs", false)]
    [InlineData("Game/Level.cs", false)]
    public void Only_an_importers_own_code_repaints(string changed, bool repaints)
    {
        // A little program in which Packer lies beside the sheet importer and names Format. Format
        // also names Tween, and Synth names Packer, yet a change to Tween or Synth must not
        // repaint the drawings.
        content.Write("../Directory.Packages.props", "")
            .Write("../src/ContentBuilder/Drawings/Sheet.cs", "class SheetImporter { }")
            .Write("../src/ContentBuilder/Drawings/Packer.cs", "class Packer { Format format; }")
            .Write("../src/ContentBuilder/Sounds/Synth.cs", "class Synth { Packer packer; }")
            .Write("../src/Engine/Format.cs", "class Format { BinaryWriter writer; Tween tween; }")
            .Write("../src/Engine/Tween.cs", "class Tween { }")
            .Write("../src/Game/Level.cs", "class Level { }");
        List<string> Imported()
        {
            var build = new ContentBuild(content.Workspace.Sources, content.Workspace.Output) { Repository = content.Workspace.Repository };
            build.Run();
            return [.. build.Imported];
        }

        // Fills the output, so that the second run imports nothing but what the change reaches.
        Imported();
        File.AppendAllText(content.PathOf("../src/" + changed), " // changed");

        Assert.Equal(repaints, Imported().Contains("ui/dots.svg"));
    }

    [Fact]
    public void A_removed_source_leaves_nothing_behind_and_the_check_misses_it()
    {
        Build();
        File.Delete(content.PathOf("ui/dots.svg"));

        // The second time nothing has changed, yet the content is no sounder.
        for (var time = 0; time < 2; time++)
            Assert.Matches("^ui/badge.xml:2: .*ui/dot", Assert.Single(NewBuild().Run()).ToString());

        // A bundle is named after its source, with dots for slashes. The library has none of its
        // own, and that of ui/dots.svg must be gone.
        Assert.Equal(["catalogue.json", "ui.badge.xml.bundle", "ui.bars.svg.bundle"],
            Directory.GetFiles(Beside).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void One_build_reports_all_problems()
    {
        // Each file has one fault of its own kind. The last sprite differs from ui/dot only in
        // case, which does not make it a new name.
        content.Write("a.xml", "<object>\n<object>\n</object>")
            .Write("b.xml", "<objcet/>")
            .Write("c.psd", "")
            .Write("d.xml", "<object>\n\n<SpriteRendrer/></object>")
            .Write("ui/more.svg", Sketch("<piece id='DOT' name='dot'/>"));

        Assert.Collection(NewBuild().Run().Select(problem => problem.ToString()),
            problem => Assert.StartsWith("a.xml:3: malformed", problem),
            problem => Assert.StartsWith("b.xml:1: unknown root <objcet>", problem),
            problem => Assert.StartsWith("c.psd:1: nothing reads", problem),
            problem => Assert.Matches("^d.xml:3: .*SpriteRendrer", problem),
            problem => Assert.Equal("ui/more.svg:1: the sprite \"ui/DOT\" is already made by ui/dots.svg", problem));
    }

    [Fact]
    public void Rules_see_the_built_content()
    {
        Build();

        Assert.Equal("ui/badge", Assert.Single(ContentCheck.Run(Beside, [new NoTemplatesRule()])).File);
    }

    [Fact]
    public void Builds_at_the_same_time_take_turns()
    {
        ContentBuild[] builds =
            [.. Enumerable.Range(0, 4).Select(_ => new ContentBuild(content.Workspace.Sources, content.Workspace.Output))];

        Parallel.ForEach(builds, build => Assert.Empty(build.Run()));

        // Four sources, each imported once among the four builds; a build whose turn comes later
        // finds them up to date.
        Assert.Equal(4, builds.Sum(build => build.Imported.Count));
    }

    [Fact]
    public void Sprites_keep_their_pixels_pivot_and_border_across_pages()
    {
        var tiles = Enumerable.Range(0, 12).Select(i =>
            $"<g id='t{i}' pivot='0 0' border='1 2 3 4' outline='true'>"
            + $"<rect width='{600 + i}' height='{800 - i}' fill='#{i:X2}0000'/></g>");
        content.Write("tiles.svg", Sketch(string.Concat(tiles)));
        Build();

        using var host = ContentCheck.StartHost(Beside);
        var sprites = Enumerable.Range(0, 12).Select(i => Content.Require<Sprite>($"t{i}")).ToList();
        Assert.True(sprites.DistinctBy(sprite => sprite.Texture).Count() is 2 or 3);
        Assert.All(sprites, (sprite, i) =>
        {
            uint PixelAt(Vector2 point) => sprite.Texture.Pixels[(int)point.Y * sprite.Texture.Width + (int)point.X];

            // The source counts from the top and the sprite from the bottom: pivot 0 0 becomes (0,
            // 1), and the second and fourth border values change places.
            Assert.Equal((new Vector2(600 + i, 800 - i), Vector2.UnitY, new Vector4(1, 4, 3, 2)),
                (sprite.Size, sprite.Pivot, sprite.Border));
            // The outline is measured from the pivot, 100 pixels to the unit, so tile 0 has its
            // lower right corner at (6, -8).
            Assert.Contains(new Vector2(600 + i, i - 800) / 100, sprite.Outline);

            // Just outside its area a sprite still has its own colour, never a neighbour's.
            Assert.Equal(0xFF000000 + (uint)i, PixelAt(sprite.Area.Min - Vector2.One));
            Assert.Equal(0xFF000000 + (uint)i, PixelAt(sprite.Area.Max));
        });
    }

    ContentBuild NewBuild() =>
        new(content.Workspace.Sources, content.Workspace.Output) { CopyTo = Beside, Check = folder => ContentCheck.Run(folder, []) };

    string[] Build()
    {
        var build = NewBuild();
        Assert.Empty(build.Run());
        return [.. build.Imported.Order()];
    }

    sealed class NoTemplatesRule : IContentRule
    {
        public IEnumerable<Problem> Check() => Content.Keys<Template>().Select(key => new Problem(key, 1, "is a template"));
    }
}
