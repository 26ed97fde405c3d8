namespace Nookery.Game;

/// <summary>The client that would check a gift code. No server takes one, so it has no address and every check fails.</summary>
public sealed class GiftCodeAPI : SingleTonApi<GiftCodeAPI, GiftCodeOb>
{
    /// <summary><paramref name="cb"/> hears null when the check failed.</summary>
    public void check(string code, Action<GiftCodeOb?>? cb) => PostRequest(addQueueCallback(GameHelper.CurrentTimeMilisReal(), cb), "");

    protected override void OnError(long idRequest, string error) => Process(idRequest, null);

    protected override void Process(long idRequest, GiftCodeOb? data)
    {
        if (callBacks.Remove(idRequest, out var callBack))
            callBack(data);
    }
}

/// <summary>What every reply of the SDK's services holds.</summary>
public class ApiResultOb
{
    public string message = "";
    public int status;
}

/// <summary>The reply to a gift code. Its rewards are not granted.</summary>
public sealed class GiftCodeOb : ApiResultOb
{
    public List<GiftCodeRewardOb> rewards = [];
}

/// <summary>One reward that a gift code names.</summary>
public sealed class GiftCodeRewardOb
{
    public int amount;
    public int type;
}
