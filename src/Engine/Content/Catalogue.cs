/*
 * Describes bundles and turns their list into JSON and back, with the same options both ways.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace Nookery.Engine;

/// <summary>One zip file of entries: "name.bundle" beside the catalogue.</summary>
public sealed record BundleInfo(string Name, long Size, string Hash, string[] Labels, string[] Entries)
{
    public static string FileOf(string name) => name + ".bundle";

    /// <summary>
    /// Download compares this with the catalogue's Hash letter by letter, so both must be
    /// lower-case hex.
    /// </summary>
    public static string HashOf(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));
}

/// <summary>The list of all bundles, written by the content builder.</summary>
public sealed record Catalogue(BundleInfo[] Bundles)
{
    public const string FileName = "catalogue.json";

    /// <summary>
    /// A field that is missing, or null against its declaration, makes Read throw a JsonException.
    /// </summary>
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web)
    {
        WriteIndented = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public static Catalogue Read(byte[] json) => JsonSerializer.Deserialize<Catalogue>(json, format) ?? throw new JsonException("empty");

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, format);
}
