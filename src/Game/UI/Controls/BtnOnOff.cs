namespace Nookery.Game;

/// <summary>A button that flips between on and off, and shows which by its icon.</summary>
public class BtnOnOff : Component
{
    public Image icon;
    public Sprite onSprite;
    public Sprite offSprite;

    public event Action<bool>? onValueChanged;

    public bool isOn { get; private set; }

    /// <summary>Called once by its owner; <paramref name="acionEnd"/> replaces every earlier listener.</summary>
    public void Initialize(Action<bool>? acionEnd, bool valueDefault)
    {
        Get<Button>()?.onClick.Add(SwitchStatus);
        onValueChanged = acionEnd;
        SetStatus(valueDefault, notify: false);
    }

    public void SwitchStatus()
    {
        TapSound.Play();
        SetStatus(!isOn, notify: true);
    }

    public void SetStatus(bool status, bool notify)
    {
        isOn = status;
        icon.sprite = isOn ? onSprite : offSprite;
        if (notify)
            onValueChanged?.Invoke(isOn);
    }
}
