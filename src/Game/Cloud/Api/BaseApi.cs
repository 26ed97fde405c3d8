/*
 * Forwards GET and POST requests to ApiManager and routes each answer back to the subclass through
 * two overridable handlers. Each request method wraps its id in a callback made by ReplyTo, which
 * later calls onLoadOk or onLoadErr with that id. Both handlers do nothing here, so a subclass
 * that overrides neither drops its replies.
 */
namespace Nookery.Game;

/// <summary>A client of a web service that hears each reply under the id of its request.</summary>
public abstract class BaseApi
{
    public virtual void onLoadOk(long idRequest, string data) { }

    public virtual void onLoadErr(long idRequest, string err) { }

    public void GetRequest(long idRequest, string url, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        ApiManager.Instance.getRequest(url, ReplyTo(idRequest), timeout, isgetCache, isCache);

    public void PostRequest(long idRequest, string url, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        ApiManager.Instance.postRequest(url, ReplyTo(idRequest), timeout, isgetCache, isCache);

    public void PostRequest(long idRequest, string url, string data, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        ApiManager.Instance.postRequest(url, data, ReplyTo(idRequest), timeout, isgetCache, isCache);

    public void PostRequest(long idRequest, string url, byte[] bytes, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        ApiManager.Instance.postRequest(url, bytes, ReplyTo(idRequest), timeout, isgetCache, isCache);

    public void PostRequest(long idRequest, string url, Dictionary<string, string> field, Dictionary<string, string> dicfiles,
        int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        ApiManager.Instance.postRequest(url, field, dicfiles, ReplyTo(idRequest), timeout, isgetCache, isCache);

    /// <summary>
    /// The id is not passed to ApiManager; the lambda captures it, so replies can arrive in another
    /// order and still reach the right request. The text is the reply's body on success and the
    /// error otherwise.
    /// </summary>
    Action<bool, string> ReplyTo(long idRequest) => (isOk, text) =>
    {
        if (isOk)
            onLoadOk(idRequest, text);
        else
            onLoadErr(idRequest, text);
    };
}
