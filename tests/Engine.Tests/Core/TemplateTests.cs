/*
 * Checks how markup templates become live objects: spawning, copying, use of one template inside
 * another, fault reports and rectangle shorthands. The constructor gives the host this assembly,
 * where Doorbell and Chime are found by name, and an in-memory content store that tests fill
 * before they parse or check. Doorbell writes each call down in Notes, so a test invokes onRing
 * and then reads which overload ran, and on which copy. xUnit builds a new instance for each test,
 * so neither content nor host carries over.
 */
namespace Nookery.Engine.Tests;

public sealed class TemplateTests : IDisposable
{
    readonly MemoryContent content = new();
    readonly GameHost host;

    public TemplateTests() => host = new(new() { Assemblies = [typeof(TemplateTests).Assembly], Content = content });

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Note has four overloads and the written argument picks one: 2 is whole, 0.5 is decimal, lamp
    /// names an object and hello stays text. The copy must redirect its lamp field, the waitsAt
    /// inside its list and the targets of its calls, or ringing it would switch off the original's
    /// lamp.
    /// </summary>
    [Fact]
    public void References_and_bindings_point_into_the_copy_and_handlers_stay_behind()
    {
        var original = Template.Parse("""
            <object>
              <Doorbell lamp="lamp" onRing="Note(2); Note(0.5); Note(lamp); Note(hello); lamp:SetActive(false)">
                <visitors><visitor name="cat" waitsAt="porch/lamp" /></visitors>
              </Doorbell>
              <object name="porch"><object name="lamp" /></object>
            </object>
            """).Spawn<Doorbell>();
        // Calls written in the template travel with the copy, but a handler added in code does
        // not, so ringing the copy must not reach this one.
        original.onRing.Add(() => Assert.Fail("a handler was copied"));

        var copy = original.Object.Copy().Get<Doorbell>()!;
        copy.onRing.Invoke();

        Assert.Equal(["whole 2", "decimal 0.5", "object lamp", "text hello"], copy.Notes);
        Assert.Equal((true, false), (original.lamp.IsActive, copy.lamp.IsActive));
        Assert.Same(copy.lamp, copy.visitors[0].waitsAt);
        Assert.Empty(original.Notes);
    }

    /// <summary>
    /// Chime extends Doorbell, so the door gets one component instead of two: lamp and onRing still
    /// come from the used template, and tones from the element inside use.
    /// </summary>
    [Fact]
    public void A_derived_class_takes_over_from_its_base_in_a_used_template()
    {
        content.Add("bell.template", """<object><Doorbell lamp="lamp" onRing="Note(2)" /><object name="lamp" /></object>""");

        var door = Template.Parse("""<use template="bell"><Chime tones="3" /></use>""").Spawn();

        var chime = Assert.IsType<Chime>(Assert.Single(door.Components));
        chime.onRing.Invoke();
        Assert.Equal(("lamp", 3, "whole 2"), (chime.lamp.Name, chime.tones, chime.Notes[0]));
    }

    /// <summary>
    /// The call given as rings is resolved among the objects of the using template: back:Note(1)
    /// rings through front yet lands in the Notes of its sibling. Only declared names are filled
    /// in, so {who} is replaced while {0} survives as text, and front, which gives no who, gets the
    /// default postman.
    /// </summary>
    [Fact]
    public void A_used_template_takes_parameters_changes_and_calls_into_its_user()
    {
        content.Add("bell.template", """
            <object>
              <param name="rings" /><param name="who" default="postman" />
              <Doorbell lamp="lamp" onRing="{rings}"><visitors><visitor name="{who} {0}" /></visitors></Doorbell>
              <object name="lamp" />
            </object>
            """);
        var house = Template.Parse("""
            <object layer="UI">
              <Doorbell lamp="back/lamp" />
              <use template="bell" name="front" rings="back:Note(1)" />
              <use template="bell" name="back" rings="" who="cat"><Doorbell volume="3" /><in path="lamp" active="false" /></use>
            </object>
            """).Spawn<Doorbell>();
        Doorbell front = house.Object.Find("front")!.Get<Doorbell>()!, back = house.Object.Find("back")!.Get<Doorbell>()!;
        front.onRing.Invoke();

        Assert.Equal(["whole 1"], back.Notes);
        Assert.Equal(("postman {0}", "cat {0}", 3), (front.visitors[0].name, back.visitors[0].name, back.volume));
        // A path from outside can reach into a used template, and the layer set on the house has
        // come down two levels to the lamp.
        Assert.Same(back.lamp, house.lamp);
        Assert.Equal((true, false, Layer.UI), (front.lamp.IsActive, back.lamp.IsActive, back.lamp.Layer));
    }

