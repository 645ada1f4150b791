using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window with the maker's other games on two tabs, one of them for kids. Its template lists the games: each has an
/// icon with a <see cref="GameIcon"/>. A tap on an icon chooses a game, whose banner leads to the store.
/// </summary>
public sealed class MoreGamesScreen : Component
{
    /// <summary>The objects of the two tabs in the template. The last shown one is stored by this name, too.</summary>
    internal const string Kids = "Kids_Games",
        Others = "Other_Games";

    /// <summary>Settings key: the tab that was shown last.</summary>
    private const string TabKey = "MoreGames_LastSelected";

    /// <summary>Seconds after a tap: without input, and until something happens.</summary>
    private const float InputPause = 0.7f,
        TapDelay = 0.3f;

    public SceneObject? KidsTab,
        GamesTab;

    /// <summary>One of the two above.</summary>
    private MoreGamesTab shownTab = null!;

    /// <summary>The icons of both tabs.</summary>
    private List<GameIcon> icons = [];

    public GameIcon? SelectedGame { get; private set; }

    protected override void OnEnable()
    {
        icons = Object.GetAllBelow<GameIcon>(withInactive: true);
        shownTab = TabOf(Settings.GetText(TabKey));
        ShowTab();
    }

    private MoreGamesTab TabOf(string name) => (name == Kids ? KidsTab : GamesTab)!.Require<MoreGamesTab>();

    private void ShowTab()
    {
        KidsTab!.SetActive(shownTab.Object == KidsTab);
        GamesTab!.SetActive(shownTab.Object == GamesTab);
        Settings.SetText(TabKey, shownTab.Object.Name);
    }

    /// <param name="tab">The name of the tab's object.</param>
    public void OnTabPressed(string tab)
    {
        if (!OtherGameTaps.TryTap(InputPause))
            return;
        if (shownTab.Object.Name == tab)
            return;
        shownTab.Unmark(SelectedGame);
        shownTab = TabOf(tab);
        CallLater(nameof(ShowTab), TapDelay);
    }

    // ---- The chosen game ----

    public void OnGameIconClick(string game)
    {
        if (OtherGameTaps.TryTap(InputPause))
            SelectGame(game);
    }

    /// <summary>Marks a game on the shown tab and remembers it there.</summary>
    /// <returns>False, with nothing changed, if no tab has such a game.</returns>
    public bool SelectGame(string game)
    {
        if (icons.Find(one => one.GameName == game) is not { } icon)
            return false;
        shownTab.Unmark(SelectedGame);
        SelectedGame = icon;
        Settings.SetText(MoreGamesTab.GameKeyOf(shownTab.Object.Name), game);
        shownTab.ShowChosenGame(icon);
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
