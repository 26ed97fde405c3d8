/*
 * Checks the importers for wordings and for tables. The language tests spread keys over a.lang and
 * b.lang and run the job of a.lang, which reads both. Table tests look at which line is faulty and
 * whether the text is passed on.
 */
using System.Text.Json;

namespace Nookery.ContentBuilder.Tests;

public sealed class WordsTests : IDisposable
{
    /// <summary>
    /// The order of the texts decides their language: the sixth is ru, the eighth es.
    /// </summary>
    const string Play = "play = Play | Chơi | Main | खेलें | Maglaro | Играть | เล่น | Jugar | Jogar | Oyna";

    readonly ScratchContent content = new();

    public void Dispose() => content.Dispose();

    [Fact]
    public void All_language_files_end_in_one_table_for_each_language()
    {
        // A double equals sign gives one text to all languages, in which "|" is an ordinary
        // character and a written \n becomes a line break. The other file continues its entry on
        // an indented line.
        content.Write("languages/b.lang", "# signs\n\ntimes == x{0}\\n|");
        var job = Import(new LanguageImporter(), "languages/a.lang", Play.Replace(" | Играть", "\r\n    | Играть"));

        Assert.Empty(job.Problems);
        Assert.Equal(10, job.Entries.Count);
        Assert.Equal(new Dictionary<string, string> { ["play"] = "Играть", ["times"] = "x{0}\n|" },
            JsonSerializer.Deserialize<Dictionary<string, string>>(job.Entries["Langs/ru.text"]));
        // The job of a.lang has already written the tables for both files, so this one adds
        // nothing.
        Assert.Empty(content.Job("languages/b.lang").Run(new LanguageImporter()).Entries);
    }

    /// <summary>
    /// Each case swaps one part of the Play line for a faulty one. In the last, the key "sign"
    /// clashes with the one in a.lang.
    /// </summary>
    [Theory]
    [InlineData(" | Oyna", "", "has 9 texts")]
    [InlineData("Jugar", "", "no text in es")]
    [InlineData("Jogar", "Jogar {0}", "placeholders [{0}] in pt")]
    [InlineData("Main", "Main {name}", "stray brace in id")]
    [InlineData("Oyna", "<color=#FFF>Oyna", "unpaired colour tags in tr")]
    [InlineData("Maglaro | Играть", "Играть | Maglaro", "letters of ru in its fil text")]
    [InlineData("play =", "play", "expected \"key = English")]
    [InlineData("play =", "sign =", "already written at languages/a.lang:1")]
    public void A_faulty_wording_is_refused_at_its_line(string right, string wrong, string message)
    {
        content.Write("languages/b.lang", "# first\n" + Play.Replace(right, wrong));
        var problem = Assert.Single(Import(new LanguageImporter(), "languages/a.lang", "sign == !").Problems);

        Assert.Equal(("languages/b.lang", 2), (problem.File, problem.Line));
        Assert.Contains(message, problem.Message);
    }

    [Theory]
    [InlineData("t.csv", "a,b\r\n\"1,\n\"\"2\"\"\",3\r\n\r\n4,\r\n", 0)]
    [InlineData("t.csv", "a,b\n\"1\n\",2\n3", 4)]
    [InlineData("t.csv", "a,b\n1,\"2\n3,4", 2)]
    [InlineData("t.json", "{\n\"a\": 1,\n\"b\": }", 3)]
    [InlineData("t.txt", "any, \"thing", 0)]
    public void A_table_is_checked_and_passed_on(string file, string text, int faultyLine)
    {
        var job = Import(new TableImporter(), file, text);

        Assert.Equal(faultyLine, job.Problems.SingleOrDefault()?.Line ?? 0);
        Assert.Contains("t.text", job.Entries.Keys);
    }

    ImportJob Import(Importer importer, string file, string text) => content.Write(file, text).Job(file).Run(importer);
}
