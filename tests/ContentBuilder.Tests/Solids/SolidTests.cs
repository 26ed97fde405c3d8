/*
 * Checks how shapes written in XML become meshes, touchable items and bones. Import wraps the
 * shapes in a scratch file and runs SolidImporter on it; tests of mistakes stop there and read the
 * problems. The others go on to Build, which insists on a run without problems, adds the entries
 * to the memory content the host reads from, and spawns the template. xUnit makes a new instance
 * for each test, so folder, content and host are not shared between tests.
 */
namespace Nookery.ContentBuilder.Tests;

public sealed class SolidTests : IDisposable
{
    /// <summary>
    /// The tip takes its colour from the wood, so a piece given another wood recolours its box as
    /// well. The loop names itself and is there for the test of faulty pieces.
    /// </summary>
    const string Library = """
        <pieces>
          <group id="peg" colours="wood:#0000FF tip:$wood"><box size="1" fill="$tip" /></group>
          <group id="loop"><piece name="loop" /></group>
        </pieces>
        """;

    /// <summary>
    /// In the world the body spans x from 2.5 to 3.5 and the tail y from 1 to 3. The hidden ball
    /// would reach y 6 if it counted.
    /// </summary>
    const string Cat = """
        <group id="cat" at="3 0 0" pivot="0 0 0">
          <box size="1" />
          <group id="tail" at="0 1 0" rotate="90"><box size="0.1 2 0.1" /></group>
          <ball id="dream" hidden="true" at="0 5 0" size="1" />
        </group>
        """;

    readonly ScratchContent content = new ScratchContent().Write("library/solids/test.xml", Library);
    readonly MemoryContent built = new();
    /// <summary>
    /// Holds the same MemoryContent that Build fills later, so entries added after the host has
    /// started are still found.
    /// </summary>
    readonly GameHost host;

    public SolidTests() => host = new(new() { Content = built });

    public void Dispose()
    {
        host.Dispose();
        content.Dispose();
    }

