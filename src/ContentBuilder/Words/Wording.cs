/*
 * Parses a language file into entries, joining the lines that continue one, and yields them
 * lazily, so malformed entries are reported only as the caller enumerates. The number of texts is
 * not checked here.
 */
using System.Text.RegularExpressions;

namespace Nookery.ContentBuilder;

/// <summary>A key of a language file with its texts; a universal one reads the same in every language.</summary>
sealed record Wording(string File, int Line, string Key, string[] Texts, bool IsUniversal)
{
    /// <summary>
    /// The key starts in the first column and holds no blank, "=" or "|". The second group takes
    /// "==" whole where it can, which marks a universal entry.
    /// </summary>
    static readonly Regex Entry = new(@"^([^\s=|]+)\s*(==?)(.*)$");

    public static IEnumerable<Wording> ReadAll(ImportJob job, string file)
    {
        var lines = job.ReadText(file).ReplaceLineEndings("\n").Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            if (string.IsNullOrWhiteSpace(lines[i]) || lines[i].StartsWith('#'))
                continue;

            var line = i + 1;
            var whole = lines[i];
            // Moves the outer index on, so continuing lines are not read again as entries; the
            // line number was taken before, and names the entry's first line.
            while (i + 1 < lines.Length && lines[i + 1].TrimStart().StartsWith('|'))
                whole += lines[++i];

            if (Entry.Match(whole) is not { Success: true, Groups: var parts })
            {
                job.Report(new Problem(file, line, "expected \"key = English | ...\" or \"key == one text for all languages\""));
                continue;
            }

            var isUniversal = parts[2].Value == "==";
            // A universal text is not split, so it may contain "|" itself.
            var texts = isUniversal ? Enumerable.Repeat(parts[3].Value, Languages.Codes.Count) : parts[3].Value.Split('|');
            yield return new Wording(file, line, parts[1].Value, [.. texts.Select(Unescape)], isUniversal);
        }
    }

    public Problem Problem(string fault) => new(File, Line, $"\"{Key}\" {fault}");

    /// <summary>
    /// Trimmed before the escapes are replaced, so a line break written as \n at either end
    /// survives.
    /// </summary>
    static string Unescape(string text) => text.Trim().Replace(@"\n", "\n").Replace(@"\b", "\u200B").Normalize();
}
