using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window with the maker's other games: a section for everybody and one for kids, each with pages of icons. There are
/// four such windows; what sets them apart is said by their templates. A template has a layout for upright and one for
/// wide windows, or only the wide one.
/// </summary>
public sealed partial class GameCatalogue : Component
{
    /// <summary>Names of the layouts in the templates.</summary>
    private const string Portrait = "Portrait",
        Landscape = "Landscape";

    private const float AlignTime = 0.01f,
        FrameDelay = 0.3f,
        TabDelay = 0.1f,
        TapDelay = 0.3f;

    public static GameCatalogue? Instance;

    // ---- Set by the templates ----

    /// <summary>
    /// True: shows the games that came with this one, and a tap on an icon leads to the store. False: shows the
    /// downloaded games, and a tap on an icon chooses a game, whose banner leads to the store.
    /// </summary>
    public bool IsBuiltIn { get; set; }

    /// <summary>A section with only one page has no dot for it.</summary>
    public bool HidesSingleDot { get; set; }

    [Names(NameOf.Picture)]
    public string CurrentDot = "",
        OtherDot = "",
        OpenArrow = "",
        ShutArrow = "";

    /// <summary>Colours of the texts on the two tabs.</summary>
    public Color ShownTabColor = Color.White,
        OtherTabColor = Color.White;

    /// <summary>Says above the games that more levels are on their way.</summary>
    public bool AreAllLevelsCompleted { get; set; }

    // ---- State ----

    private readonly List<SceneObject> layouts = [];
    private Section everybody = null!,
        kids = null!,
        shown = null!;

    /// <summary>Also true for a catalogue of downloaded games as long as none is here.</summary>
    private bool showsBuiltInGames;

    /// <summary>The name of the shown layout.</summary>
    public string CurrentLayout { get; private set; } = "";

    public string SelectedSectionName => shown.Name;

    private static OtherGamesController Lists => OtherGamesController.Instance;

    private Section[] Sections => [everybody, kids];

    /// <summary>The games for everybody or those for kids, with a view for each layout.</summary>
    private sealed class Section(string name, List<OtherGame> games)
    {
        internal string Name => name;

        internal List<OtherGame> Games => games;

        internal Dictionary<string, CatalogueView> Views { get; } = [];

        /// <summary>
        /// The id of the game that was chosen last, or of the first one if that game is gone; empty if there are no
        /// games.
        /// </summary>
        internal string ChosenGame
        {
            get
            {
                var stored = Settings.GetText(CatalogueKeys.GameOf(name));
                return (games.Find(game => game.GameId == stored) ?? games.FirstOrDefault())?.GameId ?? "";
            }
        }
    }

    private CatalogueView ViewOf(Section section) => section.Views[CurrentLayout];

