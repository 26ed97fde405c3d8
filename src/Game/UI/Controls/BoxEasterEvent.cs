namespace Nookery.Game;

/// <summary>A box that is opened once. Its pref holds 0 while it is absent, 1 while it waits and 2 when it has been claimed.</summary>
public class BoxEasterEvent : Component
{
    const int Closed = 1;
    const int Open = 2;

    public string keyBox = "";
    public SceneObject boxClose;
    public SceneObject boxOpen;
    public Button claimBtn;

    bool isClaim;

    public void Initialize()
    {
        claimBtn.onClick.Add(OnClaim);
        SetActive(GetState());
    }

    public int GetState() => Prefs.GetInt(keyBox, 0);

    public void SetActive(int state)
    {
        Prefs.SetInt(keyBox, state);
        if (state is < 0 or > Open)
            return;

        isClaim = state == Closed;
        boxClose.SetActive(state == Closed);
        boxOpen.SetActive(state == Open);
    }

    public void OnClaim()
    {
        if (isClaim)
            SetActive(Open);
    }
}
