using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window with the maker's other games: those for everybody on one tab, those for kids on another. A template has a
/// layout for upright and one for wide windows, or only the wide one. In each, both tabs have their pages of icons
/// (<see cref="CataloguePages"/>).
/// </summary>
public sealed class GameCatalogue : Component
{
    /// <summary>Names of the layouts in the templates.</summary>
    private const string Portrait = "Portrait",
        Landscape = "Landscape";

    /// <summary>Seconds between a tap and what it does, and between a tap on a tab and its pages.</summary>
    private const float TapDelay = 0.3f,
        TabDelay = 0.1f;

    private CatalogueGames? games;

    /// <summary>
    /// What the template wants: the games that came with this one, or else the downloaded ones. As long as these are
    /// not here, the others are shown in any case: see <see cref="CatalogueGames.AreBuiltIn"/>.
    /// </summary>
    public bool IsBuiltIn { get; set; }

    /// <summary>Without a connection a tap brings a plain message, and not the window "ConnectionLostPopup".</summary>
    public bool HasOfflineMessage { get; set; }

    internal CatalogueGames Games => games ??= new CatalogueGames(IsBuiltIn);

    private bool HasKidsTab => Games.ForKids.Count > 0;

    /// <summary>A name of <see cref="CatalogueKeys"/>. The next catalogue opens with the same tab.</summary>
    private string OpenTab =>
        HasKidsTab && Settings.GetText(CatalogueKeys.LastTab) == CatalogueKeys.Kids
            ? CatalogueKeys.Kids
            : CatalogueKeys.Everybody;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        if (Games.AreBuiltIn)
            Settings.SetInt(CatalogueKeys.Opened, 1);
        ShowOpenTab();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    private void OnOrientationChanged(Orientation orientation) => ShowOpenTab();

    /// <summary>Shows the layout that suits the window, and the open tab in it.</summary>
    private void ShowOpenTab()
    {
        var isUpright = !OrientationDetector.IsLandscape && Object.Find(Portrait) != null;
        var layout = Object.Require(isUpright ? Portrait : Landscape);
        layout.ShowPart(CatalogueKeys.Everybody, OpenTab == CatalogueKeys.Everybody);
        layout.ShowPart(CatalogueKeys.Kids, OpenTab == CatalogueKeys.Kids);
        layout.Require("Head").Require<CatalogueHead>().Show(OpenTab, HasKidsTab);
        StoreChosenGame();

        Object.ShowPart(Portrait, isUpright);
        Object.ShowPart(Landscape, !isUpright);
    }

    /// <summary>Until the player has chosen a game on the open tab, the first one counts as chosen.</summary>
    private void StoreChosenGame()
    {
        if (Games.ChosenOn(OpenTab) is { } game)
            Settings.SetText(CatalogueKeys.GameOf(OpenTab), game.GameId);
    }

    // ---- Taps ----

    public void OnEverybodyButtonClick() => OnTabTapped(CatalogueKeys.Everybody);

    public void OnKidsButtonClick() => OnTabTapped(CatalogueKeys.Kids);

    private void OnTabTapped(string tab)
    {
        if (!OtherGameTaps.TryTap())
            return;
        Settings.SetText(CatalogueKeys.LastTab, tab);
        if (tab == CatalogueKeys.Kids)
            Settings.SetInt(CatalogueKeys.KidsTabOpened, 1);
        CallLater(nameof(ShowOpenTab), TabDelay);
    }

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnCloseButton), TapDelay);

    public void OnCloseButton() => ScreenStack.Instance.Close(Object);

    // ---- The store ----

    /// <summary>
    /// Icons call this that lead to the store at once. Others choose a game: <see cref="ChosenGame"/>.
    /// </summary>
    public void OnStoreIconClick(SceneObject icon) => OnGameTapped(Games.Find(icon.Name));

    internal void OnGameTapped(OtherGame? game)
    {
        if (game is not null && OtherGameTaps.TryTap())
            StartRoutine(VisitStore(game));
    }

    private IEnumerator<Wait> VisitStore(OtherGame game)
    {
        yield return Wait.Seconds(TapDelay);
        if (Internet.IsReachable)
            OtherGamesController.Instance.OpenStore(game);
        else
            ShowOfflineMessage();
    }

    private void ShowOfflineMessage()
    {
        if (HasOfflineMessage)
            ScreenStack.Instance.ShowMessage("txt_note", "msg_internet");
        else
            OtherGameTaps.ShowOfflineMessage();
    }
}
