using System.Text.Json;

namespace Nookery.Game;

/// <summary>The one client of its class. It reads replies into records, and files callbacks by the id of their request.</summary>
public abstract class SingleTonApi<T, TObj> : BaseApi where T : class, new() where TObj : class
{
    long idCurrMax = -1;

    public static T Instance => field ??= ApiManager.Instance.checkApi<T>() ?? new();

    protected Dictionary<long, Action<TObj?>> callBacks { get; } = [];

    /// <summary>Returns the id to send the request under: the given one, or the next free one when that is not the highest yet.</summary>
    public long addQueueCallback(long idRequest, Action<TObj?>? callBack)
    {
        if (callBack is null)
            return idRequest;

        idCurrMax = idCurrMax < idRequest || idCurrMax < 0 ? idRequest : idCurrMax + 1;
        callBacks[idCurrMax] = callBack;
        return idCurrMax;
    }

    public override void onLoadOk(long idRequest, string data)
    {
        TObj? record;
        try
        {
            record = Json.Read<TObj>(data);
        }
        catch (JsonException error)
        {
            OnError(idRequest, $"{error}");
            return;
        }

        Process(idRequest, record);
    }

    public override void onLoadErr(long idRequest, string err) => OnError(idRequest, err);

    protected virtual void OnError(long idRequest, string error) { }

    protected virtual void Process(long idRequest, TObj? data) { }
}
