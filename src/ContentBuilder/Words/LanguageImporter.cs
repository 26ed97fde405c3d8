/*
 * Reads every .lang file in one go, checks each entry and writes one JSON table of key to text for
 * each language. Import runs once per file, but only the run for the first listed file does the
 * work. Wording.ReadAll turns the lines into entries, Faults judges each one, and the texts are
 * then sliced by column, so the place of a text in its entry alone decides its language. Problems
 * are reported as they are found and do not keep the tables from being written.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Nookery.ContentBuilder;

/// <summary>Gathers the wordings of all files under languages/ into one table for each language.</summary>
public sealed class LanguageImporter : Importer
{
    const string Folder = "languages";
    const string Ending = ".lang";

    static readonly string Order = string.Join(" | ", Languages.Codes);
    /// <summary>
    /// One digit only, with an optional format: {0} and {1:N0} match, while {10} does not and
    /// counts as stray braces.
    /// </summary>
    static readonly Regex Placeholder = new(@"\{\d(:[^{}]+)?\}");
    static readonly JsonSerializerOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    // Ten texts in a row are easily shifted by one; letters of the wrong script give that away.
    static readonly (string Code, char First, char Last)[] Scripts =
        [("hi", '\u0900', '\u097F'), ("ru", '\u0400', '\u04FF'), ("th", '\u0E01', '\u0E3A')];

    public override string[] Extensions => [Ending];

    public override void Import(ImportJob job)
    {
        var files = job.List(Folder, Ending);
        if (!files.Contains(job.Path))
            throw job.Stop(1, $"expected a {Ending} file to lie in {Folder}/");

        // The tables need one bundle, so the first file's import reads them all.
        if (job.Path != files[0])
            return;

        var wordings = new Dictionary<string, Wording>();
        foreach (var wording in files.SelectMany(file => Wording.ReadAll(job, file)))
        {
            // Faults is lazy, so only the first fault of an entry is reported and the checks after
            // it never run. A wrong number of texts thus hides the faults that would follow from
            // it.
            if (Faults(wording).FirstOrDefault() is { } fault)
                job.Report(wording.Problem(fault));

            // The first entry of a key keeps its place in the tables; the later one is reported,
            // with the place of the first.
            if (!wordings.TryAdd(wording.Key, wording))
                job.Report(wording.Problem($"is already written at {wordings[wording.Key].File}:{wordings[wording.Key].Line}"));
        }

        foreach (var (column, code) in Languages.Codes.Index())
        {
            // An entry with too few texts gets empty ones in the missing columns, so every table
            // has the same keys.
            var table = wordings.ToDictionary(entry => entry.Key, entry => entry.Value.Texts.ElementAtOrDefault(column) ?? "");
            job.Write(Languages.KeyOf(code), "text", JsonSerializer.Serialize(table, Compact));
        }
    }

    static IEnumerable<string> Faults(Wording wording)
    {
        if (wording.Texts.Length != Languages.Codes.Count)
            yield return $"has {wording.Texts.Length} texts: expected {Languages.Codes.Count} ({Order})";

        var expected = PlaceholdersOf(wording.Texts[0]);
        foreach (var (code, text) in Languages.Codes.Zip(wording.Texts))
        {
            if (text.Length == 0)
                yield return $"has no text in {code}";

            if (Placeholder.Replace(text, "").ContainsAny('{', '}'))
                yield return $"has a stray brace in {code}: expected placeholders like {{0}}";

            // The first text sets the standard for the others, and is compared with itself
            // harmlessly.
            if (PlaceholdersOf(text) != expected)
                yield return $"has the placeholders [{PlaceholdersOf(text)}] in {code}: expected [{expected}] as in English";

            if (text.AsSpan().Count("<color") != text.AsSpan().Count("</color>"))
                yield return $"has unpaired colour tags in {code}";

            foreach (var script in Scripts.Where(script => script.Code != code && !wording.IsUniversal))
            {
                if (text.AsSpan().ContainsAnyInRange(script.First, script.Last))
                    yield return $"has letters of {script.Code} in its {code} text: expected the order {Order}";
            }
        }
    }

    /// <summary>
    /// Sorted and without repeats, so a translation may reorder or repeat placeholders: "{1} of
    /// {0}, {1}" gives "{0} {1}". The format belongs to the comparison, so {0:N0} is not the same
    /// as {0}.
    /// </summary>
    static string PlaceholdersOf(string text) =>
        string.Join(' ', Placeholder.Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal));
}
