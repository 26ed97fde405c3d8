/*
 * Plays the game in a loop of small moves until the caller's condition holds. PlayUntil watches
 * for progress, lets Looks and CountUnasked see the screen, then calls Move and lets the game run
 * on a little. Move picks what is in front and leaves popups to Answer, rooms to PlayRoom, home to
 * LookAround and the remaining screens to PlayMiniGame. Too many moves without progress fail the
 * test.
 */
namespace Nookery.Game.Tests;

/// <summary>Plays from the first start on as a person would: looks at what is in front, and answers it with a tap.</summary>
sealed partial class Newcomer(GameRun game)
{
    const int PatientMoves = 400;
    /// <summary>
    /// Also the level from which TryMiniGame lets the player into the mini-games.
    /// </summary>
    const int LevelsPlayedByHand = 10;

    int reached;
    int movesSinceProgress;

    /// <summary>Wins every room at once, takes no gift and watches no ad, but buys each VIP room as it unlocks.</summary>
    public bool OnlyWins { get; init; }

    /// <summary>Called before every move.</summary>
    public Action? Looks { get; init; }

    public HashSet<Type> PopupsMet { get; } = [];

    public int AdsWatched { get; private set; }

    static DataManager Data => DataManager.Instance;

    /// <summary>
    /// The condition is asked before each move, so one that already holds means no move at all.
    /// </summary>
    public void PlayUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
            // Only a new highest level resets the count here; PlayRoom also resets it when a long
            // room advances. The move that follows counts as 1, so 400 moves may pass and the next
            // one fails.
            if (DataManager.Level > reached)
                (reached, movesSinceProgress) = (DataManager.Level, 0);

            if (++movesSinceProgress > PatientMoves)
                Assert.Fail($"A dead end at level {reached}, with: {string.Join(", ", Reach.All().Select(each => each.Object.Path))}");

