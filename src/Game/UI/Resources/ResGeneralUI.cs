namespace Nookery.Game;

/// <summary>The look that suits every resource: its picture and a count or a duration.</summary>
public class ResGeneralUI : ResUIBase
{
    public VisualResUIBase visual;
    public Text? txtValue;

    /// <summary>What stands before the amount.</summary>
    public string xValue = "";

    /// <summary>What stands after it.</summary>
    public string endValue = "";

    Action? _cb;

    public DataResource? data { get; private set; }

    public override Text? TextValue => txtValue;

    public override Image? Icon => visual.Icon;

    public override void Init(DataResource data, Action? onClickRes)
    {
        (this.data, _cb) = (data, onClickRes);
        VisualTextAmount(data.amount);
        visual.Init(data, data.bg, data.icon, false);
    }

    public override bool CanVisual(DataResource data) => true;

    public override void VisualTextAmount(int value) =>
        txtValue?.SetAmount(data?.dataTypeResource.type == RES_type.HEART_UNLIMITED ? RewardAmounts.InHours(value)
            : value < 1 ? ""
            : $"{xValue}{value}{endValue}");

    public override DataResource? GetData() => data;

    public void OnClickRes() => _cb?.Invoke();
}
