namespace Nookery.Game;

// Rewards that are shown before they are paid. What is owed stands in prefs, beside the counters that it will go to,
// so that one commit strikes a debt and pays it, and the end of the game in between loses nothing.
public sealed partial class DataManager
{
    const string OwedKey = "owed_rewards";

    // An icon that never arrives, because the home screen has gone, is paid after this time.
    const float LongestFlight = 6;

    List<Debt> Owed => field ??= ReadOwed();

    public void ReceiveResource(ETypeReceiveGiftt typePopup, string? reason, string? where, Action? onClose, DataResource[]? resources)
    {
        if (resources is null or [])
            return;

        var debts = Array.ConvertAll(resources, resource => new Debt { reason = reason, where = where, resource = resource });
        Owed.AddRange(debts);
        KeepOwed();

        if (typePopup == ETypeReceiveGiftt.none)
            Complete();
        else
            UIManager.Instance.ShowPopup<UIReceiveRewardPopup>(Complete).Setup(resources);

        void Complete()
        {
            Log.Guard(onClose, this);
            if (UIManager.Current?.GetScreenActive<UIMainMenuScreen>() is { Object.IsActiveInScene: true } home)
            {
                CallAfter(LongestFlight, () => Array.ForEach(debts, Pay));
                home.PlayRewardFX(index => Pay(debts[index]), resources);
            }
            else
            {
                Array.ForEach(debts, Pay);
            }

            LogEarning(resources, reason, where);
        }
    }

    /// <summary>
    /// Notes what the player has won but not yet been handed, in place of an earlier promise of the same name. If the game ends
    /// first, the next start pays it. Whoever pays it before then calls <see cref="Withdraw"/> in the same frame.
    /// </summary>
    public void Promise(string where, params DataResource[] resources)
    {
        Withdraw(where);
        Owed.AddRange(resources.Select(resource => new Debt { reason = "reward", where = where, resource = resource }));
        KeepOwed();
    }

    public void Withdraw(string where)
    {
        if (Owed.RemoveAll(debt => debt.where == where) > 0)
            KeepOwed();
    }

    static List<Debt> ReadOwed() => Json.ReadOrWarn<List<Debt?>>(Prefs.GetString(OwedKey), OwedKey)?.OfType<Debt>().ToList() ?? [];

    void PayWhatIsOwed()
    {
        foreach (var debt in Owed.ToList())
        {
            Pay(debt);
            LogEarning([debt.resource], debt.reason, debt.where);
        }
    }

    void Pay(Debt debt)
    {
        if (!Owed.Remove(debt))
            return;

        KeepOwed();
        Credit(debt.resource, debt.where);
    }

    void KeepOwed() => Prefs.SetString(OwedKey, Owed.Count > 0 ? Json.Write(Owed) : "");

    sealed class Debt
    {
        public string? reason;
        public string? where;
        public DataResource resource = new();
    }
}
