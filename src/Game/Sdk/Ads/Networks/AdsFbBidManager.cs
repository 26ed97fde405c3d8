using System.Text.Json;

namespace Nookery.Game;

/// <summary>
/// The client of the audience network's bidding server: it asks for auctions and says what became of their ads. Without an address
/// it sends nothing. Its requests hold the advertising id and the bidder token, so none is logged.
/// </summary>
public sealed class AdsFbBidManager : Singleton<AdsFbBidManager>
{
    const float TimeoutSeconds = 10;
    const float CheckSeconds = 5;

    readonly Dictionary<string, string> unitOfPlacement = [];
    readonly HashSet<string> bidding = [];
    readonly Queue<ObjectQueueNotify> listQueue = [];

    static string? Address => BuildSettings.Get(Setting.BiddingAddress)?.TrimEnd('/');

    /// <summary>
    /// Returns 1 for a started request, which ends with 1 and the answer or 0 and the error. Returns 0 while the placement's last
    /// one is under way (the callback gets -1), and -2 without a server.
    /// </summary>
    public int bidingAd(string placement, string adunitId, int isTest, Action<int, string> callback)
    {
        unitOfPlacement.TryAdd(placement, adunitId);
        if (bidding.Contains(placement))
        {
            FIRhelper.logAdEvent("fb_bid_auc_ing_ed");
            callback(-1, "is biding");
            return 0;
        }

        if (Address is null || !AdPlugins.IsConnected)
        {
            FIRhelper.logAdEvent("fb_bid_auc_notcon");
            callback(-2, "not connection");
            return -2;
        }

        bidding.Add(placement);
        Auction(placement, isTest, callback).Forget();
        return 1;
    }

    public void notifyAd(string auctionId, string eventName, string msg)
    {
        if (Address is not null)
            Notify(new(auctionId, eventName, msg)).Forget();
    }

    /// <summary>Sends the oldest of the notices that could not be sent.</summary>
    public void checkQueue()
    {
        if (listQueue.TryDequeue(out var notice))
            notifyAd(notice.auction_id, notice.event_name, notice.error);
    }

    static Task<WebAnswer> Post(string path, object body) =>
        Web.Send(new($"{Address}/api/v1/bidding/{path}", JsonSerializer.Serialize(body), TimeoutSeconds: TimeoutSeconds));

    async Task Auction(string placement, int isTest, Action<int, string> callback)
    {
        var (device, unit) = (GameHelper.Instance, unitOfPlacement[placement]);
        var answer = await Post("get-bid", new
        {
            app_bundle = AppConfig.appid,
            app_version = AppConfig.verName,
            device_ifa = device.AdsIdentify,
            device_dnt = 0,
            device_lmt = device.isLAT ? 1 : 0,
            buyeruid = device.getBidderToken(),
            placement_id = unit.Split('#') is [_, { Length: > 5 } inner, ..] ? inner : unit,
            ad_format = "native",
            coppa = 0,
            region_code = device.countryCode.ToUpperInvariant(),
            test = isTest,
            platform = "android",
        });

        FIRhelper.logAdEvent(answer.Error is null ? "fb_bid_auc_suc" : "fb_bid_auc_err");
        bidding.Remove(placement);
        callback(answer.Error is null ? 1 : 0, answer.Error ?? answer.Text);
    }

    async Task Notify(ObjectQueueNotify notice)
    {
        var outcome = !AdPlugins.IsConnected ? "notcon" : (await Post("display-notify", notice)).Error is null ? "suc" : "err";
        if (outcome != "suc")
            listQueue.Enqueue(notice);

        FIRhelper.logAdEvent($"fb_bid_noti_{notice.event_name}_{outcome}");
        AdsProcessCB.Instance().Enqueue(checkQueue, CheckSeconds);
    }

    sealed record ObjectQueueNotify(string auction_id, string event_name, string error);
}
