/*
 * Counts from value1 to value2 whenever the component is enabled, writing each step through
 * ShowValue and ending with an optional swell. With isPlayAnim off it shows value2 at once and
 * skips the swell. Init only stores its arguments, so new values and a new duration count from the
 * next enabling.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>Counts the text of the same object from one number to another when it appears.</summary>
public class DOTextRun : Component
{
    public float duration = 1;
    public float delayCall;
    public bool isScaleEnd = true;
    public float valueScale = 2;
    public float value1;
    public float value2;
    public string color = "";
    public string strPre = "";
    public string strAf = "";
    public bool isPlayAnim = true;

    protected override void OnEnabled()
    {
        // The count carries this component as its id, so a new showing drops one that is still
        // waiting or running.
        Tween.Kill(this);
        if (isPlayAnim)
            Tween.Number(value1, value2, duration, ShowValue, this).After(delayCall).Then(Swell);
        else
            ShowValue(value2);
    }

    /// <summary>A <paramref name="timeRun"/> of -1 keeps the duration.</summary>
    public void Init(float value1, float value2, string color = "", string strPre = "", string strAf = "", float timeRun = -1,
        bool isPlayAnim = true)
    {
        (this.value1, this.value2, this.color, this.strPre, this.strAf) = (value1, value2, color, strPre, strAf);
        this.isPlayAnim = isPlayAnim;
        if (timeRun != -1)
            duration = timeRun;
    }

    void ShowValue(float value)
    {
        // At most two decimals and no leading zero: 12.50 gives 12.5 and 0.5 gives .5.
        var number = value.ToString(".##", CultureInfo.InvariantCulture);
        Get<Text>()?.text = color.Length == 0 ? strPre + number + strAf : $"{strPre}<color={color}>{number}</color> {strAf}";
    }

    void Swell()
    {
        if (isScaleEnd)
            Tween.Sequence(this).Append(Object.ScaleTo(valueScale, 0.5f)).Append(Object.ScaleTo(1, 0.5f));
    }
}
