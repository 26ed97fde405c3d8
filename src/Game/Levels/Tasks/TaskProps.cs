namespace Nookery.Game;

/// <summary>Lets the tools of the phase on its object pop up for that phase's turn, and go again afterwards.</summary>
public sealed class TaskProps : Component
{
    const float PopSeconds = 0.35f;

    public List<SceneObject> props = [];

    Phase? phase;
    bool isShown;

    protected override void OnCreated()
    {
        phase = Get<Phase>();
        props.ForEach(static prop => prop.LocalScale = Vector3.Zero);
    }

    protected override void OnFrame()
    {
        if (isShown == (phase?.level?.CurrentPhase == phase))
            return;

        isShown = !isShown;
        foreach (var prop in props)
            prop.ScaleTo(isShown ? 1 : 0, PopSeconds).Eased(isShown ? Ease.OutBack : Ease.InBack);
    }
}
