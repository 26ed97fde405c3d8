using R3;

namespace Nookery.Game;

/// <summary>A number that follows one resource and counts to each new value.</summary>
public class ItemResources : Component
{
    const float CountSeconds = 0.5f;

    public RES_type type;
    public Text text;
    public ParticleEmitter? vfx;

    IDisposable? resourceChanged;
    int currentValue;

    protected virtual int Amount => GameRes.getRes(type);

    protected override void OnEnabled()
    {
        currentValue = Amount;
        text.SetNumber(currentValue);
        resourceChanged = Observer.GetObservable(ObserverName.resources_changed).Subscribe(_ => UpdateText());
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this, complete: true);
        resourceChanged?.Dispose();
    }

    /// <summary>Counts up by an amount that has just been added.</summary>
    public void UpdateResourcesFill(int value)
    {
        vfx?.Play();
        Count(Amount - value, Amount).After(0.2f);
    }

    /// <summary>Shows an amount that is about to be added.</summary>
    public void UpdateResources(int value) => text.SetNumber(Amount + value);

    void UpdateText()
    {
        var amount = Amount;
        if (amount != currentValue)
            Count(currentValue, amount);
        currentValue = amount;
    }

    Tween Count(int from, int to)
    {
        Tween.Kill(this);
        return Tween.Number(0, 1, CountSeconds, share => text.SetNumber(from + (long)Math.Round(((double)to - from) * share))).WithId(this);
    }
}
