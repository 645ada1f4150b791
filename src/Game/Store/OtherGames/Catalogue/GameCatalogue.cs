using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window with the maker's other games: a section for everybody and one for kids, each with pages of icons. Four
/// templates use it, with different settings. A template has a layout for upright and one for wide windows, or only the
/// wide one.
/// </summary>
public sealed partial class GameCatalogue : Component
{
    /// <summary>Names of the layouts in the templates.</summary>
    private const string Portrait = "Portrait",
        Landscape = "Landscape";

    /// <summary>Seconds between a tap and what it does.</summary>
    private const float TapDelay = 0.3f;

    /// <summary>
    /// Seconds until the icons of a new layout or tab have their places, and the frame can be put on one.
    /// </summary>
    private const float FrameDelay = 0.3f;

    /// <summary>Seconds in which the strip of pages moves to its place in a new layout: it is not to be seen.</summary>
    private const float AlignTime = 0.01f;

    public static GameCatalogue? Instance;

    // ---- Set by the templates ----

    /// <summary>
    /// True: shows the games that came with this one, and a tap on an icon leads to the store. False: shows the
    /// downloaded games, and a tap on an icon chooses a game, whose banner leads to the store. Until those are here,
    /// it shows the others in their place: see <see cref="CatalogueGames.AreBuiltIn"/>.
    /// </summary>
    public bool IsBuiltIn { get; set; }

    /// <summary>A section with only one page has no dot for it.</summary>
    public bool HidesSingleDot { get; set; }

    [Names(NameOf.Picture)]
    public string CurrentDot = "",
        OtherDot = "",
        OpenArrow = "",
        ShutArrow = "";

    /// <summary>Says above the games that more levels are on their way.</summary>
    public bool AreAllLevelsCompleted { get; set; }

    /// <summary>Colours of the texts on the two tabs.</summary>
    public Color ShownTabColor = Color.White,
        OtherTabColor = Color.White;

    // ---- State ----

    private readonly List<SceneObject> layouts = [];
    private CatalogueGames games = null!;
    private CatalogueHead head = null!;
    private CatalogueSection everybody = null!,
        kids = null!;

    /// <summary>The section whose tab is open: one of the two above.</summary>
    private CatalogueSection openSection = null!;

    /// <summary>The name of the shown layout.</summary>
    public string CurrentLayout { get; private set; } = "";

    internal bool IsUpright => CurrentLayout == Portrait;

    public string SelectedSectionName => openSection.Name;

    private CatalogueSection[] Sections => [everybody, kids];

    // ---- Opening ----

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            // Another catalogue is open already.
            Destroy(Object);
            return;
        }

        Instance = this;
        MakeSections();
        FindLayouts();
        RemoveEmptyRow();
        head = new CatalogueHead(layouts, ShownTabColor, OtherTabColor);
    }

    private void MakeSections()
    {
        games = new CatalogueGames(wantsBuiltIn: IsBuiltIn);
        everybody = new CatalogueSection(this, CatalogueKeys.Everybody, games.ForEverybody);
        kids = new CatalogueSection(this, CatalogueKeys.Kids, games.ForKids);

        var lastTab = Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Everybody);
        var wasKidsTabOpen = lastTab != CatalogueKeys.Everybody;
        openSection = wasKidsTabOpen && kids.Games.Count > 0 ? kids : everybody;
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
        }
    }

    /// <summary>The upright layout has four rows of games for kids. The last one goes if three are enough.</summary>
    private void RemoveEmptyRow()
    {
        const int gamesInThreeRows = 12;
        if (IsBuiltIn && kids.Games.Count <= gamesInThreeRows && kids.Views.TryGetValue(Portrait, out var uprightView))
            uprightView.RemoveFourthRow();
    }

    protected override void OnEnable()
    {
        if (Instance != this)
            return;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        if (games.AreBuiltIn)
            Settings.SetInt(CatalogueKeys.Opened, 1);
        head.Show(hasTabs: kids.Games.Count > 0, announcesLevels: AreAllLevelsCompleted);
        if (Settings.GetInt(CatalogueKeys.KidsTabOpened) == 1)
            head.HideBadge();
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
            section.View.Align(AlignTime);
            section.MarkPage();
            section.RestartTimer();
        }

        CallLater(nameof(PlaceFrame), FrameDelay);
    }

    private void ShowLayout(int orientation)
    {
        var hasUprightLayout = everybody.Views.ContainsKey(Portrait);
        CurrentLayout = hasUprightLayout && orientation == OrientationDetector.Portrait ? Portrait : Landscape;
        foreach (var layout in layouts)
            layout.SetActive(layout.Name == CurrentLayout);
        foreach (var section in Sections)
            if (!section.View.IsBuilt)
                BuildPages(section);
    }

    private void BuildPages(CatalogueSection section)
    {
        section.View.Build(section.Games, game => games.IconOf(game, section.IsForKids), HidesSingleDot);
        section.MarkPage();
        FrameChosenGame(section);
    }
}
