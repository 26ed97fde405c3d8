/*
 * Tests bidding for the Meta network: how an auction's answer is parsed, which floor a country
 * gets, and how an auction runs from request to impression notice. The auction tests put Server,
 * an in-memory web, in place before the networks start; it records each call and answers with Bid
 * or with an error. Auction starts one auction and hands back the list that its load callback
 * fills, and the test then advances the host before it compares.
 */
using static Nookery.Game.Tests.NetworkRun;

namespace Nookery.Game.Tests;

public sealed class BiddingTests
{
    const string Bid = """{"success":true,"data":{"auction_id":"a1","bid_payload":"payload","ad_price":"40"}}""";

    /// <summary>
    /// Covers a no-fill flag, a refusal, wrong types for success, bid_payload and data, and text
    /// that breaks off. Each must come back as noFill and not as an exception.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true,"data":{"no_fill":1}}""")]
    [InlineData("""{"success":false,"data":{}}""")]
    [InlineData("""{"success":"yes","data":{}}""")]
    [InlineData("""{"success":true,"data":{"bid_payload":7}}""")]
    [InlineData("""{"success":true,"data":[]}""")]
    [InlineData("[1")]
    public void Anything_but_a_proper_bid_is_no_bid(string answer) => Assert.True(AuctionResult.getAuction(answer).noFill);

    [Theory]
    [InlineData("US", 29.91f)]
    [InlineData("ru", 0)]
    [InlineData("", 0.8f)]
    public void The_floor_follows_the_players_country(string country, float floor)
    {
        using var run = new NetworkRun(() => Device.Current.Country = country);

        Assert.Equal(floor, Mediator.FbntFullECPMdefault);
    }

    [Fact]
    public void Without_an_address_an_auction_fails_at_once_and_nothing_is_sent()
    {
        var server = new Server();
        using var run = new NetworkRun(() => Web.Client = server);

        // No bidding address is set here. The list is compared before the host runs, so the
        // failure has to be reported within the call itself.
        Assert.Equal([AD_State.AD_LOAD_FAIL], Auction());
        AdsFbBidManager.Instance.notifyAd("a1", "impression", "");
        // Eleven seconds leave room for a delayed or repeated notice, which would show up in
        // Calls.
        run.Host.Run(11);

        Assert.Empty(server.Calls);
    }

    [Fact]
    public void A_won_bid_is_loaded_and_its_impression_is_told_until_the_server_takes_it()
    {
        var server = new Server();
        using var run = new NetworkRun(() => Web.Client = server);
        BuildSettings.Set(Setting.BiddingAddress, "https://bids.example/");

        var heard = Auction();
        run.Host.Run(0.5f);
        // The server fails only once the bid is won and loaded. The first display-notify is
        // recorded but gets an error, and the sixteen seconds after the server's return let the
        // second one through.
        server.IsDown = true;
        run.Show(AdNetwork.Meta, AdFormat.NativeFull);
        server.IsDown = false;
        run.Host.Run(16);

        Assert.Equal([AD_State.AD_LOAD_OK], heard);
        Assert.EndsWith(";;;payload", Asked(AdNetwork.Meta).Single());
        Assert.Equal(["get-bid", "display-notify", "display-notify"],
            server.Calls.Select(call => call.Address.Replace("https://bids.example/api/v1/bidding/", "")));
        Assert.Contains("\"ad_format\":\"native\"", server.Calls[0].Body);
        Assert.Equal("""{"auction_id":"a1","event_name":"impression","error":""}""", server.Calls[^1].Body);
    }

    static List<AD_State> Auction()
    {
        List<AD_State> heard = [];
        var adapter = (AdsAFbMy)Adapter(AdNetwork.Meta);
        var placement = adapter.getPlNtFull("default", false)!;
        placement.cbLoad = heard.Add;
        adapter.doAuction(placement, placement.adECPM.list[0].adsId, 0);
        return heard;
    }

    sealed class Server : IWeb
    {
        public List<WebCall> Calls { get; } = [];
        public bool IsDown { get; set; }

        public Task<WebAnswer> Send(WebCall call)
        {
            // Recorded before the answer is chosen, so failed calls count too.
            Calls.Add(call);
            return Task.FromResult(IsDown ? new WebAnswer(Error: "Down.") : new(Bid));
        }
    }
}