    [Theory]
    [InlineData("""<Doorbel />""", "no component class Doorbel")]
    [InlineData("""<FileStream />""", "no component class FileStream")]
    [InlineData("""<Doorbell />""", "needs a value for lamp")]
    [InlineData("""<Doorbell lamp="." volum="1" />""", "has no field volum")]
    [InlineData("""<Doorbell lamp="." volume="loud" />""", "expected a whole number")]
    [InlineData("""<Doorbell lamp="." volume="12" />""", "too loud")]
    [InlineData("""<Doorbell lamp="cellar" />""", "no object \"cellar\"")]
    [InlineData("""<Doorbell lamp="." onRing="Explode" />""", "no public operation Explode")]
    [InlineData("""<SpriteRenderer sprite="../../secret" />""", "there is no sprite")]
    [InlineData("""<use template="self" />""", "uses itself")]
    [InlineData("""<object rect="middle 0 0 1 1" />""", "one of center")]
    [InlineData("""<object colour="red" />""", "has no attribute colour")]
    public void A_fault_is_reported_with_file_and_line(string element, string expected)
    {
        content.Add("self.template", $"""<object _at="self.xml:1">{element.Replace(" />", """ _at="self.xml:7" />""")}</object>""");

        var problem = Assert.Single(Template.CheckAll());
        Assert.Equal(("self.xml", 7), (problem.File, problem.Line));
        Assert.Contains(expected, problem.Message);
    }

    /// <summary>
    /// The parent spans x -300 to 300 and y -200 to 200. For top, the centre lies at 10, 200 - 70 =
    /// 130, so the lower left corner is -90, 80. For fill, the numbers are margins left, bottom,
    /// right and top: the width is 600 - 10 - 30 = 560. A row gives centre height, thickness and
    /// side margin; a column does the same sideways.
    /// </summary>
    [Theory]
    [InlineData("top 10 -70 200 100", -90, 80, 200, 100)]
    [InlineData("fill 10 20 30 40", -290, -180, 560, 340)]
    [InlineData("bottom-row 50 100 20", -280, -200, 560, 100)]
    [InlineData("right-column -50 100", 200, -200, 100, 400)]
    public void A_rect_stands_where_its_shorthand_says(string rect, float x, float y, float width, float height)
    {
        var copy = Template.Parse($"""<object rect="center 0 0 600 400"><object name="part" rect="{rect}" /></object>""").Spawn();
        Assert.Equal(new Rect(x, y, width, height), copy.Find("part")!.Rect!.WorldArea);
    }

    /// <summary>
    /// The sprite entry is well formed but its picture is not, so the sprite stays null while
    /// sortingOrder, set on the same element, still arrives.
    /// </summary>
    [Fact]
    public void At_run_time_a_damaged_picture_is_logged_with_its_key_and_the_rest_works()
    {
        host.ExpectsErrors = true;
        content.Add("sofa.png", "no picture").Add("sofa.sprite", Sprite.Write("sofa", new(0, 0, 1, 1), 1, default, default, []));

        var renderer = Template.Parse("""<object><SpriteRenderer sprite="sofa" sortingOrder="4" /></object>""").Spawn<SpriteRenderer>();

        Assert.Equal((null, 4), (renderer.sprite, renderer.sortingOrder));
        Assert.Contains("\"sofa\"", Assert.Single(Log.TakeErrors()));
    }

    public sealed class Visitor
    {
        public string name = "";
        public SceneObject? waitsAt;
    }

    public sealed class Chime : Doorbell
    {
        public int tones;
    }

    public class Doorbell : Component, IChecked
    {
        /// <summary>
        /// Not nullable, and a template that leaves it out is reported; waitsAt on Visitor is
        /// nullable and may be missing.
        /// </summary>
        public SceneObject lamp;
        public int volume;
        public List<Visitor> visitors = [];
        public Signal onRing = new();

        public List<string> Notes { get; } = [];

        public void Note(string text) => Notes.Add($"text {text}");
        public void Note(SceneObject obj) => Notes.Add($"object {obj.Name}");
        public void Note(float number) => Notes.Add($"decimal {number}");
        public void Note(int number) => Notes.Add($"whole {number}");

        /// <summary>
        /// Runs as part of the template check, which is how a volume of 12 becomes a problem with a
        /// line; 11 still passes.
        /// </summary>
        public IEnumerable<string> Check() => volume > 11 ? ["too loud"] : [];
    }
}