    /// <summary>
    /// The volumes follow from plain geometry. A rounding of 5 on a box of size 2 can reach only
    /// half the size, which leaves a ball of radius 1 and volume 4.19. The outline is a 3 by 2
    /// rectangle less a 1 by 1 notch, so 5 times a depth of 2 gives 10. Mirroring a box at x 2, z 1
    /// on both axes makes four, reaching from -2.5 to 2.5 and from -1.5 to 1.5.
    /// </summary>
    [Theory]
    [InlineData("<box size='1 2 3' />", 6, "1 2 3")]
    [InlineData("<box size='2' round='5' />", 4.19, "2 2 2")]
    [InlineData("<ball size='2 1 2' />", 2.09, "2 1 2")]
    [InlineData("<cylinder size='2 3' />", 9.42, "2 3 2")]
    [InlineData("<cylinder size='2 3' top='0' />", 3.14, "2 3 2")]
    [InlineData("<turned profile='1 1, 1 0' />", 3.14, "2 1 2")]
    [InlineData("<turned profile='1 0, 2 0, 2 1, 1 1, 1 0' />", 9.42, "4 1 4")]
    [InlineData("<extrude depth='2' outline='0 0, 0 2, 1 2, 1 1, 2 1, 2 2, 3 2, 3 0' />", 10, "3 2 2")]
    [InlineData("<mirror axes='x z'><box at='2 0 1' size='1' /></mirror>", 4, "5 1 3")]
    [InlineData("<repeat count='3' step='0 1 0' spin='90'><box size='2 1 1' /></repeat>", 6, "2 3 2")]
    public void A_shape_is_closed_faces_outwards_and_has_its_size(string shape, float volume, string size)
    {
        var mesh = Build(shape).Get<MeshRenderer>()!.mesh!;

        // Only a closed surface encloses the same volume from wherever it is measured.
        foreach (var from in new[] { Vector3.Zero, new Vector3(30, -20, 10) })
        {
            // Each triangle spans a tetrahedron with the measuring point, and its volume is signed
            // by the order of the corners. A mesh turned inside out therefore sums to a negative
            // volume and fails.
            var enclosed = mesh.Indices.Select(index => mesh.Vertices[index].Position - from).Chunk(3)
                .Sum(corners => Vector3.Dot(corners[0], Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]))) / 6;
            // There is more room below than above, because flat facets inside a round surface
            // enclose a little less than the true shape.
            Assert.InRange(enclosed, volume * 0.96f, volume * 1.01f);
        }

        Assert.InRange(Vector3.Distance(Values.Parse<Vector3>(size), mesh.Bounds.Size), 0, 0.05f);
        Assert.Equal(0, mesh.Bounds.Min.Y, 0.001f);
        Assert.All(mesh.Vertices, vertex => Assert.Equal(1, vertex.Normal.Length(), 0.001f));
    }

    [Fact]
    public void An_item_hangs_on_its_middle_with_its_turn_built_in_and_can_be_touched()
    {
        var plank = Build("<group rotate='90'><box id='plank' at='2 1 0' size='4 1 1' /></group>").Find("plank")!;

        // The box has its middle at (2, 1.5, 0), which a quarter turn about the upright axis takes
        // to (0, 1.5, -2).
        Assert.InRange(Vector3.Distance(new(0, 1.5f, -2), plank.Position), 0, 0.001f);
        Assert.Equal(Quaternion.Identity, plank.Rotation);
        // After the turn the plank reaches from z -4 to 0, so a ray that starts at z -10 meets it
        // after 6.
        Assert.Equal(6, Query.Along(new Ray(new(0, 1.5f, -10), Vector3.UnitZ))!.Value.Distance, 0.001f);
    }

    [Fact]
    public void Copies_of_a_piece_take_their_numbers_and_colours_in_turn()
    {
        var root = Build("<repeat count='3' step='2 0 0' colours='red:#FF0000'><piece id='peg' name='peg' wood='$red #00FF00' /></repeat>");

        Assert.Equal(["peg_1", "peg_2", "peg_3"], root.Children.Select(peg => peg.Name));
        // Colours are packed with red in the lowest byte, so 0xFF0000FF is red. Two woods for
        // three copies start over: red, green, red.
        Assert.Equal([0xFF0000FF, 0xFF00FF00, 0xFF0000FF], root.Children.Select(peg => peg.Get<MeshRenderer>()!.mesh!.Vertices[0].Color));
    }

    [Fact]
    public void A_named_part_of_an_item_is_a_bone_of_its_mesh()
    {
        var cat = Build(Cat).Find("cat")!;
        var (renderer, tail) = (cat.Get<SkinRenderer>()!, cat.Find("tail")!);
        Assert.Equal(3, renderer.Bounds.Max.Y, 0.001f);
        Assert.False(cat.Find("dream")!.IsActive);

        // The tail already has a quarter turn about the upright axis, so tipping it by 90 degrees
        // lays it along x, from 3 to 5. The mesh keeps its rest pose, and only the renderer's
        // bounds follow the bone.
        tail.Rotation *= Maths.Euler(90, 0, 0);
        Assert.Equal(5, renderer.Bounds.Max.X, 0.001f);
        Assert.Equal(3, renderer.mesh!.Bounds.Max.Y, 0.001f);

        tail.SetActive(false);
        Assert.Equal(3.5f, renderer.Bounds.Max.X, 0.001f);
    }

    [Fact]
    public void A_bone_that_bends_leaves_its_foot_behind()
    {
        var cat = Build(Cat.Replace("id=\"tail\"", "id=\"tail\" bend=\"1\"")).Find("cat")!;

        // The tip sinks from y 3 to -7 while the foot stays at 1. A stiff tail would take its foot
        // down to -9.
        cat.Find("tail")!.LocalPosition -= new Vector3(0, 10, 0);
        Assert.Equal(-7, cat.Get<SkinRenderer>()!.Bounds.Min.Y, 0.05f);
    }

    [Theory]
    [InlineData("<box />", "needs \"size\"")]
    [InlineData("<box size='1 0 1' />", "numbers above 0")]
    [InlineData("<box size='1' top='2' />", "no attribute \"top\"")]
    [InlineData("<cube size='1' />", "<cube> does not belong")]
    [InlineData("<ball size='1' fill='$sky' />", "\"$sky\" is no colour")]
    [InlineData("<turned profile='1 0, -1 1' />", "no radius below 0")]
    [InlineData("<extrude depth='1' outline='0 0, 1 1, 1 0, 0 1' />", "does not cross itself")]
    [InlineData("<mirror axes='w'><ball size='1' /></mirror>", "x, y and z")]
    [InlineData("<piece name='pig' />", "no piece \"pig\"")]
    [InlineData("<piece name='peg' cloth='#FFF' />", "no attribute \"cloth\"")]
    [InlineData("<group id='air' />", "holds no shape")]
    [InlineData("<box id='a' size='1' /><box id='a' size='1' />", "used twice")]
    [InlineData("<box id='a/b' size='1' />", "expected letters")]
    public void A_mistake_is_reported_with_its_line(string shape, string message)
    {
        // Looks at the first problem only, so a mistake may lead to further ones.
        var problem = Import(shape).Problems[0];

        Assert.Contains(message, problem.Message);
        Assert.Equal(("thing.xml", 2), (problem.File, problem.Line));
    }

    [Fact]
    public void A_faulty_piece_is_found_before_anyone_uses_it()
    {
        // Runs the library file by itself, with no shape using the loop. Assert.Single also proves
        // that the peg draws no complaint.
        var problem = Assert.Single(content.Job("library/solids/test.xml").Run(new SolidLibraryImporter()).Problems);

        Assert.Contains("includes itself", problem.Message);
    }

    ImportJob Import(string shapes) =>
        content.Write("thing.xml", $"<shapes fill='white'>\n{shapes}\n</shapes>").Job("thing.xml").Run(new SolidImporter());

    SceneObject Build(string shapes)
    {
        var job = Import(shapes);
        Assert.Empty(job.Problems);
        foreach (var (entry, bytes) in job.Entries)
            built.Add(entry, bytes);

        return Content.Require<Template>("thing").Spawn();
    }
}
