/*
 * Fills a row of PromoGame views, each time it is enabled, with the next games that FIRhelper
 * hands out.
 */
namespace Nookery.Game;

/// <summary>A row of promoted games, hidden while there are none.</summary>
public sealed class ListOtherGame : Component
{
    public SceneObject obList;
    public Sprite? spGameDef;
    public int numOfItem = 3;

    /// <summary>The first view; the others are its copies.</summary>
    public PromoGame obPref;

    readonly List<PromoGame> listGames = [];

    protected override void OnEnabled()
    {
        // Views are kept between showings, so copies are made only while there are too few.
        while (listGames.Count < numOfItem)
            listGames.Add(listGames.Count == 0 ? obPref : obPref.Object.Copy(obPref.Object.Parent).Get<PromoGame>()!);

        // Without a FIRhelper the list is empty, which hides the row.
        var games = FIRhelper.Current?.getListGamePromo(numOfItem) ?? [];
        obList.SetActive(games.Count > 0);
        foreach (var (index, view) in listGames.Index())
        {
            view.Object.SetActive(index < games.Count);
            // Fewer games than views may come back; the spare views stay switched off.
            if (index >= games.Count)
                continue;

            view.spDefault = spGameDef ?? view.spDefault;
            view.intitGame(games[index]);
            view.show();
        }
    }
}
