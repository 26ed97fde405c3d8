namespace Nookery.Game;

/// <summary>Tells the makers' chat that the ranking service is failing. The chat's address holds its key, so it is never logged.</summary>
public static class RankingAlert
{
    public static IEnumerator<Wait> SendGoogleChatAlert(string title, string message)
    {
        if (BuildSettings.Get(Setting.RankingAlertAddress) is not { } address)
        {
            Log.Warning("[GoogleChat] Webhook URL is empty.");
            yield break;
        }

        var payload = Json.Write(new Dictionary<string, string> { ["text"] = Describe(title, message) });
        var request = Web.Send(new(address, payload));
        yield return Wait.For(request);

        if (request.Result is not { Error: { } error } answer)
        {
            Log.Info("[GoogleChat] Alert sent successfully.");
            yield break;
        }

        var report = $"Error: {error}\nResponseCode: {answer.Status}\nResponseBody: {answer.ErrorBody}\nPayload: {payload}";
        Log.Error("[GoogleChat] Failed to send alert.\n" + Without(address, report));
    }

    static string Describe(string title, string message) => FormattableString.Invariant($"""
        [Alert] {title} ({(DebugSystem.EnableCheat == 1 ? "CHEAT MODE" : "NORMAL MODE")})

        {message}
        [Information]
        App Name: Nookery
        App Version: {AppConfig.verName}
        Country: {GameHelper.Instance.countryCode}
        Platform: {AppConfig.platformName}
        Device Info: {Device.Current.Model}, {Device.Current.SystemName}
        Time: {Time.UtcNow:yyyy-MM-dd HH:mm:ss} UTC
        """).ReplaceLineEndings("\n");

    // A complaint may quote any part of what was asked: the host, the path or a value of the query.
    static string Without(string address, string text) => address.Split('?', '&').Select(part => part[(part.IndexOf('=') + 1)..])
        .Concat(Uri.TryCreate(address, UriKind.Absolute, out var uri) ? [uri.Host, uri.AbsolutePath] : [])
        .Where(secret => secret.Length > 1).Aggregate(text, (rest, secret) => rest.Replace(secret, "…"));
}
