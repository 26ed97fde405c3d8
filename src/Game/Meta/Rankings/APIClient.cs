/*
 * Posts the player's entry and fetches the boards as JSON, with a brake on each address.
 * UpdatePlayerData goes through Post and the three board methods through GetList and GetRequest;
 * both ways ask ValidToConnect and then run Send, which answers by callback. Within the minute a
 * post is refused, while a board is answered from the copy of its last good reply. The times are
 * held in memory under the address's hash, and the copies are saved under the same hash.
 */
namespace Nookery.Game;

/// <summary>Talks to the ranking service: at most once a minute to each address, and keeps the last good list for meanwhile.</summary>
public sealed class APIClient : Singleton<APIClient>
{
    const float TimeInterval = 60;
    const float TimeOut = 15;

    /// <summary>
    /// Maps an address's hash to the Time.Real of its last permitted attempt, whether or not that
    /// succeeded.
    /// </summary>
    readonly Dictionary<string, double> listAPITimeRelay = [];

    // Who waits for the list that is on its way from an address.
    readonly Dictionary<string, Action<bool, string>> waitingForList = [];

    /// <summary>Without an address nothing is ever sent.</summary>
    public static bool HasServer => url is not null;

    /// <summary>
    /// Ends in exactly one slash however the setting is written, so paths are appended without a
    /// leading one.
    /// </summary>
    static string? url => BuildSettings.Get(Setting.RankingAddress) is { } address ? address.TrimEnd('/') + "/" : null;

    /// <summary>The device's country where that is known and has a short code.</summary>
    public static string CountryOr(string fallback) => GameHelper.Instance.countryCode is { Length: 1 or 2 } code ? code : fallback;

    /// <summary>
    /// On a test device this zeroes the points in the caller's own object before posting it.
    /// Without a server the callback gets false at once.
    /// </summary>
    public void UpdatePlayerData(UserRankData userRank, Action<bool> cb)
    {
        if (SDKManager.Instance.isDeviceTest())
            userRank.point = userRank.weeklyPoint = 0;

        if (HasServer)
            Post(url + "api/v1/users", Json.Write(userRank), (succeeded, _) => cb(succeeded));
        else
            cb(false);
    }

    public void GetListGlobal(string userID, Action<List<UserRankData>?, int> callback) => GetList("global", userID, callback);

    public void GetListWeekly(string userID, Action<List<UserRankData>?, int> callback) => GetList("weekly", userID, callback);

    /// <summary>
    /// The code becomes a part of the path, and EscapeDataString leaves dots as they are, so they
    /// are replaced by hand: ".." becomes "%2E%2E".
    /// </summary>
    public void GetListCountry(string userID, Action<List<UserRankData>?, int> callback) =>
        GetList("country/" + Uri.EscapeDataString(CountryOr("XX")).Replace(".", "%2E"), userID, callback);

    public void Post(string url, string jsonBody, Action<bool, string> callback)
    {
        // Asked before ValidToConnect, so that a try without a network does not use up the
        // address's minute.
        if (Device.Current.Reachability == Reachability.None)
        {
            callback(false, "Error");
        }
        else if (!ValidToConnect(url))
        {
            callback(false, "error");
        }
        else
        {
            DebugSystem.Log($"Sending POST request to {url} with body: {jsonBody}");
            Run(Send(new(url, jsonBody), callback));
        }
    }

    /// <summary>
    /// Who asks while the reply is on its way gets that one. A reply that <paramref name="isGood"/> refuses is a failure, and does not
    /// replace the kept one.
    /// </summary>
    public void GetRequest(string url, float timeOut, Action<bool, string> callback, Predicate<string>? isGood = null)
    {
        // Must come before ValidToConnect, which would refuse an address whose request has just
        // left. The latecomer's callback joins the first one's; its own timeOut and isGood are not
        // used.
        if (waitingForList.ContainsKey(url))
        {
            waitingForList[url] += callback;
            return;
        }

        if (!ValidToConnect(url))
        {
            var cached = GetCache(url);
            callback(cached != "", cached != "" ? cached : "error");
            return;
        }

        // Entered before Send starts, so that the reply finds its callers however soon it comes.
        waitingForList[url] = callback;
        Run(Send(new(url, TimeoutSeconds: timeOut), (succeeded, text) =>
        {
            // Without isGood the comparison is null != false, which is true, so the reply counts
            // as good.
            succeeded = succeeded && isGood?.Invoke(text) != false;
            if (succeeded)
                SaveCache(url, text);
            // Removed before answering, so that a callback which asks again is not added to a
            // request that is already over.
            waitingForList.Remove(url, out var answer);
            answer?.Invoke(succeeded, text);
        }));
    }

