/*
 * Sends requests through ApiManager and GiftCodeAPI without a network. SdkRun records what would
 * be sent in Calls, and a test answers a request by its place in that list, so a request that is
 * never sent shifts the numbers. The callbacks gather results in lists, which also shows how many
 * were called and in what order.
 */
using System.Text;

namespace Nookery.Game.Tests;

public sealed class ApiManagerTests : IDisposable
{
    /// <summary>
    /// The capital B matters: the cache test asks for the same address in lower case.
    /// </summary>
    const string Address = "https://api.example/a/B";

    readonly SdkRun sdk = new();
    readonly List<(bool, string)> heard = [];

    public void Dispose() => sdk.Dispose();

    [Theory]
    [InlineData("Tue, 05 Mar 2024 08:00:00 GMT", 1709625600000)]
    [InlineData("Tue, 05 Mar 2024 08:00:00 UTC", -1)]
    [InlineData(null, -1)]
    public void The_online_time_is_Unix_time_in_any_zone(string? header, long expected)
    {
        // Seven hours east, so a header read as local time would be off by 25,200,000
        // milliseconds.
        Time.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(7), null, null);
        List<(bool, long)> answers = [];
        // No address is set yet, so this fails without sending anything, and request 0 below is
        // the second call's.
        ApiManager.Instance.getTimeOnline((isOk, time) => answers.Add((isOk, time)));

        BuildSettings.Set(Setting.TimeAddress, Address);
        ApiManager.Instance.getTimeOnline((isOk, time) => answers.Add((isOk, time)));
        sdk.Answer(0, header is null ? new() : new() { Headers = new Dictionary<string, string> { ["date"] = header } });

        Assert.Equal([(false, -1), (expected > 0, expected)], answers);
    }

    [Fact]
    public void A_cached_reply_spares_the_request_of_exactly_its_address()
    {
        Get(Address);
        sdk.Answer(0, new("abcdef"));
        // Served from the cache, so it adds no call. The lower-case address is therefore request
        // 1, and its error shows that the cache tells letter case apart.
        Get(Address);
        sdk.Host.Run(0.3f);
        Get(Address.ToLowerInvariant());
        sdk.Answer(1, new(Error: "HTTP 500"));

        Assert.Equal([(true, "abcdef"), (true, "abcdef"), (false, "HTTP 500")], heard);
        Assert.Equal([15f, 15f], sdk.Calls.Select(sent => sent.Call.TimeoutSeconds));

        void Get(string address) => ApiManager.Instance.getRequest(address, Hear, isgetCache: true, isCache: true);
    }

    [Fact]
    public void Forms_are_escaped_and_a_missing_file_fails_the_upload()
    {
        var file = DataFolder.PathOf("note.txt");
        // The file does not exist yet, so this reports a failure and sends nothing, which makes
        // Calls[0] the upload after it.
        ApiManager.Instance.postRequest(Address, new() { ["k"] = "v" }, new() { ["f"] = file }, Hear);
        File.WriteAllText(file, "hello");
        ApiManager.Instance.postRequest(Address, new() { ["k"] = "v" }, new() { ["f"] = file }, null);
        ApiManager.Instance.postRequest(Address, """{"a":"é *"}""", null);
        sdk.Host.Step();

        Assert.False(Assert.Single(heard).Item1);
        Assert.Matches("(?s)name=k.*v.*name=f; filename=note.txt.*hello", Encoding.UTF8.GetString(sdk.Calls[0].Call.Bytes!));
        // Text is escaped whole, with lower-case hex, the space as %20 and é as its two UTF-8
        // bytes, while the asterisk stays.
        Assert.Equal(("%7b%22a%22%3a%22%c3%a9%20*%22%7d", "application/x-www-form-urlencoded"),
            (sdk.Calls[1].Call.Body, sdk.Calls[1].Call.ContentType));
    }

    [Fact]
    public void Requests_of_one_millisecond_each_hear_their_own_reply()
    {
        List<string> replies = [];
        GiftCodeAPI.Instance.check("a", gift => replies.Add($"a:{gift?.status}"));
        GiftCodeAPI.Instance.check("b", gift => replies.Add($"b:{gift?.status}"));

        // Answered in reverse, so replies matched by order or by a shared time stamp would be
        // swapped. The HTML is no gift, so the first callback gets null.
        sdk.Answer(1, new("""{"status":7}"""));
        sdk.Answer(0, new("<html>"));

        Assert.Equal(["b:7", "a:"], replies);
    }

    void Hear(bool isOk, string text) => heard.Add((isOk, text));
}
