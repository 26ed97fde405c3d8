namespace Nookery.Game;

/// <summary>A short message that goes away by itself.</summary>
public sealed class UINotificationEvent : PopupUI
{
    public Text textMessage;

    public void ShowNotification(string message, Action? onClose = null)
    {
        textMessage.text = message;
        Tween.Delay(2, Hide + onClose).EndsWith(Object);
    }
}
