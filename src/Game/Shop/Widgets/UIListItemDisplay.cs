namespace Nookery.Game;

/// <summary>A row of rewards. Slots are made as they are needed, and kept for a longer list.</summary>
public class UIListItemDisplay : Component
{
    /// <summary>The first slot, and the model of the others.</summary>
    public UIItemDisplay itemDisplay;

    public SceneObject holder;

    List<UIItemDisplay> listItem => field ??= [itemDisplay];

    public IReadOnlyList<UIItemDisplay> GetUIItems() => listItem;

    public virtual void Setup(DataResource[] items)
    {
        while (listItem.Count < items.Length)
            listItem.Add(itemDisplay.Object.Copy(holder).Get<UIItemDisplay>()!);

        foreach (var (index, slot) in listItem.Index())
        {
            slot.Object.SetActive(index < items.Length);
            if (index < items.Length)
                slot.SetItemDisplay(items[index]);
        }
    }
}

/// <summary>A row that enlarges coins, and a reward that stands alone.</summary>
public class UIEndlessListItem : UIListItemDisplay
{
    public override void Setup(DataResource[] items)
    {
        base.Setup(Array.ConvertAll(items, PAX.Pictured));
        foreach (var (item, slot) in items.Zip(GetUIItems()))
        {
            var standsOut = items.Length == 1 || item.dataTypeResource.type == RES_type.GOLD;
            slot.Object.GetInChildren<Image>()?.Object.LocalScale = new(standsOut ? 1.3f : 1);
        }
    }
}

/// <summary>A row whose first reward has a big slot.</summary>
public class UIListItemDisplayBigRes : UIListItemDisplay
{
    public UIItemDisplay bigRes;

    public override void Setup(DataResource[] items)
    {
        if (items is not [var first, .. var others])
            return;

        bigRes.SetItemDisplay(PAX.Pictured(first));
        base.Setup(others);
    }
}

/// <summary>A row whose last reward has a big slot too, unless it is the only one.</summary>
public class UIListItemDisplay2BigRes : UIListItemDisplayBigRes
{
    public UIItemDisplay bigRes2;

    public override void Setup(DataResource[] items)
    {
        if (items.Length == 0)
            return;

        bigRes2.Object.SetActive(items.Length > 1);
        bigRes2.SetItemDisplay(PAX.Pictured(items[^1]));
        base.Setup(items.Length > 1 ? items[..^1] : items);
    }
}
