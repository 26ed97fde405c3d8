/*
 * Draws the progress towards the next step and, where there is an arrival, plays the show of new
 * rollers. Initialize wires the button; SetUpInfo then draws the old count and starts
 * AnimateProgress, which settles the climbed steps first, fills the bar, and goes on either to
 * ClaimReward and AfterClaim or to the move of the marker. Lock and Unlock enclose the show, and
 * IsCounting keeps OnFrame from ending the streak meanwhile.
 */
namespace Nookery.Game;

/// <summary>
/// The bar of the star streak. The one at home also keeps its time, counts the new rollers in and pays the steps that they fill;
/// while the ladder runs, it is the one that calls for the offers of a return.
/// </summary>
public sealed class ProcesStarStreak : Component
{
    const string PromiseName = "star_streak_steps";

    public Text txtProcess;
    public Image imgProcess;
    public StepPrize reward;
    public Button btnStarStreak;
    public Text txtXbonus;
    public SceneObject timeObj;
    public Text txtTime;
    public SceneObject iconRoller;
    public ParticleEmitter vfxReward;
    public ParticleEmitter vfxStar1;
    public ParticleEmitter vfxStar2;
    public ClipPlayer animFillX;
    public MultiplierTrack multipliers;

    /// <summary>Only the bar at home has it.</summary>
    public RollerArrival? arrival;

    // Climbed and promised, but not yet handed over.
    readonly List<InfoRewardData> completed = [];
    DateTime dateTime;

    /// <summary>True from the first roller in the air until the home screen is the player's again.</summary>
    public bool IsCounting { get; private set; }

    bool updateTime => arrival is not null;

    static int Wins => DataManager.countStreak;

    protected override void OnEnabled()
    {
        if (updateTime)
            dateTime = StarStreak.PrepareEndTime();
    }

    protected override void OnFrame()
    {
        if (!updateTime)
            return;

        // The clock may have been set since.
        if (dateTime <= TimeHelper.Now && !IsCounting)
            dateTime = StarStreak.PrepareEndTime();

        var left = dateTime - TimeHelper.Now;
        txtTime.SetDaysAndHours(left, whenOver: "00:00:00");
        // A streak that runs out during the show is reset and hidden only after it.
        if (left > TimeSpan.Zero || IsCounting)
            return;

        if (DataManager.CheckActiveRollerStreak())
            DataManager.ResetRollerStreak();
        Object.SetActive(false);
    }

    /// <summary>
    /// A show that is cut short does not reach its own Unlock, which would leave the button dead
    /// and IsCounting true.
    /// </summary>
    protected override void OnDisabled() => Unlock();

    public void Initialize()
    {
        btnStarStreak.onClick.Add(OnStarStreak);
        timeObj.SetActive(updateTime);
    }

    public void SetUpInfo()
    {
        // Stops a show that is still running before the bar is drawn anew, and undoes its lock.
        // Steps that it had not paid stay in the completed list for the next run.
        StopRoutines();
        Unlock();
        animFillX.Play("FillXIdle");
        txtXbonus.text = $"X{StarStreak.BonusAfter(Wins - 1)}";

        // Fewer rollers than remembered, such as 5 after 30, cannot be a gain, so the count starts
        // again from 0.
        if (updateTime && StarStreak.Rollers < DataManager.countRollerOld)
            DataManager.countRollerOld = 0;

        // The bar at home starts from the old count so that the gain can be animated: 12
        // remembered with 10 spent shows 2. Other bars show the present count at once.
        var shown = Math.Max((updateTime ? DataManager.countRollerOld : StarStreak.Rollers) - StarStreak.RollersSpent, 0);
        ShowStep(StarStreak.Step, shown);
        if (arrival is not null && IsRunning && DataManager.CheckActiveRollerStreak())
            Run(AnimateProgress(arrival, shown));
    }

    static void OnStarStreak()
    {
        TapSound.Play();
        UIManager.Instance.ShowPopup<UIStarStreakPopup>();
    }

    // All is settled before anything moves, so the game may end at any moment of the show.
    IEnumerator<Wait> AnimateProgress(RollerArrival cover, int shown)
    {
        // Both are read first, since the next line overwrites the old count and would hide the
        // news.
        var (wins, hasNews) = (Wins, StarStreak.Rollers > DataManager.countRollerOld);
        DataManager.countRollerOld = StarStreak.Rollers;
        var climbed = StarStreak.ClimbFullSteps();
        completed.AddRange(climbed);
        // The whole list is promised, with any steps left over from a show that was stopped.
        if (completed.Count > 0)
            DataManager.Instance.Promise(PromiseName, StarStreak.RewardsOf(completed));

        if (hasNews)
        {
            Lock(isDark: true);
            // The bonus to count up from. Three wins go from BonusAfter(1) to BonusAfter(2), and a
            // first win starts from 0. From StepCount wins on, both values are the same.
            var before = wins >= multipliers.StepCount ? StarStreak.BonusAfter(wins - 1) : wins > 1 ? StarStreak.BonusAfter(wins - 2) : 0;
            yield return Wait.For(Run(cover.Present(before, StarStreak.BonusAfter(wins - 1), iconRoller, vfxStar2)));
            yield return Wait.For(Run(FillSteps(climbed, shown)));
        }

        if (completed.Count > 0)
        {
            // From here AfterClaim lifts the lock and calls for the next popups, so the routine
            // must not do so too.
            ClaimReward();
            yield break;
        }

        if (hasNews && wins < multipliers.StepCount)
            yield return Wait.For(Run(MoveMarker()));

        Unlock();
        GameManager.Instance.ShowPopupMainMenu();
    }

