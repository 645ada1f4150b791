/*
 * Restores the tab that was open last and keeps the one chosen game, which the tab marks and a tap
 * on the banner opens in the store. A tap first has to pass OtherGameTaps.Accept; changing tabs,
 * opening the store and closing then run by method name through CallLater. The tab component is
 * looked up through selectedLayout at each use, so marks must be set and removed while
 * selectedLayout points to the right tab.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Other games on two tabs, one for kids. The template says which games there are: each icon has its <see cref="MoreAppsDetails"/>.</summary>
public sealed class NewMoreGamesScreen : Component
{
    internal const string Kids = "Kids_Games", Others = "Other_Games";

    private const string TabKey = "MoreGames_LastSelected";
    private const float Shut = 0.7f, TapDelay = 0.3f;

    public SceneObject? KidsLayout, GamesLayout, selectedLayout;

    private List<MoreAppsDetails> games = [];

    /// <summary>
    /// Keeps the old game after MarkAsDeSelected; only a MarkAsSelected that finds its game
    /// replaces it.
    /// </summary>
    public MoreAppsDetails? currentSelectedData { get; private set; }

    private NewMoreGames_Layout Tab => selectedLayout!.Require<NewMoreGames_Layout>();

    protected override void OnEnable()
    {
        games = Object.GetAllBelow<MoreAppsDetails>(true);
        // A stored name that fits neither constant leaves selectedLayout as it is. The two layout
        // objects must bear these names, since ActiveSelectedLayout stores the object's name.
        selectedLayout = Settings.GetText(TabKey, Others) switch
        {
            Kids => KidsLayout,
            Others => GamesLayout,
            _ => selectedLayout,
        };
        ActiveSelectedLayout();
    }

    public void ActiveSelectedLayout()
    {
        KidsLayout!.SetActive(selectedLayout == KidsLayout);
        GamesLayout!.SetActive(selectedLayout == GamesLayout);
        Settings.SetText(TabKey, selectedLayout!.Name);
    }

    public void OnLayoutChangePressed(string tab)
    {
        if (!OtherGameTaps.Accept(Shut) || selectedLayout!.Name == tab) return;
        // Must come before selectedLayout changes: Tab follows it, and the mark would otherwise be
        // taken from the new tab.
        MarkAsDeSelected();
        selectedLayout = tab == Kids ? KidsLayout : GamesLayout;
        CallLater(nameof(ActiveSelectedLayout), TapDelay);
    }

    // ---- The chosen game ----

    public void OnGameIconClick(string game)
    {
        if (OtherGameTaps.Accept(Shut)) MarkAsSelected(game);
    }

    /// <returns>False, with nothing changed, if there is no such game.</returns>
    public bool MarkAsSelected(string game)
    {
        if (games.Find(one => one.appName == game) is not { } found) return false;
        // Runs while currentSelectedData still holds the previous game, which is null at the first
        // choice.
        Tab.DeSelectLayout(currentSelectedData);
        currentSelectedData = found;
        Settings.SetText(NewMoreGames_Layout.GameKeyOf(selectedLayout!.Name), game);
        Tab.UpdateSelectedLayout(found);
        return true;
    }

    public void MarkAsDeSelected() => Tab.DeSelectLayout(currentSelectedData);

    // ---- Store and close ----

    public void OnGameBannerClick()
    {
        if (OtherGameTaps.Accept(Shut)) CallLater(nameof(OpenClickedBannerURL), TapDelay);
    }

    public void OpenClickedBannerURL()
    {
        if (currentSelectedData != null) StorePage.Open(currentSelectedData.googleUrl);
    }

    public void OnCloseButtonPressed()
    {
        if (OtherGameTaps.Accept(Shut)) CallLater(nameof(OnCloseClicked), TapDelay);
    }

    public void OnCloseClicked() => StackManager.instance.Close(Object);
}
