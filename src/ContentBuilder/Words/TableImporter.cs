/*
 * Reads a text, turns its line endings into \n, checks it by its extension and writes it as a text
 * asset. CSV must have equally long rows and JSON must parse; other texts are only checked for
 * their encoding. The checks only report, so the text is written in any case.
 */
using System.Text.Json;

namespace Nookery.ContentBuilder;

/// <summary>Passes tables, JSON and plain texts on as text assets, once it has seen that they can be read.</summary>
public sealed class TableImporter : Importer
{
    public override string[] Extensions => [".csv", ".json", ".txt"];

    public override bool TakesLeftovers => true;

    public override void Import(ImportJob job)
    {
        var text = job.ReadText().ReplaceLineEndings("\n");
        if (text.IndexOf('\uFFFD') is >= 0 and var damaged)
            job.Report(text.AsSpan(0, damaged).Count('\n') + 1, "expected UTF-8 text");

        if (job.Path.EndsWith(".csv"))
            CheckColumns(job, text);
        else if (job.Path.EndsWith(".json"))
            CheckJson(job, text);

        job.Write(job.Key, "text", text);
    }

    /// <summary>
    /// Walks the text once, one character at a time, and judges a row at each line break outside
    /// quotes. The break added at the end closes a last row that has none; otherwise it only makes
    /// a blank row, which is skipped.
    /// </summary>
    static void CheckColumns(ImportJob job, string text)
    {
        int? expected = null;
        var cells = 1;
        var line = 1;
        var rowLine = 1;
        var isQuoted = false;
        var isBlank = true;

        // A doubled quote inside a quoted cell closes and reopens it, which leaves the count right.
        foreach (var character in text + "\n")
        {
            isQuoted ^= character == '"';
            isBlank &= char.IsWhiteSpace(character);
            // Cells are commas plus one: a,"b,c" has two, as its second comma is quoted.
            cells += character == ',' && !isQuoted ? 1 : 0;
            line += character == '\n' ? 1 : 0;
            if (character != '\n' || isQuoted)
                continue;

            // The first row that is not blank sets the width, because the assignment is not
            // reached for blank ones.
            if (!isBlank && cells != (expected ??= cells))
                job.Report(rowLine, $"the row has {cells} columns: expected {expected}, as in the first row");

            (cells, rowLine, isBlank) = (1, line, true);
        }

        if (isQuoted)
            job.Report(rowLine, "a quote is never closed");
    }

    static void CheckJson(ImportJob job, string text)
    {
        try
        {
            JsonDocument.Parse(text, new JsonDocumentOptions { AllowDuplicateProperties = false }).Dispose();
        }
        catch (JsonException fault)
        {
            job.Report((int)(fault.LineNumber ?? 0) + 1, $"malformed JSON: {fault.Message.Split(" LineNumber")[0]}");
        }
    }
}
