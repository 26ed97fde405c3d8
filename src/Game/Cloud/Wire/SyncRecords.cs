using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>What every answer of the cloud says: whether the call was carried out, and if not, why.</summary>
[WireFields(nameof(Success), nameof(Message))]
public abstract class CloudResponse : WireRecord
{
    public bool Success { get; set; }
    public string Message { get; set; } = "";
}

/// <summary>Asks for an access token.</summary>
[WireFields(nameof(BundleId))]
public sealed class TokenRequest : WireRecord
{
    public string BundleId { get; set; } = "";
}

/// <summary>An access token with its expiry, as a date or else in seconds. An empty token is a refusal.</summary>
[WireFields(nameof(Success), nameof(AppName), nameof(Platform), nameof(AccessToken), nameof(ExpiresAt), nameof(ExpiresIn), nameof(Message))]
public sealed class TokenResponse : CloudResponse
{
    public string AppName { get; set; } = "";
    public string Platform { get; set; } = "";
    public string AccessToken { get; set; } = "";
    public string ExpiresAt { get; set; } = "";
    public int ExpiresIn { get; set; }
}

/// <summary>A request that says whose save is meant.</summary>
[WireFields(null, nameof(Idfa), nameof(DeviceId), nameof(AdsId), nameof(UserId))]
public abstract class DeviceRequest : WireRecord
{
    public string Idfa { get; set; } = "";
    public string DeviceId { get; set; } = "";
    public string AdsId { get; set; } = "";
    public string UserId { get; set; } = "";
}

/// <summary>Sends the player record, as text.</summary>
[WireFields(null, nameof(Idfa), nameof(DeviceId), nameof(AdsId), nameof(UserId), nameof(Data))]
public sealed class PushSyncRequest : DeviceRequest
{
    [JsonPropertyOrder(1)] public string Data { get; set; } = "";
}

/// <summary>Asks for the stored player record.</summary>
public sealed class PullSyncRequest : DeviceRequest;

/// <summary>The answer to a push or a pull. Its data is empty when the server holds no save.</summary>
[WireFields(nameof(Success), nameof(SyncGroupId), nameof(Data), nameof(Message))]
public class SyncResponse : CloudResponse
{
    public string SyncGroupId { get; set; } = "";
    public string Data { get; set; } = "";
}

/// <summary>Asks for a one-time code that links another device.</summary>
public sealed class OtpGenerateRequest : DeviceRequest;

/// <summary>A one-time code. Its form and its expiry are the server's business.</summary>
[WireFields(nameof(Success), nameof(Otp), nameof(ExpiresAt), nameof(Message))]
public sealed class OtpGenerateResponse : CloudResponse
{
    public string Otp { get; set; } = "";
    public string ExpiresAt { get; set; } = "";
}

/// <summary>Redeems a one-time code.</summary>
[WireFields(null, nameof(Otp), nameof(Idfa), nameof(DeviceId), nameof(AdsId), nameof(UserId))]
public sealed class OtpConsumeRequest : DeviceRequest
{
    [JsonPropertyOrder(-1)] public string Otp { get; set; } = "";
}

/// <summary>The save of the group that a code has joined the device to.</summary>
public sealed class OtpConsumeResponse : SyncResponse;
