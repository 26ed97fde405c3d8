namespace Nookery.Game;

/// <summary>One item of a selector, read as a campaign: "c7", "c7_summer", "c7_any", or "c7_summer_ir" for one media source.</summary>
public sealed record CampaignItem(string Prefix, string? Source)
{
    const string AnyCampaign = "cany";

    public static IEnumerable<CampaignItem> Of(string selector) =>
        selector.ToLowerInvariant().Split(',', StringSplitOptions.RemoveEmptyEntries).Select(item => item.Split('_')).Select(parts =>
            new CampaignItem(parts is [_, not "any" and var second, ..] ? $"{parts[0]}_{second}" : parts[0], parts.ElementAtOrDefault(2)));

    /// <summary>The campaign's name begins with the prefix and then <paramref name="boundary"/>. The source is not looked at.</summary>
    public bool Covers(string campaign, string boundary = "_") =>
        Prefix == AnyCampaign || campaign.StartsWith(Prefix + boundary, StringComparison.OrdinalIgnoreCase);
}
