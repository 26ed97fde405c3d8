using System.Security.Cryptography;
using System.Text;

namespace Nookery.ContentBuilder;

/// <summary>Short texts that change whenever what they were taken of changes.</summary>
static class Fingerprint
{
    public const string Missing = "missing";

    public static string Of(IEnumerable<string> texts) => Of(Encoding.UTF8.GetBytes(string.Join('\n', texts)));

    public static string Of(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data), 0, 12);
}
