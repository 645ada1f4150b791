using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A catalogue of the maker's other games: a section for everybody and one for kids, each with pages of icons that turn by themselves.
/// There are four of them; <see cref="CatalogueManner"/> says how they differ. Upright and wide have a layout each, and the pages of
/// a layout are made when it is first shown.
/// </summary>
public sealed partial class GameCatalogue : Component
{
    private const string Portrait = "Portrait", Landscape = "Landscape";
    private const int FewGames = 12;
    private const float AlignTime = 0.01f, SelectionDelay = 0.3f, TabDelay = 0.1f, TapDelay = 0.3f, IconShut = 0.2f;

    public static GameCatalogue? Instance;

    public CatalogueKind Kind { get; set; }

    /// <summary>The frames of the chosen games; none where a tap chooses nothing.</summary>
    public SceneObject? SelectedGameFrame, SelectedKidsGameFrame;

    [Names(NameOf.Picture)]
    public string CurrentDot = "", OtherDot = "", OpenArrow = "", ShutArrow = "";

    /// <summary>Of the other tab's text, and of the shown one's.</summary>
    public Color OtherTabColor = Color.White, ShownTabColor = Color.White;

    /// <summary>Says above the games that more levels are on their way.</summary>
    public bool AreAllLevelsCompleted { get; set; }

    private readonly List<(SceneObject Root, string Name)> layouts = [];
    private Section everybody = null!, kids = null!;
    private bool showsBuiltInGames;

    public static event Action<string, string>? OnGameSelected;

    public string CurrentOrientation { get; private set; } = "";

    public string SelectedSectionName { get; private set; } = "";

    private CatalogueManner Manner => CatalogueManner.Of(Kind);

    private static OtherGamesController Lists => OtherGamesController.Instance;

    private Section Shown => SelectedSectionName == CatalogueKeys.Everybody ? everybody : kids;

    /// <summary>A section in both layouts.</summary>
    private sealed class Section(string name, List<OtherGame> games)
    {
        internal string Name => name;

        internal List<OtherGame> Games => games;

        internal Dictionary<string, CatalogueView> Views { get; } = [];

        /// <summary>The game that was chosen last; the first one at first, and when the list has lost the other.</summary>
        internal string Remembered =>
            Settings.GetText(CatalogueKeys.GameOf(name)) is { } id && games.Exists(game => game.GameId == id) ? id : games.Count > 0 ? games[0].GameId : "";
    }

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        // Until the others have come, every catalogue has these.
        showsBuiltInGames = Manner.IsBuiltIn || Lists.ShownGames.Count == 0;
        everybody = new Section(CatalogueKeys.Everybody, showsBuiltInGames ? Lists.BuiltInGames : Lists.ShownGames);
        kids = new Section(CatalogueKeys.Kids, showsBuiltInGames && !Lists.HasKidsIcons ? [] : Lists.KidsGames);
        foreach (var name in new[] { Portrait, Landscape })
        {
            if (Object.Find(name) is not { } root) continue;
            layouts.Add((root, name));
            foreach (var section in new[] { everybody, kids })
            {
                var view = section.Views[name] = new CatalogueView(root.Require(section.Name));
                view.Frame.Require<SwipeArea>().Swiped += OnSwipe;
            }

            if (Kind == CatalogueKind.BuiltIn && name == Portrait && kids.Games.Count <= FewGames) ShortenKids(root.Require(kids.Name));
        }

