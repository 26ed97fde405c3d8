namespace Nookery.Game;

/// <summary>A message of the downloads. It stands above everything, the curtain too, and so is no popup.</summary>
public abstract class CDMPanel : Component
{
    const float Seconds = 0.5f;

    public SceneObject panel;
    public Image bgImage;

    public void Hide() => Object.SetActive(false);

    protected void Appear()
    {
        Tween.Kill(this);
        Object.SetActive(true);
        bgImage.Opacity = 0;
        bgImage.FadeTo(0.8f, Seconds).WithId(this);
        panel.LocalScale = Vector3.Zero;
        panel.ScaleTo(1, Seconds).WithId(this);
    }
}

/// <summary>Tells why a download has failed.</summary>
public sealed class CDMUINotification : CDMPanel
{
    public Text contentText;

    public void Show(string content)
    {
        contentText.text = content;
        Appear();
    }
}

/// <summary>Tells that a room cannot be fetched without a connection.</summary>
public sealed class CDMUINoInternet : CDMPanel
{
    Action? OnClose;

    /// <summary>A caller that comes while it shows waits for the same close.</summary>
    public void Show(Action? onClose)
    {
        OnClose += onClose;
        Appear();
    }

    public void Close()
    {
        (var waiting, OnClose) = (OnClose, null);
        Hide();
        waiting?.Invoke();
    }
}

/// <summary>Asks whether a download may use mobile data.</summary>
public sealed class CDMUIConfirmDownload : CDMPanel
{
    public Text contentText;

    Action<bool>? CallBack;

    /// <summary>A question that is still open counts as refused.</summary>
    public void Show(string content, Action<bool> callBack)
    {
        Answer(false);
        (contentText.text, CallBack) = (content, callBack);
        Appear();
    }

    public void Answer(bool mayDownload)
    {
        (var waiting, CallBack) = (CallBack, null);
        Hide();
        waiting?.Invoke(mayDownload);
    }
}

/// <summary>The bar that a player watches while waiting for a room.</summary>
public sealed class CDMUIDownloading : Component
{
    public Image fillBar;
    public Text progressText;

    public void UpdateProgress(float fillAmount)
    {
        Object.SetActive(true);
        fillBar.fill = fillAmount;
        progressText.text = $"{(int)(fillAmount * 100)}%";
    }
}
