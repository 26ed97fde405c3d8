namespace Nookery.Game;

/// <summary>One way of showing a resource and its amount in a row.</summary>
public abstract class ResUIBase : Component
{
    bool isSetup;

    public abstract Text? TextValue { get; }

    public abstract Image? Icon { get; }

    public abstract void Init(DataResource data, Action? onClickRes);

    public virtual void Show()
    {
        if (!isSetup)
            SetUp();

        isSetup = true;
        Object.SetActive(true);
    }

    public virtual void Hide() => Object.SetActive(false);

    public abstract bool CanVisual(DataResource data);

    public abstract void VisualTextAmount(int value);

    public abstract DataResource? GetData();

    /// <summary>Once, before the first showing.</summary>
    protected virtual void SetUp() { }
}
