namespace Nookery.Game;

/// <summary>Asks the backend. There is none yet, so every question fails at once.</summary>
public sealed class ApiManager : master.SingletonDDOLAutoCreate<ApiManager>
{
    /// <summary>The answer is the time in Unix milliseconds, or -1.</summary>
    public void getTimeOnline(Action<bool, long> result) => result(false, -1);
}
