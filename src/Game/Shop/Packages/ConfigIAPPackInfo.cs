using System.Text.Json;

namespace Nookery.Game;

/// <summary>The packages that configuration puts in place of built-in ones, each still to be read by itself.</summary>
sealed class ConfigIAPPackInfo
{
    public List<JsonElement> listPackConfig = [];
}
