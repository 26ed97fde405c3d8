/*
 * showUpdate fills in the popup without switching it on, and keeps the status and target that
 * onClickUpdate needs later.
 */
namespace Nookery.Game;

/// <summary>Offers a newer version of the game.</summary>
public sealed class UpdateGameController : Component
{
    const int Optional = 1;
    const int Forced = 2;

    public Text txtTitle;
    public Text txtDes;
    public SceneObject btClose;

    int statusUpdate;
    string gameidUpdate = "";
    string linkUpdate = "";

    public void showUpdate(int status, string gameid, string link, string title, string des)
    {
        (statusUpdate, gameidUpdate, linkUpdate) = (status, gameid, link);
        btClose.SetActive(status != Forced);
        // Texts of up to three characters leave the present wording in place.
        if (title.Length > 3)
            txtTitle.text = title;
        if (des.Length > 3)
            txtDes.text = des;
    }

    public void onClickUpdate()
    {
        // Only an optional update closes the popup. onClickClose plays the tap itself, so the
        // sound comes once either way.
        if (statusUpdate == Optional)
            onClickClose();
        else
            TapSound.Play();

        if (linkUpdate.Length > 3)
            GameHelper.Instance.gotoLink(linkUpdate);
        else
            GameHelper.Instance.gotoStore(gameidUpdate);
    }

    public void onClickClose()
    {
        TapSound.Play();
        Object.SetActive(false);
        // The parent goes too, if there is one.
        Object.Parent?.SetActive(false);
    }
}
