using System.Text;

namespace Nookery.Game;

/// <summary>Gives a request the body of a form.</summary>
public static class WebForms
{
    const string FormType = "application/x-www-form-urlencoded";

    // The event log's server knows exactly this set, in small hexadecimal digits; the usual escaping differs in both.
    const string Reserved = " @&;:<>=?\"'/\\!#%+$,{}|^[]`";

    public static WebCall WithForm(this WebCall call, string text) => call with { Body = Escape(text), ContentType = FormType };

    /// <summary>Throws when a file cannot be read.</summary>
    public static WebCall WithForm(this WebCall call, Dictionary<string, string> fields, Dictionary<string, string> files)
    {
        if (files.Count == 0)
        {
            var pairs = fields.Select(field => $"{Escape(field.Key)}={Escape(field.Value)}");
            return call with { Body = string.Join('&', pairs), ContentType = FormType };
        }

        using var form = new MultipartFormDataContent();
        foreach (var (name, value) in fields)
            form.Add(new StringContent(value), name);
        foreach (var (name, path) in files)
            form.Add(new ByteArrayContent(File.ReadAllBytes(path)), name, Path.GetFileName(path));

        using var bytes = new MemoryStream();
        form.CopyTo(bytes, null, CancellationToken.None);
        return call with { Bytes = bytes.ToArray(), ContentType = $"{form.Headers.ContentType}" };
    }

    static string Escape(string text) => string.Concat(Encoding.UTF8.GetBytes(text)
        .Select(code => code is < 32 or > 126 || Reserved.Contains((char)code) ? $"%{code:x2}" : $"{(char)code}"));
}
