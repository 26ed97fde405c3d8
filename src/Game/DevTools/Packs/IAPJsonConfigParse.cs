using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>An aid for whoever writes "cf_iap_packinfo": it gives package records in the form that the configuration reads.</summary>
public sealed class IAPJsonConfigParse : Component
{
    public IAPPackageObjectSO[] packages = [];

    /// <summary>Also writes the text to the log. What has its default value is left out.</summary>
    public string Parse()
    {
        JsonSerializerOptions terse = new(Json.Options) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };
        var text = Json.Write(new ConfigIAPPackInfo
        {
            listPackConfig = [.. packages.Select(record => JsonSerializer.SerializeToElement(record.packageInfo, terse))],
        });
        Log.Info(text);
        return text;
    }
}
