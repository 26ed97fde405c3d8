namespace Nookery.Game;

/// <summary>One row of a resource list, which picks the first of its looks that suits the resource.</summary>
public class ResUI : Component
{
    public ResUIBase[] visual = [];

    public DataResource? data { get; private set; }

    protected override void OnCreated()
    {
        foreach (var look in visual)
            look.Hide();
    }

    public void Init(DataResource? data, Action? onClickRes)
    {
        if (data is null)
            return;

        this.data = data;
        var look = GetVisual();
        look?.Init(data, onClickRes);
        look?.Show();
    }

    public ResUIBase? GetVisual() =>
        data is null ? null : Array.Find(visual, look => look.CanVisual(data)) ?? visual.FirstOrDefault();
}
