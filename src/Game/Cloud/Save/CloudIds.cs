namespace Nookery.Game;

/// <summary>Whose save a call is about. Left empty, it is this device's; the user is always the one who has signed in.</summary>
public readonly record struct CloudIds(string? DeviceId = null, string? Idfa = null, string? AdsId = null)
{
    public T Sign<T>(T request) where T : DeviceRequest
    {
        request.DeviceId = string.IsNullOrEmpty(DeviceId) ? CloudSaveUtils.GetDeviceId() : DeviceId;
        (request.Idfa, request.AdsId, request.UserId) = (Idfa ?? "", AdsId ?? "", SocialManager.UserId);
        return request;
    }
}
