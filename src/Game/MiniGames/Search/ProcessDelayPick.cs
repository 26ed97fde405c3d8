namespace Nookery.Game;

/// <summary>The while after a find or a miss in which the scene takes no tap, and the sign that shows it after a miss.</summary>
public sealed class ProcessDelayPick : Component
{
    public Image fillImg;
    public Image failImg;

    float delayTime;
    float curDelayTime;

    /// <summary>Raised with whether taps count.</summary>
    public event Action<bool>? activeFindObject;

    protected override void OnFrame()
    {
        curDelayTime -= Time.Delta;
        if (curDelayTime > 0)
            fillImg.fill = curDelayTime / delayTime;
        else
            SetTimeDelay(0);
    }

    public void SetTimeDelay(float time, bool state = false)
    {
        (delayTime, curDelayTime, fillImg.fill) = (time, time, 1);
        SetActiveImg(state);
        Object.SetActive(time > 0);
        activeFindObject?.Invoke(time <= 0);
    }

    public void SetActiveImg(bool state) => fillImg.Opacity = failImg.Opacity = state ? 1 : 0;
}
