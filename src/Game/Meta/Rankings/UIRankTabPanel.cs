namespace Nookery.Game;

/// <summary>What one tab of the rankings shows: a list of players, and the player's own row below it.</summary>
public abstract class UIRankTabPanel : Component
{
    public Template rowTemplate;
    public SceneObject holder;
    public ScrollView scrollRect;
    public UIPlayerRankInfo myRank;

    /// <summary>Says why the list is empty.</summary>
    public Text note;

    UIRankingPopup rankingPopup;
    int requests;

    public List<UIPlayerRankInfo> listPlayer { get; } = [];

    public virtual void Initialize(UIRankingPopup popup) => rankingPopup = popup;

    public virtual void Active() => Object.SetActive(true);

    public virtual void Deactive()
    {
        requests++;
        Object.SetActive(false);
    }

    /// <summary>Empties the panel and fills it with a board, unless another has been asked for by the time that it comes.</summary>
    protected void Load(Action<Action<List<UserRankData>?, int>> ask)
    {
        listPlayer.ForEach(row => row.Object.SetActive(false));
        myRank.Object.SetActive(false);
        note.Object.SetActive(false);
        rankingPopup.SetActivePanelWait(true);

        var request = ++requests;
        ask((list, rank) =>
        {
            if (!this.Exists() || request != requests)
                return;

            rankingPopup.SetActivePanelWait(false);
            if (list is null)
                ShowNote("home_ranking_failed");
            else
                InitRank(list, rank);
            scrollRect.VerticalPosition = 1;
        });
    }

    protected abstract void InitRank(List<UserRankData> list, int rank);

    protected void ShowNote(string key)
    {
        note.Object.SetActive(true);
        note.SetKey(key);
    }

    /// <summary>Lists the entries from a place on. A player who is last may stand anywhere below them, and gets only the own row.</summary>
    protected void ShowRows(List<UserRankData> list, int from, int rank)
    {
        for (var i = from; i < list.Count; i++)
        {
            var (entry, isPlayer) = (list[i], list[i].IsPlayer);
            if (isPlayer)
                myRank.Setup(entry, rank, true);
            if (isPlayer && i == list.Count - 1)
                return;

            if (i - from == listPlayer.Count)
                listPlayer.Add(rowTemplate.Spawn<UIPlayerRankInfo>(holder));
            listPlayer[i - from].isWeekly = myRank.isWeekly;
            listPlayer[i - from].Setup(entry, isPlayer ? rank : i, isPlayer);
        }
    }
}
