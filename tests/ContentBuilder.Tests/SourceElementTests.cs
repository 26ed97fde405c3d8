/*
 * Checks how source elements report wrong values, and attributes, text or children that no
 * importer asked for. TuneReader is a minimal importer whose reads alone define what a note may
 * hold. A last test keeps importers inside the content folder.
 */
namespace Nookery.ContentBuilder.Tests;

public sealed class SourceElementTests
{
    /// <summary>
    /// A null message stands for a note without problems, which also shows that "friday" is
    /// accepted in small letters. NaN needs a case of its own, as it is neither below 0 nor above
    /// 12.
    /// </summary>
    [Theory]
    [InlineData("<note pitch='3' day='friday'/>", null)]
    [InlineData("<note/>", "needs \"pitch\"")]
    [InlineData("<note pitch='13'/>", "a number from 0 to 12")]
    [InlineData("<note pitch='NaN'/>", "a number from 0 to 12")]
    [InlineData("<note pitch='3' day='7'/>", "one of Sunday")]
    [InlineData("<note pitch='3' dya='friday'/>", "no attribute \"dya\": expected one of pitch, day")]
    [InlineData("<note pitch='3'>loud</note>", "takes no text")]
    [InlineData("<rest/>", "<rest> does not belong in <tune>: expected one of note")]
    public void Wrong_and_unread_parts_are_problems(string child, string? message)
    {
        using var content = new ScratchContent().Write("a.xml", $"<tune>\n{child}</tune>");
        var problems = content.Job("a.xml").Run(new TuneReader()).Problems;

        Assert.Equal(message is null ? [] : [2], problems.Select(problem => problem.Line));
        Assert.All(problems, problem => Assert.Contains(message!, problem.Message));
    }

    [Fact]
    public void An_importer_cannot_read_outside_the_content()
    {
        // The file really exists, so the refusal is not about a missing one.
        using var content = new ScratchContent().Write("../outside.txt", "private");

        Assert.Throws<ProblemException>(() => content.Job("a.xml").ReadText("../outside.txt"));
    }

    sealed class TuneReader : Importer
    {
        public override void Import(ImportJob job)
        {
            foreach (var note in job.ReadXml().Children("note"))
            {
                // The values are thrown away, since asking for them is what makes the attributes
                // known. Pitch has no default and is required; day may be left out.
                note.Number("pitch", min: 0, max: 12);
                note.Choice<DayOfWeek>("day", DayOfWeek.Monday);
            }
        }
    }
}
