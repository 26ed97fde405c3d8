namespace Nookery.Game;

// The looks of an item in a VIP room, of which the player chooses one.
public partial class Item
{
    /// <summary>The variant that it shows, which may only be tried on.</summary>
    public int currentChoose { get; private set; }

    string ChoiceKey => $"{Name}_{Object.GetInParents<Level>()?.Name}_vipID";

    // The room may have had more variants when the choice was stored.
    int StoredChoice => Prefs.GetInt(ChoiceKey) is var index && index >= 0 && index < itemVips.Count ? index : 0;

    /// <summary>Shows a variant and, unless it is a preview, stores it as the player's choice.</summary>
    public void OnChooseSprite(int index, bool isPreview, bool isTween)
    {
        ShowOnlyVariant(index);
        if (!isPreview)
            Prefs.SetInt(ChoiceKey, index);
        itemVips[index].OnChoose(layerID, index, isTween);
    }

    public void ReturnChooseSprite() => OnChooseSprite(StoredChoice, isPreview: true, isTween: true);

    /// <summary>Only while items are being placed: a task or an ending has the room to itself.</summary>
    public void OpenChooser() => home.level.CurrentHomeDecor?.Tray?.OpenChooseVip(this, isReturn: false);

    void ShowOnlyVariant(int index)
    {
        currentChoose = index;
        itemVips.ForEach(static variant => variant.Object.SetActive(false));
        itemVips.ElementAtOrDefault(index)?.Object.SetActive(true);
    }

    void RestoreVariant()
    {
        spriteRenderer.Enabled = false;
        ShowOnlyVariant(StoredChoice);
        itemVips[currentChoose].OnLoad(layerID, currentChoose, cst);

        // A replayed room has no phase at work and is only looked at.
        if (home is not null)
            MakeRestylable();
    }

    void MakeRestylable()
    {
        poly.Enabled = true;
        Object.GetOrAdd<ItemVipInteract>();
    }
}
