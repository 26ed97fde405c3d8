namespace Nookery.Engine;

/// <summary>A widget that shows one of several texts and opens a list of all of them to choose from.</summary>
public class Dropdown : Widget, IClickTarget
{
    public List<string> options = [];

    /// <summary>Shows the chosen option.</summary>
    public Text label;

    /// <summary>The panel that opens. A canvas on it with an order of its own lifts it over its neighbours.</summary>
    public SceneObject list;

    /// <summary>A toggle with a text, in a column inside the list, that is copied for each option.</summary>
    public Toggle row;

    public Signal<int> onChanged = new();

    readonly List<Toggle> rows = [];
    int chosen;

    /// <summary>The index of the chosen option.</summary>
    [Authored]
    public int value
    {
        get => chosen;
        set
        {
            var before = chosen;
            SetQuietly(value);
            if (Object.IsLive && chosen != before)
                onChanged.Invoke(chosen);
        }
    }

    /// <summary>The chosen option, or an empty text when there is none.</summary>
    public string Chosen => chosen < options.Count ? options[chosen] : "";

    public bool IsOpen => list.IsActive;

    protected override void OnCreated()
    {
        list.SetActive(false);
        row.Object.SetActive(false);
    }

    protected override void OnEnabled()
    {
        SetQuietly(chosen);
        Pointers.Pressing += CloseIfOutside;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Pointers.Pressing -= CloseIfOutside;
        Close();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable && !IsOpen)
            Open();
    }

    public void SetOptions(IEnumerable<string> texts)
    {
        options = [.. texts];
        SetQuietly(chosen);
        Close();
    }

    /// <summary>Chooses an option without raising <see cref="onChanged"/>.</summary>
    public void SetQuietly(int index)
    {
        chosen = Math.Max(0, index);
        if (!Object.IsLive)
            return;

        chosen = Math.Min(chosen, Math.Max(0, options.Count - 1));
        label.text = Chosen;
    }

    public void Open()
    {
        while (rows.Count < options.Count)
            AddRow(rows.Count);

        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].Object.SetActive(i < options.Count);
            rows[i].SetQuietly(i == chosen);
            if (i < options.Count && rows[i].Object.GetInChildren<Text>() is { } text)
                text.text = options[i];
        }

        list.SetActive(true);
        Layout.Now(list);
        if (chosen < rows.Count && list.GetInChildren<ScrollView>() is { } view)
            view.VerticalPosition = view.PositionOf(rows[chosen].Object.Rect!).Y;
    }

    public void Close()
    {
        if (list.Exists())
            list.SetActive(false);
    }

    void AddRow(int index)
    {
        var copy = row.Object.Copy(row.Object.Parent).Get<Toggle>()!;
        copy.onChanged.Add(_ =>
        {
            Close();
            value = index;
        });

        rows.Add(copy);
    }

    void CloseIfOutside(PointerEvent pointer)
    {
        if (!IsOpen || pointer.Over.Exists() && pointer.Over.IsWithin(list))
            return;

        Close();
        pointer.HandOver(null);
    }
}
