namespace Nookery.ContentBuilder;

/// <summary>Cuts the text of an element into bars, which end at a "|" or with their line.</summary>
static class Bars
{
    public static IEnumerable<Bar> Of(SourceElement element) =>
        from line in element.Body.Split('\n').Index()
        from text in line.Item.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        select new Bar(element, line.Index, text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
}

/// <summary>The words of one bar, and where they stand in their element.</summary>
sealed record Bar(SourceElement Element, int LinesDown, string[] Words)
{
    public void Report(string message) => Element.Report(message, LinesDown);
}
