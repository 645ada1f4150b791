using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window with the maker's other games on two tabs, one of them for kids. Its template lists the games: each has an
/// icon with a <see cref="GameIcon"/>. A tap on an icon chooses a game, whose banner leads to the store.
/// </summary>
public sealed class MoreGamesScreen : Component
{
    /// <summary>The name of the tab with games for kids, as its object has it in the template.</summary>
    internal const string Kids = "Kids_Games";

    /// <summary>Settings key: the name of the tab that was shown last.</summary>
    private const string TabKey = "MoreGames_LastSelected";

    /// <summary>Seconds after a tap: without input, and until something happens.</summary>
    private const float InputPause = 0.7f,
        TapDelay = 0.3f;

    /// <summary>The tab with games for kids, and the one with all others.</summary>
    public SceneObject? KidsTab,
        GamesTab;

    /// <summary>
    /// One of the two above. After a tap on its title it is shown a moment later; until then no tap acts.
    /// </summary>
    private MoreGamesTab chosenTab = null!;

    /// <summary>The icons of both tabs.</summary>
    private List<GameIcon> icons = [];

    public GameIcon? SelectedGame { get; private set; }

    protected override void OnEnable()
    {
        icons = Object.GetAllInChildren<GameIcon>(withInactive: true);
        chosenTab = TabOf(Settings.GetText(TabKey));
        ShowChosenTab();
    }

    private MoreGamesTab TabOf(string name) => (name == Kids ? KidsTab : GamesTab)!.Require<MoreGamesTab>();

    private void ShowChosenTab()
    {
        KidsTab!.SetActive(chosenTab.Object == KidsTab);
        GamesTab!.SetActive(chosenTab.Object == GamesTab);
        Settings.SetText(TabKey, chosenTab.Object.Name);
    }

    /// <param name="tab">The name of the tab's object.</param>
    public void OnTabPressed(string tab)
    {
        if (!OtherGameTaps.TryTap(InputPause))
            return;
        if (chosenTab.Object.Name == tab)
            return;
        chosenTab.Unmark(SelectedGame);
        chosenTab = TabOf(tab);
        CallLater(nameof(ShowChosenTab), TapDelay);
    }

    // ---- The chosen game ----

    public void OnGameIconClick(string game)
    {
        if (OtherGameTaps.TryTap(InputPause))
            SelectGame(game);
    }

    /// <summary>Chooses a game on the chosen tab: marks its icon, shows its banner, and remembers it.</summary>
    /// <returns>False, with nothing changed, if this window has no such game.</returns>
    public bool SelectGame(string game)
    {
        if (icons.Find(one => one.GameName == game) is not { } icon)
            return false;
        chosenTab.Unmark(SelectedGame);
        SelectedGame = icon;
        Settings.SetText(MoreGamesTab.GameKeyOf(chosenTab.Object.Name), game);
        chosenTab.ShowChosenGame(icon);
        return true;
    }

    // ---- Store and close ----

    public void OnGameBannerClick()
    {
        if (OtherGameTaps.TryTap(InputPause))
            CallLater(nameof(OpenStorePage), TapDelay);
    }

    private void OpenStorePage()
    {
        if (SelectedGame != null)
            StorePage.Open(SelectedGame.PackageName);
    }

    public void OnCloseButtonPressed()
    {
        if (OtherGameTaps.TryTap(InputPause))
            CallLater(nameof(Close), TapDelay);
    }

    private void Close() => ScreenStack.Instance.Close(Object);
}
