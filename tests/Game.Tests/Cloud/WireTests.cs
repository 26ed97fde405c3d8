/*
 * Pins down the protobuf form of the request and response records, together with their merging,
 * cloning, equality and parsing. The byte tests build a record from JSON and compare it with hex,
 * which Bytes decodes after removing the spaces that part the fields. The last test sends through
 * a CloudRun to compare NetworkManager's two senders.
 */
namespace Nookery.Game.Tests;

public sealed class WireTests
{
    /// <summary>
    /// A tag is the field number times 8 plus the wire type: 1A is field 3 with a length, so
    /// "1A0161" is one byte, "a". 3600 becomes 90 1C, as 16 + 28 * 128, and -1 takes ten bytes. An
    /// empty name and a false flag are written in AppUpdateRequest, where being set differs from
    /// being absent.
    /// </summary>
    [Theory]
    [InlineData(typeof(PushSyncRequest), "{}", "")]
    [InlineData(typeof(PushSyncRequest), """{"DeviceId":"a","Data":"é"}""", "1A0161 3202C3A9")]
    [InlineData(typeof(PullSyncRequest), """{"Idfa":"a","UserId":"b"}""", "120161 2A0162")]
    [InlineData(typeof(OtpConsumeRequest), """{"Otp":"a","UserId":"b"}""", "120161 320162")]
    [InlineData(typeof(OtpConsumeResponse), """{"Success":true,"Message":"a"}""", "0801 220161")]
    [InlineData(typeof(TokenResponse), """{"ExpiresIn":3600,"Message":"a"}""", "30901C 3A0161")]
    [InlineData(typeof(TokenResponse), """{"ExpiresIn":-1}""", "30FFFFFFFFFFFFFFFFFF01")]
    [InlineData(typeof(AppUpdateRequest), """{"Name":"","IsActive":false}""", "0A00 2800")]
    [InlineData(typeof(AppUpdateResponse), """{"App":{}}""", "1200")]
    [InlineData(typeof(AppListResponse), """{"Apps":[{"IsActive":true},{"UpdatedAt":"a"}]}""", "12023801 12034A0161")]
    [InlineData(typeof(AppDeleteResponse), """{"Message":"a"}""", "120161")]
    public void Only_what_differs_from_the_start_is_written_under_its_tag_and_read_back(Type kind, string json, string hex)
    {
        var record = (WireRecord)System.Text.Json.JsonSerializer.Deserialize(json, kind)!;
        var bytes = Bytes(hex);
        var read = (WireRecord)Activator.CreateInstance(kind)!;
        read.MergeFrom(new MemoryStream(bytes));

        Assert.Equal(bytes, record.ToByteArray());
        Assert.Equal(IgnoreApiKeyContractResolver.Write(record), IgnoreApiKeyContractResolver.Write(read));
        Assert.Equal((record, record.GetHashCode(), bytes.Length), (read, read.GetHashCode(), read.CalculateSize()));
    }

    [Fact]
    public void A_merge_takes_what_is_set_and_leaves_an_earlier_clone_alone()
    {
        var record = new AppUpdateResponse { Message = "kept", App = new() { Id = "1", Name = "old" } };
        var clone = (AppUpdateResponse)record.Clone();

        // The nested App is merged field by field, so its Id stays while its Name changes. The
        // clone must own its App, or it would change too.
        record.MergeFrom(new AppUpdateResponse { Success = true, App = new() { Name = "new" } });

        Assert.Equal((true, "kept", "1", "new"), (record.Success, record.Message, record.App.Id, record.App.Name));
        Assert.Equal("old", clone.App!.Name);
        Assert.NotEqual(record, clone);
    }

    /// <summary>
    /// The unknown fields cover a varint, eight fixed bytes, a length-prefixed value and four fixed
    /// bytes. Skipping one by a wrong length would miss the bundle id at the end.
    /// </summary>
    [Fact]
    public void Unknown_fields_are_passed_over() =>
        Assert.Equal("a", WireRecord.Parse<TokenRequest>(Bytes("1005 190000000000000000 220162 2D00000000 0A0161")).BundleId);

    /// <summary>
    /// In order: a length past the end, a length that is -1 as a signed 32-bit number, a varint
    /// that never ends, wire type 7, which does not exist, and field number 0.
    /// </summary>
    [Theory]
    [InlineData("0A0561")]
    [InlineData("0AFFFFFFFF0F")]
    [InlineData("1080")]
    [InlineData("0F")]
    [InlineData("0000")]
    public void Damaged_bytes_are_refused(string hex) =>
        Assert.Throws<InvalidDataException>(() => WireRecord.Parse<TokenRequest>(Bytes(hex)));

    [Fact]
    public void The_plain_sender_takes_any_body_and_an_empty_answer_which_the_records_sender_refuses()
    {
        using var cloud = new CloudRun();
        cloud.Use("a");
        var network = NetworkManager.Instance;
        var body = new { DeviceId = "d", Data = "text", ApiKey = "key" };

        Assert.True(cloud.Finish(network.SendRequest<SyncResponse>(UrlType.SyncPush, body))!.Success);
        var sent = cloud.Calls.Last(CloudRun.IsPush);
        // The ApiKey of the body is left out of what is sent.
        Assert.Equal(("""{"deviceId":"d","data":"text"}""", "Authorization"), (sent.Body, sent.Headers.Keys.Single()));

        cloud.Tamper = _ => Task.FromResult(new WebAnswer());
        Assert.Null(cloud.Finish(network.SendRequest<SyncResponse>(UrlType.SyncPull, null)));
        var strict = network.SendProtobufRequest<SyncResponse>(UrlType.SyncPull, null);
        // Read without Finish, whose Result would throw. Exception is null on a running task, so
        // this one must already have failed.
        Assert.IsType<CloudException>(strict.Exception?.InnerException);
        // The records sender asks for its answer as JSON, too.
        Assert.Equal(WebCall.JsonType, cloud.Calls[^1].Headers["Accept"]);
    }

    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