    /// <summary>Lets every board be fetched anew at once.</summary>
    public void ForgetLists() => listAPITimeRelay.Clear();

    static RootRankOnject? ReadList(string text) => Json.ReadOrWarn<RootRankOnject>(text, "The ranking service's reply");

    static void SaveCache(string url, string text) =>
        SaveSystem.TryDisk("ranking cache", () => SaveSystem.SaveFile(Helper.HashUrl(url), text));

    static string GetCache(string url)
    {
        // Empty text stands for no copy, and GetRequest reports it as a failure.
        var text = "";
        SaveSystem.TryDisk("ranking cache", () => text = SaveSystem.LoadFile(Helper.HashUrl(url)));
        return text;
    }

    void GetList(string board, string userID, Action<List<UserRankData>?, int> callback)
    {
        if (HasServer)
        {
            // Board and player are both in the address, so the minute and the kept copy apply to
            // each pair separately.
            var address = $"{url}api/v1/leaderboard/{board}?rankBy=point&userId={Uri.EscapeDataString(userID)}";
            GetRequest(address, TimeOut, Answer, isGood: text => ReadList(text) is not null);
        }
        else
        {
            Answer(false, "");
        }

        void Answer(bool succeeded, string text)
        {
            // Kept copies pass through here too. Null rows are dropped; a failed or unreadable
            // reply gives null and -1.
            if (succeeded && ReadList(text) is { data: { } rows, rankUser: { } standing })
                callback([.. rows.OfType<UserRankData>()], standing.rank);
            else
                callback(null, -1);
        }
    }

    /// <summary>
    /// Not a mere question: a yes also starts a new minute. After a yes at 100, asking at 150 is
    /// refused and leaves the time alone, so 160 is allowed.
    /// </summary>
    bool ValidToConnect(string url)
    {
        var hash = Helper.HashUrl(url);
        if (listAPITimeRelay.TryGetValue(hash, out var last) && Time.Real - last < TimeInterval)
            return false;

        listAPITimeRelay[hash] = Time.Real;
        return true;
    }

    IEnumerator<Wait> Send(WebCall call, Action<bool, string> callback)
    {
        var request = Web.Send(call);
        yield return Wait.For(request);

        var answer = request.Result;
        if (answer.Error is not { } error)
        {
            DebugSystem.Log($"{call.Method} Success: {answer.Text}");
            callback(true, answer.Text);
            yield break;
        }

        // Just statuses from 500 up raise the alert; a 404 is only logged. The caller hears of the
        // failure after the alert has finished.
        if (answer.Status >= 500)
        {
            var body = call.Body is null ? "" : $"Body: {call.Body}\n";
            var message = $"[{call.Method} Error]\nURL: {call.Address}\nError: {error}\nResponseCode: {answer.Status}\n{body}";
            yield return Wait.For(Run(RankingAlert.SendGoogleChatAlert("Web Request Ranking Failed", message)));
        }

        Log.Error($"{call.Method} Error: {error}");
        callback(false, error);
    }

    /// <summary>The reply to the request for a board.</summary>
    public sealed class RootRankOnject : IPlausible
    {
        public List<UserRankData?>? data;
        public Standing? rankUser;

        /// <summary>
        /// An empty list of rows is accepted; a missing list or a missing rankUser is not.
        /// </summary>
        public bool IsPossible() => data is not null && rankUser is not null;
    }

    /// <summary>Where the service sees the player who asked.</summary>
    public sealed class Standing
    {
        public int rank;
    }
}
