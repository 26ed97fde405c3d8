namespace Nookery.Game;

/// <summary>The heart counter, with the time until the next heart and a way to buy more.</summary>
public class UIHeartDisplay : Component
{
    public SceneObject root;
    public Text heartCountText;
    public Text? heartCDText;
    public SceneObject? unlimitedHeartIcon;
    public Button buyHeartButton;
    public SceneObject plusIcon;

    int shownSecond;

    protected override void OnCreated() => buyHeartButton.onClick.Add(BuyHeart);

    protected override void OnEnabled()
    {
        DataManager.OnAddHeart += UpdateHeartText;
        UpdateDisplay();
        root.SetActive(HeartManager.Instance.IsEnable);
    }

    protected override void OnDisabled() => DataManager.OnAddHeart -= UpdateHeartText;

    protected override void OnFrame()
    {
        // The countdown is a new string each time, so it is asked for only when it can have changed.
        if (TimeHelper.Now.Second != shownSecond)
            UpdateDisplay();
    }

    public void UpdateDisplay()
    {
        var hearts = DataManager.Heart;
        var isUnlimited = HeartManager.Instance.HasUnlimitedHeart(out var timeLeft);
        var canBuy = hearts < HeartManager.MAX_HEART && !isUnlimited;
        shownSecond = TimeHelper.Now.Second;

        heartCountText.SetNumber(hearts);
        plusIcon.SetActive(canBuy);
        buyHeartButton.interactable = canBuy;
        unlimitedHeartIcon?.SetActive(isUnlimited);
        heartCDText?.text = isUnlimited ? timeLeft : HeartManager.Instance.GetTimeRemainingText();
    }

    public void BuyHeart() => UIManager.Instance.ShowPopup<UIBuyMoreHeartPopup>(UpdateDisplay);

    void UpdateHeartText(int current, int newValue, bool isUnlimited, float delay) => UpdateDisplay();
}
