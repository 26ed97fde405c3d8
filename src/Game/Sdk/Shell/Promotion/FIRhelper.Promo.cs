namespace Nookery.Game;

// Which of the promoted games the buttons and lists show: they take turns, in the order of the stored list.
public sealed partial class FIRhelper
{
    const string PromoTurnKey = "mem_idx_promo_ed";

    static List<PromoGameOb> PromoGames => PromoGameOb.ReadList("cf_game_promo");

    public PromoGameOb? getGamePromo() => getListGamePromo(1).FirstOrDefault();

    public PromoGameOb? nextGamePromo()
    {
        Prefs.SetInt(PromoTurnKey, (Prefs.GetInt(PromoTurnKey) + 1) % Math.Max(1, PromoGames.Count));
        return getGamePromo();
    }

    public PromoGameOb? getGameHasIcon() => PromoGames.Find(game => ImageLoader.IsCached(game.getImg(0)));

    public List<PromoGameOb> getListGamePromo(int num)
    {
        var games = PromoGames;
        var turn = Prefs.GetInt(PromoTurnKey);
        return [.. games.Skip(turn).Concat(games.Take(turn)).Take(num)];
    }
}