        SecondsPerPage = ReadSpeed(FirebaseController.Instance.Config.spotad_swipeanimation_speed);
        SelectedSectionName = Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Everybody) == CatalogueKeys.Everybody || kids.Games.Count == 0 ? CatalogueKeys.Everybody : CatalogueKeys.Kids;
    }

    protected override void OnEnable()
    {
        if (Instance != this) return;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        if (showsBuiltInGames) Settings.SetInt(CatalogueKeys.Opened, 1);
        foreach (var (root, _) in layouts)
        {
            root.ShowPart("Head/TopPanel", kids.Games.Count > 0);
            root.ShowPart("Head/OurGames", kids.Games.Count == 0);
            root.ShowPart("Head/MoreLevelsComming", AreAllLevelsCompleted);
        }

        if (Settings.GetInt(CatalogueKeys.KidsTabOpened) == 1) HideBadges();
        ShowLayout(OrientationDetector.Instance.CurrentOrientation);
        ShowTab();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    /// <summary>Text is read as everywhere: "6.5". What is no time counts as six seconds.</summary>
    internal static float ReadSpeed(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var speed) && speed is > 0 and < 3600 ? speed : 6;

    /// <summary>Their last row of icons stays empty.</summary>
    private static void ShortenKids(SceneObject section)
    {
        const float row = 175;
        var (panel, dots) = (section.Require("panel"), section.Require("BottomPart/Pagging"));
        panel.Rect!.SetSize(panel.Rect.Size - new Vector2(0, row));
        panel.AnchoredPosition += new Vector2(0, row / 2);
        dots.AnchoredPosition += new Vector2(0, row);
    }

    // ---- Layouts ----

    public void OnOrientationChanged(int orientation)
    {
        ShowLayout(orientation);
        foreach (var section in new[] { everybody, kids })
        {
            section.Views[CurrentOrientation].Align(AlignTime);
            Mark(section);
            RestartTimer(section);
        }

        CallLater(nameof(PlaceFrames), SelectionDelay);
    }

    private void ShowLayout(int orientation)
    {
        CurrentOrientation = orientation == OrientationDetector.LandscapeLeft || Manner.IsAlwaysWide ? Landscape : Portrait;
        foreach (var (root, name) in layouts) root.SetActive(name == CurrentOrientation);
        foreach (var section in new[] { everybody, kids })
        {
            var view = section.Views[CurrentOrientation];
            if (view.IsBuilt) continue;
            view.Build(section.Games, game => PictureOf(section, game), Manner.HidesSingleDot);
            Mark(section);
            Choose(section, section.Remembered);
        }
    }

    private string? PictureOf(Section section, OtherGame game) =>
        showsBuiltInGames && section == everybody ? Lists.GetBuiltInIcon(game.IconName) : Lists.GetIcon(game.IconName);

    // ---- Sections ----

    public void OnEverybodyButtonClick() => OpenTab(CatalogueKeys.Everybody);

    public void OnKidsButtonClick()
    {
        if (!OpenTab(CatalogueKeys.Kids)) return;
        Settings.SetInt(CatalogueKeys.KidsTabOpened, 1);
        HideBadges();
    }

    private bool OpenTab(string name)
    {
        if (!OtherGameTaps.TryTap()) return false;
        SelectedSectionName = name;
        Settings.SetText(CatalogueKeys.Tab, name);
        CallLater(nameof(ShowTab), TabDelay);
        CallLater(nameof(PlaceFrames), SelectionDelay);
        return true;
    }

    private void HideBadges() => layouts.ForEach(layout => layout.Root.ShowPart("Head/TopPanel/Child/badge", false));

    public void ShowTab()
    {
        StopTimers();
        RestartTimer(Shown);
        foreach (var (root, _) in layouts)
            foreach (var name in new[] { CatalogueKeys.Everybody, CatalogueKeys.Kids })
            {
                var isShown = name == SelectedSectionName;
                root.ShowPart(name, isShown);
                if (root.Find($"Head/TopPanel/{name}") is not { } tab) continue;
                tab.Require("Text").Require<TextView>().Color = isShown ? ShownTabColor : OtherTabColor;
                tab.Require<ImageView>().Sprite = isShown ? "tab-chosen" : "tab";
            }

        if (Shown.Remembered is { Length: > 0 } id) ShowGame(id);
        Mark(Shown);
    }

    // ---- The chosen game ----

    public void OnIconClick(SceneObject icon)
    {
        if (!OtherGameTaps.TryTap(IconShut)) return;
        MoveFrameTo(icon, SelectedSectionName);
        ShowGame(icon.Name);
    }

    /// <summary>Moves the section's one frame onto an icon.</summary>
    public void MoveFrameTo(SceneObject icon, string sectionName)
    {
        var frame = sectionName == CatalogueKeys.Everybody ? SelectedGameFrame : SelectedKidsGameFrame;
        if (frame == null || frame.Rect is not { } rect) return;
        frame.SetParent(icon, false);
        frame.LocalScale = Vector3.One;
        frame.AnchoredPosition = Vector2.Zero;
        rect.SetSize(icon.Rect!.Size + new Vector2(Manner.Rim));
        frame.SetActive(true);
    }

    private void Choose(Section section, string id)
    {
        if (section.Views[CurrentOrientation].SlotOf(id) is { } slot) MoveFrameTo(slot, section.Name);
    }

    /// <summary>Shows a game above the icons and remembers it.</summary>
    public void ShowGame(string gameId)
    {
        if ((Lists.Find(gameId) ?? Lists.FindBuiltIn(gameId)) is not { } game) return;
        var section = Shown;
        if (Manner.FallsBack && !section.Games.Exists(one => one.GameId == gameId))
        {
            if (section.Games.Count == 0) return;
            game = section.Games[0];
        }

        RestartTimer(section);
        Settings.SetText(CatalogueKeys.GameOf(section.Name), gameId);
        foreach (var view in section.Views.Values) view.ShowGame(Lists.GetBanner(game.BannerName) ?? PictureOf(section, game), game.GameName);
    }

    /// <summary>After a turn of the window the frames lie in the other layout.</summary>
    public void PlaceFrames()
    {
        foreach (var section in new[] { everybody, kids }) Listeners.Call(OnGameSelected, Settings.GetText(CatalogueKeys.GameOf(section.Name)), SelectedSectionName);
    }

    // ---- Store and close ----

    /// <summary>Of the chosen game; where icons lead to the store themselves, of the tapped one.</summary>
    public void OnBannerClick(SceneObject banner)
    {
        if (OtherGameTaps.TryTap()) StartRoutine(VisitStore(Manner.IsBuiltIn ? banner.Name : Shown.Remembered));
    }

    public IEnumerator<Wait> VisitStore(string gameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (!Internet.IsReachable)
        {
            if (Manner.OfflineTitle is { } title) ScreenStack.Instance.ShowMessage(title, "msg_internet", false);
            else OtherGameTaps.TellOffline();
        }
        else if (showsBuiltInGames && Lists.FindBuiltIn(gameId) is not null) Lists.RedirectBuiltInToStore(gameId);
        else Lists.RedirectToStore(gameId);
    }

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnCloseButton), TapDelay);

    public void OnCloseButton() => ScreenStack.Instance.Close(Object);
}
