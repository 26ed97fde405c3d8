namespace Nookery.Game;

/// <summary>One of a tester's values as a row of the window, where it can be edited or deleted.</summary>
public sealed class UIConfigElement : Component
{
    public Text paramTypeText;
    public Text keyNameText;
    public TextInput valueField;
    public Button deleteButton;

    ConfigElementData elementData = new();

    public void Initialize(UIConfigWindow window)
    {
        valueField.onEndEdit.Add(text => window.ModifyElement(elementData with { value = text }));
        deleteButton.onClick.Add(() => window.DeleteElement(elementData));
    }

    /// <summary>Without an entry the row is hidden.</summary>
    public void SetInfo(ConfigElementData? entry)
    {
        elementData = entry ?? new();
        paramTypeText.text = $"{elementData.type}";
        keyNameText.AdjustContentTextInLine(keyNameText.Rect.Extent.X, elementData.key);
        valueField.SetQuietly(elementData.value);
        Object.SetActive(entry is not null);
    }
}