    // ---- Opening ----

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            // One catalogue is open already.
            Destroy(Object);
            return;
        }

        Instance = this;
        showsBuiltInGames = IsBuiltIn || Lists.ShownGames.Count == 0;
        everybody = new Section(
            CatalogueKeys.Everybody,
            [.. showsBuiltInGames ? Lists.BuiltInGames : Lists.ShownGames]
        );
        kids = new Section(CatalogueKeys.Kids, [.. Lists.KidsGames]);
        var wasKidsShown = Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Everybody) != CatalogueKeys.Everybody;
        shown = wasKidsShown && kids.Games.Count > 0 ? kids : everybody;
        FindLayouts();
        secondsPerPage = ReadSecondsPerPage();
    }

    private void FindLayouts()
    {
        foreach (var name in new[] { Portrait, Landscape })
        {
            if (Object.Find(name) is not { } layout)
                continue;
            layouts.Add(layout);
            foreach (var section in Sections)
            {
                var view = section.Views[name] = new CatalogueView(layout.Require(section.Name));
                view.Frame.Require<SwipeArea>().Swiped += OnSwipe;
            }

            if (IsBuiltIn && name == Portrait)
                ShortenKids(layout.Require(kids.Name));
        }
    }

    /// <summary>
    /// The upright page has four rows with four games each. If the games for kids need only three rows, their panel is
    /// a row shorter.
    /// </summary>
    private void ShortenKids(SceneObject section)
    {
        const int threeRows = 12;
        const float rowHeight = 175;
        if (kids.Games.Count > threeRows)
            return;
        var (panel, dots) = (section.Require("panel"), section.Require("BottomPart/Pagging"));
        panel.Rect!.SetSize(panel.Rect.Size - new Vector2(0, rowHeight));
        // The upper edge stays where it is.
        panel.AnchoredPosition += new Vector2(0, rowHeight / 2);
        dots.AnchoredPosition += new Vector2(0, rowHeight);
    }

    protected override void OnEnable()
    {
        if (Instance != this)
            return;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        if (showsBuiltInGames)
            Settings.SetInt(CatalogueKeys.Opened, 1);
        foreach (var layout in layouts)
        {
            layout.ShowPart("Head/TopPanel", kids.Games.Count > 0);
            layout.ShowPart("Head/OurGames", kids.Games.Count == 0);
            layout.ShowPart("Head/MoreLevelsComming", AreAllLevelsCompleted);
        }

        if (Settings.GetInt(CatalogueKeys.KidsTabOpened) == 1)
            HideBadges();
        ShowLayout(OrientationDetector.Instance.CurrentOrientation);
        ShowTab();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnCloseButton), TapDelay);

    public void OnCloseButton() => ScreenStack.Instance.Close(Object);

    // ---- Layouts ----

    private void OnOrientationChanged(int orientation)
    {
        ShowLayout(orientation);
        foreach (var section in Sections)
        {
            ViewOf(section).Align(AlignTime);
            MarkPage(section);
            RestartTimer(section);
        }

        CallLater(nameof(PlaceFrame), FrameDelay);
    }

    private void ShowLayout(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft || !everybody.Views.ContainsKey(Portrait);
        CurrentLayout = isWide ? Landscape : Portrait;
        foreach (var layout in layouts)
            layout.SetActive(layout.Name == CurrentLayout);
        foreach (var section in Sections)
            if (!ViewOf(section).IsBuilt)
                BuildPages(section);
    }

    private void BuildPages(Section section)
    {
        ViewOf(section).Build(section.Games, game => PictureOf(section, game), HidesSingleDot);
        MarkPage(section);
        FrameChosenGame(section);
    }

    private string? PictureOf(Section section, OtherGame game) =>
        showsBuiltInGames && section == everybody ? Lists.GetBuiltInIcon(game.IconName) : Lists.GetIcon(game.IconName);

    // ---- Tabs ----

    public void OnEverybodyButtonClick() => TapTab(everybody);

    public void OnKidsButtonClick() => TapTab(kids);

    private void TapTab(Section section)
    {
        if (!OtherGameTaps.TryTap())
            return;
        shown = section;
        Settings.SetText(CatalogueKeys.Tab, section.Name);
        CallLater(nameof(ShowTab), TabDelay);
        CallLater(nameof(PlaceFrame), FrameDelay);
        if (section != kids)
            return;
        Settings.SetInt(CatalogueKeys.KidsTabOpened, 1);
        HideBadges();
    }

    /// <summary>Removes the mark "new" from the tab with games for kids.</summary>
    private void HideBadges() => layouts.ForEach(layout => layout.ShowPart("Head/TopPanel/Child/badge", false));

    private void ShowTab()
    {
        foreach (var section in Sections)
        {
            StopTimer(section);
            foreach (var layout in layouts)
                ShowSection(layout, section.Name, section == shown);
        }

        RestartTimer(shown);
        if (shown.ChosenGame is { Length: > 0 } gameId)
            ShowGame(gameId);
        MarkPage(shown);
    }

    private void ShowSection(SceneObject layout, string name, bool isShown)
    {
        layout.ShowPart(name, isShown);
        var tab = layout.Require($"Head/TopPanel/{name}");
        tab.Require("Text").Require<TextView>().Color = isShown ? ShownTabColor : OtherTabColor;
        tab.Require<ImageView>().Sprite = isShown ? "tab-chosen" : "tab";
    }
}
