namespace Nookery.Game;

/// <summary>Shows resources as rows, which are made on demand and used again by later fillings.</summary>
public abstract class ResourceList : Component
{
    const float SecondsBetweenRows = 0.15f;

    public Template resPf;
    public RES_type[] ignoreType = [];

    /// <summary>When not empty, the only kinds that show.</summary>
    public RES_type[] onlyType = [];

    /// <summary>Hides the holders when no row shows.</summary>
    public bool isOffOnNotData;

    readonly List<ResUI> listRes = [];

    public IReadOnlyList<ResUI> ListRes => listRes;

    protected override void OnDisabled() => Tween.Kill(this);

    /// <summary>With <paramref name="isAnim"/> the rows appear one after the other.</summary>
    public void Init(IReadOnlyList<DataResource>? items, bool isAnim = false)
    {
        items ??= [];
        Object.SetActive(true);
        Tween.Kill(this);
        listRes.ForEach(row => row.Object.SetActive(false));

        var shown = 0;
        for (var i = 0; i < items.Count; i++)
        {
            if (i == listRes.Count)
                listRes.Add(resPf.Spawn<ResUI>(HolderOf(i)));

            var row = listRes[i];
            var isWanted = IsWanted(items[i].dataTypeResource.type);
            row.Object.SetActive(isWanted && !isAnim);
            if (!isWanted)
                continue;

            row.Init(items[i], null);
            if (isAnim)
                Tween.Delay(shown * SecondsBetweenRows, () => row.Object.SetActive(true)).WithId(this);
            shown++;
        }

        ShowHolders(shown > 0 || !isOffOnNotData);
    }

    protected abstract SceneObject HolderOf(int index);

    protected abstract void ShowHolders(bool shows);

    bool IsWanted(RES_type type) => !ignoreType.Contains(type) && (onlyType.Length == 0 || onlyType.Contains(type));
}

/// <summary>A resource list with all its rows under one holder.</summary>
public class ListResUI : ResourceList
{
    /// <summary>The list's own object if left out.</summary>
    public SceneObject? holdRes;

    protected override SceneObject HolderOf(int index) => holdRes ?? Object;

    protected override void ShowHolders(bool shows) => HolderOf(0).SetActive(shows);
}

/// <summary>A resource list with four rows to a holder; what does not fit goes to the last one.</summary>
public class ShopListResUI : ResourceList
{
    const int RowsPerHolder = 4;

    public SceneObject[] resHolders;

    protected override SceneObject HolderOf(int index) => resHolders[Math.Min(index / RowsPerHolder, resHolders.Length - 1)];

    protected override void ShowHolders(bool shows)
    {
        foreach (var holder in resHolders)
            holder.SetActive(shows);
    }
}
