/*
 * Checks that a paid order, a free step or a mission reward is neither lost nor granted twice,
 * wherever the game dies. `CrashesOf` prepares a game, performs one action and collects copies of
 * the data folder as that action writes to it; `Restart` starts the game on those copies, kills it
 * once more and runs the check. State that a test needs must be in place before the action,
 * because writes of the preparation are not meant to be recorded. Other tests damage the prefs or
 * block a file instead.
 */
using Microsoft.Data.Sqlite;
using Nookery.Services;
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

public class ExactlyOnceTests
{
    /// <summary>How each kind of purchase is reached, the coins that it brings, and what else must hold afterwards.</summary>
    static readonly Dictionary<string, (Func<GameRun, Button> Reach, int Coins, Func<bool> Holds)> kinds = new()
    {
        ["coins"] = (ReachCoins, 800, () => Packs.GetNumOfPurchase(PackType.GoldPack1) == 1),
        ["promo"] = (game => game.OpenPromo(PackType.StarterPack).packs[0].buyButton, 1400,
            () => Packs.GetNumOfPurchase(PackType.StarterPack) == 1),
        ["no ads"] = (game => Open<UIShopPopup>(game).removeAdsButton, 800,
            () => AdsHelper.isRemoveAds() && Packs.GetNumOfPurchase(PackType.RemoveAds) == 1),
        ["jar"] = (game => Open<UIStarLightJarPopup>(game).buyButton, 3000, () => DataManager.Star == 1500),
        ["membership"] = (game => Open<UIMembershipPromoPopup>(game).membershipPacks[0].buyButton, 200,
            () => GameManager.Instance.HasAnySubActivated() && AdsHelper.isRemoveAds(flagCheckGift: true)),
        ["buy all"] = (game => game.OpenOffer<UIMidiPack>(EPackName.RicherOffer).buyAllButton, 3200,
            () => GameRes.getRes(RES_type.HINT) == 4 && Packs.GetPackageData(EPackName.RicherOffer).countPurchase == 1),
        ["weekend"] = (game => game.OpenOffer<UIWeekendDealPopup>(EPackName.WeekendPack).bundlePack.buyButton, 1400,
            () => ShopFiles.Load<WeekendPackData>(WeekendPackManager.DATA_FILE, TypeSave.Encryption)!.purchasedThisWeek),
    };

    /// <summary>
    /// Seven kinds with two ways of checkout make fourteen cases.
    /// </summary>
    public static MatrixTheoryData<string, Checkout> Purchases => new(kinds.Keys, [Checkout.Sells, Checkout.StaysPending]);

    [Theory]
    [MemberData(nameof(Purchases))]
    public void A_paid_order_is_granted_once_after_whichever_write_the_game_ends(string kind, Checkout checkout)
    {
        var (reach, coins, holds) = kinds[kind];
        var remains = CrashesOf(game =>
        {
            // The stars are for the jar, which takes 1000 of the 2500 and so leaves the 1500 that
            // its entry in `kinds` expects.
            GameRes.AddRes(RES_type.STAR, 2500, "");
            (Store.Checkout, Store.PendingSeconds) = (checkout, 1);
            var button = reach(game);
            return () =>
            {
                game.Buy(button);
                // Outlasts the one second that an order may stay pending, so the recording reaches
                // the grant as well.
                game.Run(1.5f);
            };
        });

        var paid = 0;
        Restart(remains, () =>
        {
            // What was written before the store had the order is no part of the purchase.
            if (!File.Exists(DataFolder.PathOf(OrderBook.FileName)))
                return;

            paid++;
            Assert.Equal((coins, 1, true), (DataManager.Gold, Packs.Invoices.Count, holds()));
            // An order that is used up has left the book, and an empty book passes here; one that
            // remains has to be owned.
            Assert.All(Store.Book.orders, order => Assert.Equal(OrderState.Owned, order.state));
        });
        // Copies without an order book return early above, so this keeps the test from passing
        // with hardly a purchase checked.
        Assert.True(paid >= 3);
    }

    [Fact]
    public void An_order_that_comes_with_a_start_is_granted_once_after_whichever_write_that_start_ends()
    {
        List<string> remains = [];
        var setup = OnAFriday with
        {
            Coins = 0,
            BeforeStart = () =>
            {
                Store.Book.Add(new("nookery.starter_pack", PkgObject.Consumable, "$1.99", 0), OrderState.Paid, renews: false);
                // The recording begins with `OnStartGame`, so what is written earlier in the start
                // leaves no copy.
                GameEvent.OnStartGame += () => DataFolder.Written += () => remains.Add(Crashes.CopyOfData());
            },
        };
        new GameRun(setup).Dispose();
        Restart(remains, () => Assert.Equal((1400, 1, 0), (DataManager.Gold, Packs.Invoices.Count, Store.Book.orders.Count)));
    }

