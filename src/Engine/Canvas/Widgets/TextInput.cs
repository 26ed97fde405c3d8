/*
 * Edits one line of text with the keyboard while its input is the one in the shared Focused. A
 * press begins the edit; each frame then turns typed text and single keys into changes of the
 * written string, and every keyed change goes through Replace, which redraws the label, places the
 * caret and raises onChanged. The label is only a picture of that string. Enter, Escape, a press
 * outside, disabling or another input's BeginEdit leads to EndEdit, which gives up the keyboard
 * and reports the final text.
 */
using System.Globalization;

namespace Nookery.Engine;

/// <summary>What may be typed into a <see cref="TextInput"/>.</summary>
public enum InputKind
{
    Any,
    WholeNumber,
    Decimal,
    LettersAndDigits,
    Password,
}

/// <summary>One line of text that the player edits with the keyboard after clicking it.</summary>
public class TextInput : Widget
{
    const char Dot = '•';
    const float BlinkSeconds = 1;
    const float CaretWidth = 4;

    /// <summary>Shows the text. It is slid sideways to keep the caret in view, so its parent should clip.</summary>
    public Text label;

    /// <summary>Shown while the text is empty.</summary>
    public SceneObject? placeholder;

    public InputKind kind;

    /// <summary>0 for no limit.</summary>
    public int maxLength;

    public Signal<string> onChanged = new();

    /// <summary>Comes when the player presses Enter or Escape or clicks elsewhere, and when the input is hidden in mid-edit.</summary>
    public Signal<string> onEndEdit = new();

    string written = "";
    string beforeEdit = "";
    /// <summary>
    /// Counts characters of the written string, from 0 before the first to its length after the
    /// last.
    /// </summary>
    int caretIndex;
    float blink;
    /// <summary>
    /// How far the label now stands from its own place; Slide needs it to undo the shift.
    /// </summary>
    float slid;
    Image? caret;

    /// <summary>The input that has the keyboard. Whoever reads single keys should keep still while there is one.</summary>
    public static TextInput? Focused { get; private set; }

    [Authored]
    public string text
    {
        get => written;
        set
        {
            var before = written;
            SetQuietly(value);
            if (Object.IsLive && written != before)
                onChanged.Invoke(written);
        }
    }

    public bool IsEditing => Focused == this;

    protected override void OnEnabled()
    {
        label.tags = false;
        label.wrap = false;
        ShowText();
        Pointers.Pressing += EndIfOutside;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Pointers.Pressing -= EndIfOutside;
        EndEdit();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsEditing)
            return;

        blink += Time.RealDelta;
        // Lit for the first 0.6 of each second: at 1.7 the remainder is 0.7, so it is dark.
        // MoveCaret resets the count, which keeps a moving caret visible.
        caret!.Enabled = blink % BlinkSeconds < BlinkSeconds * 0.6f;
        if (Input.TypedText.Length > 0)
            Type(Input.TypedText);

