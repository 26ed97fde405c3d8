namespace Nookery.Game;

/// <summary>A popup that pays for a win, plainly or for an ad times what a swinging needle points at, and then moves on once.</summary>
public abstract class NeedlePopup : PopupUI
{
    protected const string Placement = "win_popup";

    public Button nextClaimBtn;
    public Button claimBtn;
    public Button nextBtn;
    public Text increaseRateTxt;
    public Text cointClaimTxt;
    public Text cointClaimTxt1;
    public CanvasRect arrowRect;

    /// <summary>The needle swings by this many degrees to either side.</summary>
    public float valueAngleStart = 74;

    /// <summary>Degrees a second.</summary>
    public float speedTurn = 170;

    /// <summary>As the dial is drawn.</summary>
    public XReward[] xRewards = [.. ((int[])[2, 3, 5, 3, 2]).Select(static (rate, zone) =>
        new XReward { increaseRate = rate, valueAngleStart = 75 - 30 * zone, valueAngleEnd = 45 - 30 * zone })];

    public SceneObject randomObj;
    public ResourcesFx resourcesFx;
    public AnimHander animHeader;

    XReward? xReward;
    float valueAngle;
    bool turnRight;
    bool isLeaving;

    public int coinBonus { get; private set; }

    protected static GameManager Game => GameManager.Instance;

    protected static DataManager Data => DataManager.Instance;

    /// <summary>The name under which its coins are promised and logged.</summary>
    protected abstract string Bonus { get; }

    protected bool isTurn { get; set; }

    /// <summary>The bonus of this showing has been paid, or is in the air.</summary>
    protected bool isClaim { get; set; }

    protected override void OnFrame()
    {
        if (!isTurn)
            return;

        if (Math.Abs(valueAngle) >= valueAngleStart)
            turnRight = valueAngle > 0;

        PointAt(valueAngle + (turnRight ? -speedTurn : speedTurn) * Time.Delta);
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(nextClaimBtn, NextClaim);
        Bind(claimBtn, ClaimBonus);
        Bind(nextBtn, NextLevel);
    }

    public void ActionArrow()
    {
        isTurn = true;
        xReward = null;
        PointAt(valueAngleStart);
    }

    public XReward GetReward(float angle)
    {
        foreach (var zone in xRewards)
        {
            if (zone.valueAngleEnd <= angle && angle <= zone.valueAngleStart)
                return zone;
        }

        return xRewards[0];
    }

    public void NextClaim()
    {
        TapSound.Play();
        if (!Game.CheckConnect() || isClaim)
            return;

        Pay(coinBonus, Bonus, nextClaimBtn, afterwards: () => CallAfter(0.75f, NextLevel));
    }

    public void ClaimBonus()
    {
        TapSound.Play();
        if (!Game.CheckConnect() || isClaim)
            return;

        // The needle stands while the ad runs, and swings on if that ends without a reward.
        isTurn = false;
        PopupAds.ShowRewarded(Placement, PayMultiplied, onGone: () => isTurn = !isClaim);
    }

    public void NextLevel()
    {
        if (!isShowing || isLeaving)
            return;

        TapSound.Play();
        isLeaving = Game.CheckConnect();
        if (isLeaving)
            MoveOn();
        else
            SetActiveBtnNext();
    }

    protected abstract void MoveOn();

    /// <summary>Begins a showing with so many coins to claim.</summary>
    protected void Offer(int coins)
    {
        coinBonus = coins;
        cointClaimTxt1.SetNumber(coins);
        isClaim = isLeaving = false;
        ActionArrow();
        ShowClaims(true);
    }

    protected void Credit(int coins)
    {
        Data.Withdraw(Bonus);
        DataManager.AddCoin(coins, "");
    }

    void PayMultiplied()
    {
        if (isClaim)
            return;

        claimBtn.Object.SetActive(false);
        nextClaimBtn.Object.SetActive(false);
        Pay(coinBonus * GetReward(valueAngle).increaseRate, "watch_ad_reward", claimBtn, afterwards: SetActiveBtnNext);
    }

    void Pay(int coins, string where, Button from, Action afterwards)
    {
        isClaim = true;
        isTurn = false;
        Data.Promise(Bonus, new DataResource(RES_type.GOLD, coins));
        resourcesFx.PlayClaimCoinFx(Arrived, from.Object);

        void Arrived()
        {
            Credit(coins);
            LogTracker.LogResEarn("reward", where, [new DataResource(RES_type.GOLD, coins)]);
            if (isShowing && IsRunning)
                afterwards();
        }
    }

    void SetActiveBtnNext() => ShowClaims(false);

    void ShowClaims(bool areOpen)
    {
        nextClaimBtn.Object.SetActive(areOpen);
        claimBtn.Object.SetActive(areOpen);
        randomObj.SetActive(areOpen);
        nextBtn.Object.SetActive(!areOpen);
    }

    void PointAt(float angle)
    {
        // Past either end it would be in no zone, and the far end would flash the first zone's factor.
        valueAngle = Math.Clamp(angle, -valueAngleStart, valueAngleStart);
        arrowRect.Object.LocalAngles = new(0, 0, valueAngle);

        var zone = GetReward(valueAngle);
        if (zone == xReward)
            return;

        xReward = zone;
        increaseRateTxt.SetKey("claim_x", zone.increaseRate);
        cointClaimTxt.SetNumber(coinBonus * zone.increaseRate);
    }
}
