namespace Nookery.Game;

/// <summary>Asks before a room is emptied and furnished anew.</summary>
public class UIReplayPopup : PopupUI
{
    public Button btnReplay;
    public Button btnClose;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnReplay, Replay);
        Bind(btnClose, Dismiss);
    }

    public void Replay()
    {
        LevelRestart.ClearRoom();
        TapSound.Play();
        LevelRestart.BehindCurtain(LevelRestart.AfterWin, logsEnd: false);

        // The opener's action would bring the replay button back.
        onClose = null;
        Hide();
    }
}