            Looks?.Invoke();
            // Has to come before Move, whose tap could close an offer before it is counted, and
            // whose LookAround ends the counting.
            CountUnasked();
            Move();
            game.Run(0.7f);
        }
    }

    void Move()
    {
        // The branches below go from what covers the screen to what lies beneath it, and only the
        // first match acts. A room or the home screen gets its turn only when no ad, prompt,
        // tutorial, promo or popup is showing.
        var inReach = Reach.All();
        if (AdViewer.Placeholders.FullScreen is not null)
        {
            game.WatchAd();
            AdsWatched++;
        }
        else if (inReach.Find(each => each.Name == "close" && each.Object.Path.Contains("/prompts/")) is { } prompt)
        {
            game.Tap(prompt);
        }
        else if (TutorialCtrl.Instance.showTut)
        {
            TapFirst([.. inReach]);
        }
        else if (IAPManager.Instance.CurrentPromo is { isShowing: true } promo && Reach.Has(promo.btnClose))
        {
            PopupsMet.Add(promo.GetType());
            game.Tap(promo.btnClose!);
        }
        else if (Scenes.FindAll<PopupUI>().FindAll(popup => popup.isShowing) is [_, ..] popups)
        {
            // Takes the last showing popup that has a widget in reach. If none has, for instance
            // while one is still moving in, the move passes without a tap.
            if (popups.FindLast(popup => inReach.Exists(each => each.Object.IsWithin(popup.Object))) is { } front)
                Answer(front, inReach);
        }
        else if (game.IsInRoom)
        {
            PlayRoom();
        }
        else if (game.IsHome)
        {
            LookAround();
        }
        else
        {
            PlayMiniGame();
        }
    }

    void Answer(PopupUI front, List<Widget> inReach)
    {
        PopupsMet.Add(front.GetType());
        // Ads are taken only at levels 3, 6, 9 and so on, so the ways with and without an ad are
        // both walked.
        var takesAd = !OnlyWins && DataManager.Level % 3 == 0 && AdsHelper.Instance.isGift4Show("default", 1, isAll: true);
        var close = inReach.Find(each => each.Name == "close" && each.Object.IsWithin(front.Object));
        // Wishes are listed by preference, with null where an ad is not wanted. The order of the
        // cases matters too: a holiday's free play is chosen the first time its button is in
        // reach, and holidaysTried then sends later visits to the close button.
        Widget?[] wishes = front switch
        {
            UIWinPopup win when win.contentRewardObj.IsActive => [takesAd ? win.claimRewardBtn : null, win.closeRewardBtn],

            // The early rooms follow one another without a way past the home screen, where the first gifts wait.
            UIWinPopup win when DataManager.Level <= 7 => [win.btnHome],
            NeedlePopup win => [takesAd ? win.claimBtn : null, win.nextClaimBtn, win.nextBtn],
            UIPlayLevelPopup start => [lookedAroundAt == DataManager.Level ? start.playBtn : start.closeBtn],
            UIVipPromoPopup room => WantsVipRoom() ? [room.btnBuy, room.btnPlay, room.btnClose] : [room.btnClose],
            UIUnlockBooster gift => [gift.claimBtn],
            UIBuyBoosterPopup gift => [gift.claimBtn, gift.closeBtn],
            UIDailyRewardPopup calendar => [takesAd ? calendar.claimAdsBtn : null, calendar.claimBtn, calendar.closeBtn],
            UIOnlineRewardPopup gifts => [.. gifts.onlineRewards.SelectMany(row => (Widget[])[row.claimBtn, row.claimAdsBtn]), close],
            UIReceiveRewardPopup received => [received.closeButton],
            UIHolidayEvent holiday when Reach.Has(holiday.playFreeBtn) && holidaysTried.Add(holiday.holidayEventType) =>
                [holiday.playFreeBtn],
            UIHolidayEvent holiday => [holiday.closeBtn],
            UIWinHolidayEventPopup win => [win.claimBtn, win.nextLevelBtn],
            UIStarStreakPopup ladder => [ladder.btnCloseTut, ladder.btnClose],
            UIJoinMiniGame search => [search.btnJoin],
            UIPackPopup offer => [offer.closeBtn],
            _ => [close],
        };
        TapFirst(wishes);
    }

    void PlayRoom()
    {
        var level = game.Level;
        if (level.isPreview)
        {
            GameManager.Instance.BackToMenu();
        }
        else if (level.IsCompleted)
        {
            // Nothing is left to do in a finished room, so time passes until the win popup can be
            // answered by Move.
            game.Run(1);
        }
        else if (OnlyWins)
        {
            game.Cheats().CompleteLv();
        }
        else if (DataManager.Level <= LevelsPlayedByHand)
        {
            RoomHand.TakeTurns(game);
            if (level.CurrentHomeDecor?.items.Exists(game.IsPlaceable) == true && !level.IsPaused)
                game.Place();
        }
        else
        {
            // AutoPlay may stop at a pause long before the room is done. Comparing the step index
            // before and after keeps a room that needs many goes from counting as a dead end,
            // while one that is stuck still does.
            var steps = level.idxProcess;
            game.AutoPlay(until: () => level.IsCompleted || level.IsPaused);
            game.Hud.cheatPanel.SetActive(false);
            if (level.idxProcess > steps)
                movesSinceProgress = 0;
        }
    }

    /// <summary>
    /// An ordinary player buys while owning none or one, and from two on only closes the offer.
    /// </summary>
    bool WantsVipRoom() => OnlyWins || Data.listLevelsGame.Count(room => room.IsVIP && Data.CheckIsBuy(room.id)) < 2;

    bool TapFirst(params Widget?[] wishes)
    {
        // Taps at most one widget, the earliest wish in reach. False means that nothing was
        // tapped, which lets LookAround try its next idea.
        if (Array.Find(wishes, Reach.Has) is not { } widget)
            return false;

        game.Tap(widget);
        return true;
    }
}