    [Theory]
    [InlineData("what the disk had not taken in before a power cut")]
    [InlineData("one unrelated entry")]
    [InlineData("all")]
    public void What_a_confirmed_order_brought_outlives_lost_prefs(string lost)
    {
        string copy;
        using (var game = new GameRun(OnAFriday with { Coins = 0 }))
        {
            game.Buy(ReachCoins(game));
            game.RunUntil(() => Store.Book.orders.Count == 0);
            game.ClosePopups();
            // The copy must show a finished purchase: the order has left the book and the coins
            // have reached the purse.
            game.RunUntil(() => DataManager.Gold == 800);
            copy = Crashes.CopyOfData();
        }

        var prefs = Path.Join(copy, "prefs.db");
        if (lost == "one unrelated entry")
        {
            using var store = new SqliteConnection($"Data Source={prefs};Pooling=false");
            store.Open();
            // Changes the sum but not the value beside it, so the two no longer agree. The count
            // of 1 proves that the row was there to be damaged.
            using var damage = new SqliteCommand("UPDATE prefs SET sum = sum + 1 WHERE key = 'curLevel'", store);
            Assert.Equal(1, damage.ExecuteNonQuery());
        }
        else
        {
            // SQLite keeps commits in the `-wal` file until a checkpoint moves them into the
            // database, so deleting it takes back the newest ones. With "all" the database goes
            // too, and the 800 coins have to come from other files in the folder.
            File.Delete(prefs + "-wal");
            if (lost == "all")
                File.Delete(prefs);
        }

        Crashes.Restart([copy], game =>
        {
            Assert.Equal((800, 1), (DataManager.Gold, Packs.Invoices.Count));
            // Starts a second time to show that coins which were brought back are not added again.
            game.Restart();
            Assert.Equal(800, DataManager.Gold);
        });
    }

    [Fact]
    public void An_order_is_kept_and_confirmed_although_a_file_of_the_shop_cannot_be_written()
    {
        using var game = new GameRun(OnAFriday with { Coins = 0 });
        // A directory of this name keeps a file of the same name from being created, which makes
        // the write of the invoices fail.
        Directory.CreateDirectory(Path.Join(game.Folder, IAPManager.InvoiceFile + ".new"));
        game.Buy(ReachCoins(game));
        game.RunUntil(() => Store.Book.orders.Count == 0, atMost: 3);
        game.Restart(killed: true);
        Assert.Equal((800, 1), (DataManager.Gold, Packs.Invoices.Count));
    }

    [Fact]
    public void A_free_step_is_either_taken_and_paid_or_neither()
    {
        var remains = CrashesOf(game =>
        {
            var step = game.OpenOffer<UIEndlessOffer>(EPackName.EndlessTreasurePack).Steps[0];
            return () => game.Tap(step.buyButton);
        });
        // A count of 0 wants 0 coins and a count of 1 wants 100, so a step that is marked but
        // unpaid, or paid but unmarked, breaks the equation.
        Restart(remains,
            () => Assert.Equal(100 * Packs.GetPackageData(EPackName.EndlessTreasurePack).countPurchase, DataManager.Gold));
    }

    [Fact]
    public void A_mission_is_either_claimed_and_paid_or_neither()
    {
        var remains = CrashesOf(_ =>
        {
            OfferMissionManager.Instance.ActiveOffer(EPackName.JourneyOffer);
            OfferMissionManager.Instance.ModifyProgress(EOfferMissionType.WinLevel, 2);
            return () => OfferMissionManager.Instance.ClaimReward(EPackName.JourneyOffer, 0, "journey_1", 0);
        });
        // The flag and the coins are read from the same copy: claimed goes with 400, unclaimed
        // with 0.
        Restart(remains, () => Assert.Equal(
            OfferMissionManager.Instance.GetPackData(EPackName.JourneyOffer)!.tiers[0].missions[0].isClaimed ? 400 : 0, DataManager.Gold));
    }

    /// <summary>Copies the data folder after every write of the action that <paramref name="prepare"/> gives.</summary>
    static List<string> CrashesOf(Func<GameRun, Action> prepare)
    {
        using var game = new GameRun(OnAFriday with { Coins = 0 });
        var act = prepare(game);
        // Gives the preparation time to finish its writes before the recording starts.
        game.Run(0.1f);
        return Crashes.During(() =>
        {
            act();
            game.Run(0.1f);
        });
    }

    static Button ReachCoins(GameRun game)
    {
        var shop = Open<UIShopPopup>(game);
        shop.ScrollToItem(OpenPopupType.CoinShop, 0.1f);
        // Outlasts the scroll of 0.1 s, so the button has come to rest before it is tapped.
        game.Run(0.3f);
        return shop.Cards[0].packs[0].buyButton;
    }

    static void Restart(List<string> copies, Action check)
    {
        Assert.True(copies.Count >= 3);
        Crashes.Restart(copies, game =>
        {
            // The first start on a copy may repair or finish the order. Killing that one too shows
            // that its work was stored and is not repeated.
            game.Restart(killed: true);
            check();
        }, OnAFriday with { BeforeStart = OnAFriday.BeforeStart + (() => Store.PendingSeconds = 0.5f) });
    }
}
