using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Other games on two tabs, one for kids. The template says which games there are: each icon has its <see cref="GameIcon"/>.</summary>
public sealed class MoreGamesScreen : Component
{
    internal const string Kids = "Kids_Games", Others = "Other_Games";

    private const string TabKey = "MoreGames_LastSelected";
    private const float Shut = 0.7f, TapDelay = 0.3f;

    public SceneObject? KidsTab, GamesTab, SelectedTab;

    private List<GameIcon> games = [];

    public GameIcon? SelectedGame { get; private set; }

    private MoreGamesTab Tab => SelectedTab!.Require<MoreGamesTab>();

    protected override void OnEnable()
    {
        games = Object.GetAllBelow<GameIcon>(true);
        SelectedTab = Settings.GetText(TabKey, Others) switch
        {
            Kids => KidsTab,
            Others => GamesTab,
            _ => SelectedTab,
        };
        ShowSelectedTab();
    }

    public void ShowSelectedTab()
    {
        KidsTab!.SetActive(SelectedTab == KidsTab);
        GamesTab!.SetActive(SelectedTab == GamesTab);
        Settings.SetText(TabKey, SelectedTab!.Name);
    }

    public void OnTabPressed(string tab)
    {
        if (!OtherGameTaps.TryTap(Shut) || SelectedTab!.Name == tab) return;
        DeselectGame();
        SelectedTab = tab == Kids ? KidsTab : GamesTab;
        CallLater(nameof(ShowSelectedTab), TapDelay);
    }

    // ---- The chosen game ----

    public void OnGameIconClick(string game)
    {
        if (OtherGameTaps.TryTap(Shut)) SelectGame(game);
    }

    /// <returns>False, with nothing changed, if there is no such game.</returns>
    public bool SelectGame(string game)
    {
        if (games.Find(one => one.GameName == game) is not { } found) return false;
        Tab.DeselectGame(SelectedGame);
        SelectedGame = found;
        Settings.SetText(MoreGamesTab.GameKeyOf(SelectedTab!.Name), game);
        Tab.SelectGame(found);
        return true;
    }

    public void DeselectGame() => Tab.DeselectGame(SelectedGame);

    // ---- Store and close ----

    public void OnGameBannerClick()
    {
        if (OtherGameTaps.TryTap(Shut)) CallLater(nameof(OpenStorePage), TapDelay);
    }

    public void OpenStorePage()
    {
        if (SelectedGame != null) StorePage.Open(SelectedGame.PackageName);
    }

    public void OnCloseButtonPressed()
    {
        if (OtherGameTaps.TryTap(Shut)) CallLater(nameof(OnCloseClicked), TapDelay);
    }

    public void OnCloseClicked() => ScreenStack.Instance.Close(Object);
}
