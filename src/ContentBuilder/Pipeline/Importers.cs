using System.Xml;

namespace Nookery.ContentBuilder;

/// <summary>Finds the importers, and for each source the one that takes it.</summary>
static class Importers
{
    public static IReadOnlyList<Importer> All { get; } = Instances.Of<Importer>(typeof(Importer).Assembly);

    /// <summary>Importers of leftovers come last, and a file that nobody takes is refused once it is clear that nobody reads it.</summary>
    public static Importer For(IEnumerable<Importer> importers, SourceFolder sources, string path)
    {
        var root = path.EndsWith(".xml", StringComparison.Ordinal) ? RootOf(sources.PathOf(path)) : null;
        return importers.OrderBy(importer => importer.TakesLeftovers).FirstOrDefault(importer => importer.Claims(path, root))
            ?? new Refusal(importers);
    }

    static string? RootOf(string file)
    {
        try
        {
            using var reader = XmlReader.Create(file);
            reader.MoveToContent();
            return reader.LocalName;
        }
        catch (XmlException)
        {
            return null;
        }
    }

    sealed class Refusal(IEnumerable<Importer> importers) : Importer
    {
        public override bool TakesLeftovers => true;

        public override void Import(ImportJob job)
        {
            string Known(Func<Importer, string[]> names) => string.Join(", ", importers.SelectMany(names).Order());

            if (!job.Path.EndsWith(".xml", StringComparison.Ordinal))
                throw job.Stop(1, $"nothing reads this file: expected one ending in {Known(importer => importer.Extensions)} or .xml");

            var root = job.ReadXml();
            root.Refuse($"unknown root <{root.Name}>: expected one of {Known(importer => importer.Roots)}, or a record's class");
        }
    }
}