    IEnumerator<Wait> FillSteps(List<InfoRewardData> climbed, int shown)
    {
        // The first step fills from the shown count and later ones from 0. With steps of 10 and 15
        // and 4 shown, the bar runs 4 to 10, then 0 to 15, and then takes the remainder.
        foreach (var step in climbed)
        {
            yield return Wait.For(Run(Fill(step, shown, step.paintroller)));
            AudioManager.Instance.PlayOneShot("correct", 1);
            vfxReward.Restart();
            shown = 0;
        }

        if (DataManager.CheckActiveRollerStreak())
            yield return Wait.For(Run(Fill(StarStreak.Step, shown, StarStreak.Rollers - StarStreak.RollersSpent)));
        else
            yield return Wait.Seconds(0.2f);
    }

    IEnumerator<Wait> Fill(InfoRewardData step, int from, int to)
    {
        ShowStep(step, from);
        for (var t = 0f; t < 1; t += Time.Delta)
        {
            ShowProgress(float.Lerp(from, to, t), step.paintroller);
            yield return Wait.Frame;
        }

        // The loop ends before t = 1 is drawn, so the exact end is written here.
        ShowProgress(to, step.paintroller);
    }

    IEnumerator<Wait> MoveMarker()
    {
        Lock(isDark: false);
        // With 3 wins the marker is set on place 2 and slides to 3. With none, Mark raises the -1
        // to 0.
        var next = Math.Clamp(Wins, 0, multipliers.StepCount - 1);
        multipliers.Mark(next - 1);
        animFillX.Play("FillXIn");
        yield return Wait.Seconds(1);

        multipliers.Slide(next, 0.5f, () =>
        {
            txtXbonus.text = $"X{StarStreak.BonusAfter(next)}";
            vfxStar1.Restart();
            AudioManager.Instance.PlayOneShot("correct", 1);
        });
        // Longer than the slide of 0.5 seconds, so the marker lands before the bar's closing clip.
        yield return Wait.Seconds(0.75f);

        animFillX.Play("FillXOut");
        yield return Wait.Seconds(1);
        Unlock();
    }

    void ClaimReward()
    {
        // The rewards are taken from the list before it is cleared, and clearing it keeps the next
        // run from paying them again.
        var rewards = StarStreak.RewardsOf(completed);
        completed.Clear();
        DataManager.Instance.Withdraw(PromiseName);
        if (rewards.Length > 0)
            GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.popup, "reward_starstreak", "main_menu", AfterClaim, rewards);
        else
            AfterClaim();
    }

    void AfterClaim()
    {
        Unlock();
        // The climb may have ended the ladder, and then there is no progress left to show.
        if (!DataManager.CheckActiveRollerStreak())
            Object.SetActive(false);

        var movesMarker = IsRunning && Wins < multipliers.StepCount - 1;
        if (movesMarker)
            Run(MoveMarker());
        // MoveMarker waits 1 + 0.75 + 1 = 2.75 seconds, so a delay of 3 lets it finish first.
        GameManager.Instance.ShowPopupMainMenu(movesMarker ? 3 : 1.25f);
    }

    void ShowStep(InfoRewardData step, int rollers)
    {
        ShowProgress(rollers, step.paintroller);
        reward.Show(step, isFull: rollers >= step.paintroller);
    }

    void ShowProgress(float rollers, int needed)
    {
        imgProcess.fill = StarStreak.Share(rollers, needed);
        // Rounded for the moving bar: 3.4 of 10 reads "3/10".
        txtProcess.text = $"{(int)MathF.Round(rollers)}/{needed}";
    }

    void Lock(bool isDark)
    {
        (IsCounting, btnStarStreak.interactable) = (true, false);
        arrival?.Cover(isDark);
    }

    /// <summary>
    /// May run without a Lock before it, as in SetUpInfo and OnDisabled.
    /// </summary>
    void Unlock()
    {
        (IsCounting, btnStarStreak.interactable) = (false, true);
        arrival.OrNull()?.Lift();
    }
}
