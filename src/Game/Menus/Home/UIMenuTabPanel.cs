namespace Nookery.Game;

/// <summary>What one tab of the home screen shows.</summary>
public abstract class UIMenuTabPanel : Component
{
    public CanvasRect rectTransform => Object.Rect!;

    public virtual void Initialize() { }

    public virtual void Active() => Object.SetActive(true);

    public virtual void Deactive() => Object.SetActive(false);

    /// <summary>The home screen has been left.</summary>
    public virtual void Dispose() { }

    /// <summary>Opens a popup as a part of this panel, so that it slides and hides with it.</summary>
    protected T Embed<T>() where T : PopupUI
    {
        var popup = UIManager.Instance.ShowPopup<T>();
        popup.Object.SetParent(Object, keepWorldPose: false);
        popup.fadeBG?.Object.SetActive(false);
        return popup;
    }
}

/// <summary>The tab with the column of rooms.</summary>
public class UIMainMenuPanel : UIMenuTabPanel;