        ReadKeys();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsUsable)
            return;

        // Read before the edit begins, because BeginEdit puts the caret at the end and may slide
        // the label away from under the pointer.
        var index = label.IndexAt(pointer.PositionIn(label.Rect));
        BeginEdit();
        MoveCaret(index);
    }

    /// <summary>Sets the text without raising <see cref="onChanged"/>.</summary>
    public void SetQuietly(string? value)
    {
        written = value ?? "";
        caretIndex = written.Length;
        if (Object.IsLive)
            ShowText();
    }

    public void BeginEdit()
    {
        if (IsEditing)
            return;

        Focused?.EndEdit();
        Focused = this;
        beforeEdit = written;
        caret ??= MakeCaret();
        MoveCaret(written.Length);
    }

    public void EndEdit()
    {
        if (!IsEditing)
            return;

        // Cleared before the signal, so that a listener finds the edit over and a second EndEdit
        // does nothing.
        Focused = null;
        if (caret.Exists())
            caret.Enabled = false;

        Slide(0);
        onEndEdit.Invoke(written);
    }

    void ReadKeys()
    {
        if (Input.WasPressed(Key.Backspace))
            Replace(StepFromCaret(-1), caretIndex, "");
        else if (Input.WasPressed(Key.Delete))
            Replace(caretIndex, StepFromCaret(1), "");
        else if (Input.WasPressed(Key.Left))
            MoveCaret(StepFromCaret(-1));
        else if (Input.WasPressed(Key.Right))
            MoveCaret(StepFromCaret(1));
        else if (Input.WasPressed(Key.Home))
            MoveCaret(0);
        else if (Input.WasPressed(Key.End))
            MoveCaret(written.Length);

        // Restored before EndEdit, so that onEndEdit carries the old text; the setter raises
        // onChanged if it differs.
        if (Input.WasPressed(Key.Escape))
            text = beforeEdit;

        if (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Escape))
            EndEdit();
    }

    void Type(string typed)
    {
        // Each rune is judged alone: "12a3" typed into an empty WholeNumber leaves "123". Going by
        // runes keeps surrogate pairs whole.
        foreach (var letter in typed.EnumerateRunes())
        {
            var addition = letter.ToString();
            if (!char.IsControl(addition[0]) && Accepts(written.Insert(caretIndex, addition)))
                Replace(caretIndex, caretIndex, addition);
        }
    }

    /// <summary>
    /// Judges the whole text as it would be after the insertion. A lone "-" or "." passes, since a
    /// number is typed piece by piece, so readers must expect text that does not parse. Deletions
    /// and text set from code do not come through here.
    /// </summary>
    bool Accepts(string candidate)
    {
        var unsigned = candidate.StartsWith('-') ? candidate[1..] : candidate;
        return (maxLength <= 0 || candidate.Length <= maxLength) && kind switch
        {
            InputKind.WholeNumber => unsigned.All(char.IsAsciiDigit),
            InputKind.Decimal => unsigned.All(c => char.IsAsciiDigit(c) || c == '.') && unsigned.Count(c => c == '.') <= 1,
            InputKind.LettersAndDigits => candidate.All(char.IsAsciiLetterOrDigit),
            _ => true,
        };
    }

    void Replace(int from, int to, string addition)
    {
        if (from == to && addition.Length == 0)
            return;

        written = written[..from] + addition + written[to..];
        caretIndex = from + addition.Length;
        ShowText();
        onChanged.Invoke(written);
    }

    /// <summary>The place one letter further on or back; a letter may take several characters.</summary>
    int StepFromCaret(int direction) => direction > 0
        ? caretIndex + StringInfo.GetNextTextElementLength(written, caretIndex)
        : StringInfo.ParseCombiningCharacters(written).LastOrDefault(start => start < caretIndex);

    void ShowText()
    {
        // One dot per character, so that caretIndex means the same place in the label as in the
        // written string.
        label.text = kind == InputKind.Password ? new string(Dot, written.Length) : written;
        placeholder?.SetActive(written.Length == 0);
        if (IsEditing)
            MoveCaret(caretIndex);
    }

    void MoveCaret(int index)
    {
        caretIndex = Math.Clamp(index, 0, written.Length);
        blink = 0;

        var place = label.CaretAt(caretIndex);
        var box = label.Rect.Area;
        caret!.color = label.color;
        caret.Rect.Extent = new Vector2(CaretWidth, place.Height);
        caret.Rect.position = place.Center - box.Center;

        var fits = label.PreferredWidth + CaretWidth <= box.Width;
        // Slides no further than needed. With a box from -50 to 50, a caret at 80 gives -34;
        // moving back to 60 keeps -34, as it still shows at 26.
        Slide(fits ? 0 : Math.Max(Math.Min(slid, box.Max.X - CaretWidth - place.Center.X), box.Min.X - place.Center.X));
    }

    void Slide(float offset)
    {
        if (label.Exists())
            label.Rect.position += Vector2.UnitX * (offset - slid);

        slid = offset;
    }

    Image MakeCaret()
    {
        var image = new SceneObject("caret", label.Object).Add<Image>();
        image.takesTouches = false;
        return image;
    }

    void EndIfOutside(PointerEvent pointer)
    {
        if (!pointer.Over.Exists() || !pointer.Over.IsWithin(Object))
            EndEdit();
    }
}
