namespace Nookery.Game;

/// <summary>Tells the player that the game needs a connection.</summary>
public sealed class PopupNoConnectionCtr : Component
{
    public Text title;
    public Text msgtxt;
    public SceneObject panel;

    protected override void OnEnabled()
    {
        panel.LocalScale = new(0.7f * SdkUtil.PromptScale);
        panel.ScaleTo(SdkUtil.PromptScale, 0.3f).Eased(Ease.OutBack).InRealTime().EndsWhenHidden(Object);
    }

    /// <summary>Words of fewer than six letters count as none, and the usual ones are shown.</summary>
    public void show(string? title, string? msg)
    {
        this.title.text = title is { Length: >= 6 } ? title : Languages.Get("connection_title");
        msgtxt.text = msg is { Length: >= 6 } ? msg : Languages.Get("connection_message");
    }
}
