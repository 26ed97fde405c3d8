namespace Nookery.Engine;

/// <summary>Stretches a child of a canvas over the part of the screen that no notch or system bar hides.</summary>
public class InsideSafeArea : Layout
{
    protected override void NoteInputs(LayoutInputs inputs)
    {
        inputs.Note(null, Screen.Insets);
        inputs.Note(Screen.Height);
    }

    protected override void Arrange()
    {
        Rect.anchorMin = Screen.SafeArea.Min / Screen.Size;
        Rect.anchorMax = Screen.SafeArea.Max / Screen.Size;
        Rect.SetOffsets(default, default);
    }
}
