using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Nookery.Game;

/// <summary>How a request to the cloud is written: in camel case, without members that have no value, and never with an API key.</summary>
public sealed class IgnoreApiKeyContractResolver : DefaultJsonTypeInfoResolver
{
    static readonly JsonSerializerOptions options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new IgnoreApiKeyContractResolver(),
    };

    public static string Write(object request) => JsonSerializer.Serialize(request, options);

    public override JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        var contract = base.GetTypeInfo(type, options);
        foreach (var member in contract.Properties.Where(member => member.Name.Equals("apiKey", StringComparison.OrdinalIgnoreCase)))
            member.ShouldSerialize = static (_, _) => false;

        return contract;
    }
}
