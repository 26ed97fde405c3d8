namespace Nookery.Game;

/// <summary>A bubble beside a chest or an offer that previews one or more lists of rewards. Any press closes it.</summary>
public class GroupResUI : Component
{
    public CanvasRect holder;
    public ListResUI[] lists = [];

    int shownInFrame;

    protected override void OnFrame()
    {
        if (Time.Frame != shownInFrame && Input.First is { Phase: TouchPhase.Began })
            Object.SetActive(false);
    }

    /// <summary>Pops up at <paramref name="offset"/> from the anchor, or as near to that as the screen allows.</summary>
    public void Show(SceneObject anchor, Vector2 offset, params IReadOnlyList<DataResource>[] resources)
    {
        shownInFrame = Time.Frame;
        Object.SetActive(true);
        foreach (var (i, list) in lists.Index())
            list.Init(resources.ElementAtOrDefault(i));
        Layout.Now(holder.Object);

        var place = Vector2.Clamp(Canvas.ScreenPointOf(anchor) + offset, -holder.Area.Min, Screen.Size - holder.Area.Max);
        holder.Object.Position = Canvas.ScreenToWorld(Object, place);
        holder.KillTweens();
        holder.Object.LocalScale = Vector3.Zero;
        holder.ScaleTo(1, 0.2f).Eased(Ease.OutBack);
    }
}
