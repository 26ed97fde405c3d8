/*
 * Turns the bidding server's JSON into a result with three outcomes: failed, answered without an
 * ad, or a bid with its payload and price. Callers must check both flags, since noFill is true
 * unless a bid was read.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>The bidding server's answer.</summary>
public sealed record AuctionResult(bool status, bool noFill = true)
{
    public string auction_id { get; init; } = "";
    public string placement_id { get; init; } = "";
    public string ad_format { get; init; } = "";
    public string platform_name { get; init; } = "";
    public string biPayload { get; init; } = "";

    /// <summary>For a thousand impressions.</summary>
    public double price { get; init; }

    /// <summary>An answer that is malformed, or has a value of the wrong kind, counts as no bid.</summary>
    public static AuctionResult getAuction(string jsonData)
    {
        try
        {
            using var answer = JsonDocument.Parse(jsonData);
            // Read before the success flag, so an answer without "data" counts as failed even if
            // it claims success.
            var data = answer.RootElement.GetProperty("data");
            if (!answer.RootElement.GetProperty("success").GetBoolean())
                return new(status: false);
            // The presence of the key decides, whatever its value.
            if (data.TryGetProperty("no_fill", out _))
                return new(status: true);

            return new(status: true, noFill: false)
            {
                auction_id = Text("auction_id"),
                placement_id = Text("placement_id"),
                ad_format = Text("ad_format"),
                platform_name = Text("platform_name"),
                biPayload = Text("bid_payload"),
                price = double.TryParse(Text("ad_price"), out var price) && double.IsFinite(price) ? price : 0,
            };

            // A missing key or a JSON null gives an empty text, but a number throws and voids the
            // whole answer. The price must therefore come as a string; one that cannot be parsed
            // becomes 0.
            string Text(string key) => data.TryGetProperty(key, out var value) ? value.GetString() ?? "" : "";
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            return new(status: false);
        }
    }
}
