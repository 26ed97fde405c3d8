/*
 * Checks figures: drawings whose groups become bones, with clips and skins written in XML. Import
 * writes the XML beside the puppet drawing and runs FigureImporter; Load then copies the job's
 * entries into the memory content that the running host reads, and hangs the figure on a Skeleton.
 * From there the tests set a clip's time and read the pose, or compare parts, bounds and garbage.
 * The host must exist before content is required, which the constructor sees to. Faulty XML goes
 * straight to the importer, as Load accepts no problems.
 */
namespace Nookery.ContentBuilder.Tests;

public sealed class FigureTests : IDisposable
{
    /// <summary>
    /// The arm is painted between two rects of the body, so the body needs two parts to keep the
    /// order. The arm has a pivot and the halo has none, which decides whether a bone can bend. The
    /// eyes hold two looks, of which the hidden one is off at rest.
    /// </summary>
    const string Puppet = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-100 -200 200 200" colours="coat:#FF0000">
          <g id="body" pivot="0 0">
            <rect x="-30" y="-100" width="60" height="100" fill="$coat"/>
            <g id="arm" pivot="20 -80"><rect x="20" y="-90" width="70" height="20" fill="#00F"/></g>
            <rect x="10" y="-100" width="30" height="40" fill="#0F0"/>
            <g id="eyes" data-looks="true">
              <g id="open"><rect x="-20" y="-90" width="10" height="10"/></g>
              <g id="shut" hidden="true"><rect x="-20" y="-84" width="10" height="2"/></g>
            </g>
            <g id="halo" hidden="true"><rect x="-20" y="-150" width="40" height="10"/></g>
          </g>
        </svg>
        """;

    readonly ScratchContent scratch = new ScratchContent().Write("figures/puppet.svg", Puppet);
    readonly MemoryContent built = new();
    readonly GameHost host;

    public FigureTests() => host = new GameHost(new() { Content = built });

    public static TheoryData<string> RoundMotions => ["breathe", "sway", "wave", "float", "drift", "pulse", "flap", "glow"];

    public void Dispose()
    {
        host.Dispose();
        scratch.Dispose();
    }

    /// <summary>
    /// The drawing's y points down and the pose's y up, so 40 down at a quarter of the way gives
    /// -10; turns change their sign likewise. Eased keys at half time give 40 * 0.5² = 10 and 80 *
    /// 0.5³ = 10. Lines on the same bone combine: turns add up to 30 + 5, scales multiply to 3 *
    /// 1.5. Two hops share one second, so 1.75 is the top of the second one.
    /// </summary>
    [Theory]
    [InlineData("<move bone='arm' keys='0: 0 0, 1: 10 40 linear'/>", 0.25f, BoneChannel.Y, -10)]
    [InlineData("<turn bone='arm' keys='0: 0, 1: 40 in'/>", 0.5f, BoneChannel.Turn, -10)]
    [InlineData("<turn bone='arm' keys='0: 0, 1: 80 in-cubic'/>", 0.5f, BoneChannel.Turn, -10)]
    [InlineData("<turn bone='arm' keys='0: 0, 0.505: 40 hold'/>", 0.504f, BoneChannel.Turn, 0)]
    [InlineData("<turn bone='arm' keys='0: 0, 0.505: 40 hold'/>", 0.505f, BoneChannel.Turn, -40)]
    [InlineData("<turn bone='arm' keys='30'/><wave bone='arm' amount='5'/>", 0.5f, BoneChannel.Turn, -35)]
    [InlineData("<scale bone='arm' keys='2 3'/><pulse bone='arm' amount='50'/>", 1, BoneChannel.ScaleY, 4.5f)]
    [InlineData("<hop bone='arm' at='1' for='1' times='2'/>", 1.75f, BoneChannel.Y, 60)]
    [InlineData("<hop bone='arm' at='1'/>", 0.5f, BoneChannel.ScaleY, 1)]
    [InlineData("<wave bone='body arm' lag='0.25'/>", 1, BoneChannel.Turn, -15)]
    [InlineData("<drop-in bone='arm'/>", 0, BoneChannel.Y, 300)]
    [InlineData("<show bone='arm' at='1'/>", 0.99f, BoneChannel.Alpha, 0)]
    public void Lines_move_their_bones_as_written(string lines, float time, BoneChannel channel, float expected)
    {
        var skeleton = Import($"<clip name='a' length='2'>{lines}</clip>");
        // Setting the time is enough to pose the bones; the host need not step.
        skeleton.Play("a").Time = time;

        Assert.Equal(expected, skeleton.Pose[skeleton.figure!.IndexOfBone("arm"), channel], 0.05f);
    }

    [Theory]
    [MemberData(nameof(RoundMotions))]
    public void A_motion_that_goes_round_moves_and_loops_without_a_seam(string motion)
    {
        // The phase starts the motion in the middle of a round, so a curve that merely begins and
        // ends at rest would not pass for a seamless one.
        var clip = Import($"<clip name='a'><{motion} bone='arm' times='3' phase='0.3'/></clip>").Clips[0];

        Assert.All(clip.Curves, curve => Assert.Equal(curve.ValueAt(0), curve.ValueAt(clip.Length), 0.001f));
        Assert.All(clip.Curves, curve => Assert.NotEqual(curve.ValueAt(0), curve.ValueAt(0.2f)));
    }

    [Fact]
    public void A_clip_builds_on_an_earlier_one_and_takes_its_length_from_its_lines()
    {
        var skeleton = Import("""
            <clip name="a"><look bone="eyes" keys="0: open, 0.5: shut"/><event name="snore" at="0.75"/></clip>
            <clip name="b" with="a"><show bone="halo"/></clip>
            """);
        // Before a clip plays, the figure shows what the drawing shows: the open eyes and no halo.
        Assert.Equal(("open", 0), (skeleton.LookOf("eyes"), skeleton.SlotAlpha("halo")));

        skeleton.Play("b").Time = 0.6f;
        Assert.Equal(("shut", 1, 1), (skeleton.LookOf("eyes"), skeleton.SlotAlpha("shut"), skeleton.SlotAlpha("halo")));
        // Clip b has no length of its own. It takes over the event of a, whose 0.75 s is the
        // latest time in its lines, and so lasts that long.
        Assert.Equal((0.75f, new FigureEvent("snore", 0.75f)), (skeleton.LengthOf("b"), Assert.Single(skeleton.Clips[1].Events)));
    }

    [Fact]
    public void Parts_keep_the_order_of_the_drawing_and_skins_share_what_they_do_not_change()
    {
        // Tying the halo to a skin gives that skin a sixth part, which the plain one lacks.
        scratch.Write("figures/puppet.svg", Puppet.Replace("id=\"halo\"", "id='halo' data-skin='holy'"));
        var skeleton = Import("<skin name='plain'/><skin name='holy' colours='coat:#FFF'/>");
        var (plain, holy) = (skeleton.Skins[0].Parts, skeleton.Skins[1].Parts);

        Assert.Equal(["body", "arm", "body", "open", "shut"], plain.Select(part => skeleton.figure!.Bones[part.Bone].Name));
        // Zip stops at the shorter list, so the halo is left out here. Just the first body part is
        // painted with the coat colour; the others keep their sprite in both skins.
        Assert.Equal([false, true, true, true, true], plain.Zip(holy, (a, b) => a.Sprite == b.Sprite));
        Assert.Equal(1, skeleton.Pose.Opacity(holy[5].Bone));
        // The rects reach from -30 to 90 across and from -100 to 0 down. The halo, higher up, does
        // not enlarge the figure.
        Assert.Equal(new Vector2(120, 100), skeleton.Size);
    }

    /// <summary>
    /// The figure must stand in the same place whether its piece names a pivot or not.
    /// </summary>
    [Theory]
    [InlineData("pivot='0 0'")]
    [InlineData("")]
    public void A_figure_in_a_room_covers_its_still_picture_and_moves_to_scale(string pivot)
    {
        var doll = $"<piece id='doll' name='figures/puppet' x='120' y='90' scale='0.5' flip='true' {pivot}/>";
        scratch.Write("figures/puppet.xml", "<figure><clip name='a'><move bone='arm' keys='40 0'/></clip></figure>")
            .Write("room.svg", ScratchContent.Sketch(doll))
            .Write("room.xml", "<item><like figure='figures/puppet'/></item>");
        var skeleton = Load(scratch.Job("room.xml").Run(new OneItemRoom()), "doll");
        var still = new SceneObject("still").Add<SpriteRenderer>();
        still.sprite = Content.Require<Sprite>("doll");

        Assert.True(Vector3.Distance(still.Bounds.Min, skeleton.Bounds.Min) < 0.001f);
        Assert.True(Vector3.Distance(still.Bounds.Max, skeleton.Bounds.Max) < 0.001f);

        // The place must be read before the clip plays, as the clip shifts the arm from its very
        // start.
        var before = skeleton.PositionOf("arm");
        skeleton.Play("a");
        // 40 pixels at scale 0.5 and 100 pixels to a unit are 0.2, and the flip turns them to the
        // left.
        Assert.Equal(-0.2f, skeleton.PositionOf("arm").X - before.X, 0.001f);
    }

    [Fact]
    public void A_steady_frame_of_bending_and_blending_makes_no_garbage()
    {
        var skeleton = Import("""
            <clip name="a" length="0.2"><sway bone="arm"/><event name="tick" at="0.1"/></clip>
            <clip name="b"><breathe/></clip>
            """);
        new SceneObject("camera") { Position = new(0, 0, -10) }.Add<Camera>();
        var ticks = 0;
        skeleton.EventReached += (_, _) => ticks++;
        skeleton.Play("b", loop: true);
        // Clip b must have begun before a is played, or there is nothing to blend from. The mix of
        // 100 s keeps both clips at work through all the counted frames.
        host.Step();
        skeleton.Play("a", loop: true, mix: 100);

        long Frames()
        {
            return Garbage.Of(() =>
            {
                for (var i = 0; i < 60; i++)
                {
                    host.Step();
                    host.Draw();
                }
            });
        }

        // The first round is a warm-up: caches, buffers and compiled code may still cost memory
        // there. The second must cost none.
        Frames();
        Assert.Equal(0, Frames());
        // Makes sure that the counted frames really played clip a and raised its event, and were
        // not cheap because nothing moved.
        Assert.True(ticks >= 10);
    }

    /// <summary>
    /// The line under test stands inside clip a, which lasts 1 s. Cases that begin by closing the
    /// clip open another one at their end, so that the closing tag after them still fits and the
    /// mistake stays on the third line of the file.
    /// </summary>
    [Theory]
    [InlineData("<sway bone='leg'/>", "there is no bone \"leg\": expected one of root, body, arm")]
    [InlineData("<sway bone='halo'/>", "cannot bend around its middle")]
    [InlineData("<swing/>", "<swing> does not belong in <clip>")]
    [InlineData("<wave speed='2'/>", "no attribute \"speed\"")]
    [InlineData("<turn/>", "needs \"keys\"")]
    [InlineData("<move keys='0: 5'/>", "x and y in pixels")]
    [InlineData("<turn keys='0: 5, 1: 6 softly'/>", "the key \"1: 6 softly\"")]
    [InlineData("<turn keys='0.5: 5, 0.5: 6'/>", "a later time")]
    [InlineData("<turn keys='0: 5, 1.5: 6'/>", "lasts until 1.5 s")]
    [InlineData("<event name='late' at='2'/>", "lasts until 2 s")]
    [InlineData("<look bone='eyes' keys='wink'/>", "one of the looks open, shut, none")]
    [InlineData("<look bone='arm' keys='open'/>", "has no looks")]
    [InlineData("</clip><clip name='a'>", "no other clip")]
    [InlineData("</clip><clip name='b' with='c'>", "a clip further up: a")]
    [InlineData("</clip><skin name='s' colours='fur:#FFF'/><clip name='b'>", "no colour \"fur\": expected one of coat")]
    [InlineData("</clip><like figure='figures/nobody'/><clip name='b'>", "there is no figure")]
    public void A_wrong_line_is_reported_with_file_and_line(string line, string expected)
    {
        scratch.Write("figures/puppet.xml", $"<figure>\n<clip name='a' length='1'>\n{line}\n</clip></figure>");
        var problem = Assert.Single(scratch.Job("figures/puppet.xml").Run(new FigureImporter()).Problems);

        Assert.Equal(("figures/puppet.xml", 3), (problem.File, problem.Line));
        Assert.Contains(expected, problem.Message);
    }

    Skeleton Import(string body)
    {
        scratch.Write("figures/puppet.xml", $"<figure>{body}</figure>");
        return Load(scratch.Job("figures/puppet.xml").Run(new FigureImporter()), "figures/puppet");
    }

    Skeleton Load(ImportJob job, string key)
    {
        Assert.Empty(job.Problems);
        // The host already holds this content, so entries added now can be found by key straight
        // away.
        foreach (var (entry, bytes) in job.Entries)
            built.Add(entry, bytes);

        var skeleton = new SceneObject("puppet").Add<Skeleton>();
        skeleton.figure = Content.Require<Figure>(key);
        return skeleton;
    }

    /// <summary>
    /// A room cut down to one item: it writes the same group as a still sprite and as a figure,
    /// both under the key "doll", so that a test can lay one over the other.
    /// </summary>
    sealed class OneItemRoom : Importer
    {
        public override void Import(ImportJob job)
        {
            var (drawing, atlas) = (Drawing.Load(job, "room.svg"), new SpriteAtlas(job, "room"));
            atlas.Add("doll", drawing.Cut(drawing.TopGroups[0])!.WithRim());
            new FigureBuilder(job, atlas, drawing).Build("doll", drawing.TopGroups[0], job.ReadXml());
            // Comes last, since the figure's builder is given the same atlas and may add its parts
            // until then.
            atlas.Write();
        }
    }
}
