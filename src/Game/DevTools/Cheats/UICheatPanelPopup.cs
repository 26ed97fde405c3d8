/*
 * Binds the popup's buttons and number fields once in Initialize, and sets fresh numbers whenever
 * Show runs. Accepted input is kept in integer fields, which the button handlers read when
 * pressed; only the roller amount is read straight from its text. The bundle test runs as a
 * routine of this popup, so TestLoadLevel and CancelTest both stop the running one first.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>The testers' popup at home: jump to a level, play any room, take coins, and see whether every room loads.</summary>
public sealed class UICheatPanelPopup : PopupUI
{
    const int CoinsOfAPress = 10_000;
    const int NewerThanAnyVersion = 999_999_999;

    public Button closeBtn;
    public Button restoreBtn;
    public Button getCoinBtn;
    public Button chestBtn;
    public TextInput levelInputField;
    public Button applyLevelBtn;
    public TextInput startLevelInputField;
    public TextInput endLevelInputField;
    public Button testLevelBtn;
    public Button testAllLevelBtn;
    public Button cancelTestBtn;
    public Text decsText;
    public SceneObject panelLoad;
    public TextInput rollerInputField;
    public Button addRoller;
    public TextInput idMapInputField;
    public Button playMapBtn;
    public Button ShowOfferBtn;
    public Dropdown packName;

    /// <summary>
    /// The last accepted numbers; rejected text leaves them as they were. Levels count from 1, and
    /// levelunlock may be one past the last level, which stands for all of them won.
    /// </summary>
    int levelunlock;
    int startLevel;
    int endLevel;
    int idMap;

    static DataManager Player => DataManager.Instance;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
        Bind(restoreBtn, () => uiManager.ShowPopup<UITestServerPopup>());
        Bind(getCoinBtn, () => DataManager.AddCoin(CoinsOfAPress, ""));
        Bind(chestBtn, OpenChest);
        Bind(applyLevelBtn, OnApplyLevel);
        // The fields include both ends and count from 1, while TestLoadLevel counts from 0 and
        // leaves its end out: 3 and 5 become 2..5, the third to fifth levels.
        Bind(testLevelBtn, () => TestLoadLevel(startLevel - 1, endLevel));
        Bind(testAllLevelBtn, () => TestLoadLevel(0, Player.GetTotalLevel()));
        Bind(cancelTestBtn, CancelTest);
        Bind(addRoller, AddRoller);
        Bind(playMapBtn, PlayMap);
        Bind(ShowOfferBtn, ClickBtnUpdate);

        OnNumber(levelInputField, number => levelunlock = number);
        OnNumber(startLevelInputField, number => startLevel = number);
        OnNumber(endLevelInputField, number => endLevel = number);
        OnNumber(idMapInputField, number => idMap = number);
        packName.SetOptions(Enum.GetNames<EPackName>());
    }

    /// <summary>
    /// Proposes the level after those in the player's data. The map id is kept from the last time.
    /// </summary>
    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        (startLevel, endLevel, levelunlock) = (1, 1, Player.GetLevelsData().Count + 1);
        ShowNumbers();
        CancelTest();
    }

    /// <summary>
    /// Null for empty or unreadable text, for zero and negatives, and for a number too large for an
    /// int.
    /// </summary>
    static int? Positive(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) && number > 0 ? number : null;

    void OnNumber(TextInput field, Action<int> take) => field.onEndEdit.Add(text =>
    {
        if (Positive(text) is { } number)
            take(number);

        ShowNumbers();
    });

    // The fields always say what the buttons would do.
    void ShowNumbers()
    {
        // With 40 levels, 99 becomes 41. The other numbers are not limited here.
        levelunlock = Math.Min(levelunlock, Player.GetTotalLevel() + 1);
        levelInputField.SetQuietly($"{levelunlock}");
        startLevelInputField.SetQuietly($"{startLevel}");
        endLevelInputField.SetQuietly($"{endLevel}");
        idMapInputField.SetQuietly(idMap > 0 ? $"{idMap}" : "");
    }

    void OnApplyLevel()
    {
        DataManager.SetLevel(levelunlock, "X");
        DataManager.curLevel = levelunlock;
        // Progress is replaced, not extended: for level 5 the first four levels are handed over as
        // finished, and for level 1 none. It must come before SaveData.
        Player.ModifyListDataLevel(Player.listLevelsGame.Take(levelunlock - 1).Select(won => new DataMap(won.id) { isFinished = true }));
        Player.SaveData();
        GameManager.Instance.BackToMenu();
        Hide();
    }

    void PlayMap()
    {
        // An id that no level has leaves the popup open and starts nothing.
        if (Player.GetInfoLevelById(idMap) is null)
            return;

        GameManager.Instance.LoadIdMap(idMap);
        Hide();
    }

    void AddRoller()
    {
        if (Positive(rollerInputField.text) is not { } amount)
            return;

        DataManager.AddPaintRoller(amount, "test");
        uiManager.GetScreenActive<UIMainMenuScreen>()?.UpdateProcess();
        Hide();
    }

    void OpenChest()
    {
        Hide();
        uiManager.ShowPopup<UIProcessPiggyPopup>();
    }

    void ClickBtnUpdate()
    {
        SDKManager.Instance.ShowStoredUpdate(NewerThanAnyVersion);
        Hide();
    }

    /// <summary>Tests the places from <paramref name="start"/> up to, but without, <paramref name="end"/>.</summary>
    void TestLoadLevel(int start, int end)
    {
        // Two tests at once would write over each other's lines in decsText.
        StopRoutines();
        panelLoad.SetActive(true);
        // Take cuts a range that runs past the list and gives nothing when the start is not before
        // the end; the routine then reports that nothing was tested.
        Run(BundleTest.Steps([.. Player.listLevelsGame.Take(start..end)], decsText));
    }

    void CancelTest()
    {
        StopRoutines();
        panelLoad.SetActive(false);
    }
}
