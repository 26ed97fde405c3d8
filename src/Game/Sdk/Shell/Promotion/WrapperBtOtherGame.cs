/*
 * Each time it is enabled, it hides the button, chooses a game and shows it again only if that
 * game's first picture is cached.
 */
namespace Nookery.Game;

/// <summary>Shows one promoted game on a screen, and another when the screen comes back after a while.</summary>
public sealed class WrapperBtOtherGame : Component
{
    const int TurnMilliseconds = 90_000;

    public PromoGame gameOther;

    /// <summary>
    /// Zero until a first game has been found, so Choose keeps asking for one.
    /// </summary>
    long timeShoPromogame;
    PromoGameOb? gameProCurr;

    protected override void OnEnabled()
    {
        Log.Info("tesskit: promo showPromoGame 0");
        gameOther.Object.SetActive(false);
        if (Choose() is not { } game || !ImageLoader.IsCached(game.getImg(0)))
            return;

        var picture = ImageLoader.loadTexttureFromCache(game.getImg(0));
        // If the cached picture cannot be read, another game with an icon takes its place.
        if (picture is null && FIRhelper.Current?.getGameHasIcon() is { } other)
            (game, picture) = (other, ImageLoader.loadTexttureFromCache(other.getImg(0)));

        gameOther.Object.SetActive(true);
        gameOther.intitGame(gameProCurr = game);
        gameOther.show(ImageLoader.CreateSprite(picture));
    }

    PromoGameOb? Choose()
    {
        var now = GameHelper.CurrentTimeMilisReal();
        // Back after 60 seconds the game stays; after 95 the next is asked for, and null keeps the
        // current one.
        var fresh = timeShoPromogame < 1 ? FIRhelper.Current?.getGamePromo()
            : now - timeShoPromogame >= TurnMilliseconds ? FIRhelper.Current?.nextGamePromo()
            : null;

        if (fresh is not null)
            (gameProCurr, timeShoPromogame) = (fresh, now);
        return gameProCurr;
    }
}
