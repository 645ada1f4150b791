/*
 * Runs the catalogue window from its creation to the visit to the store. OnCreate picks the game
 * lists and makes a view for each section and layout, OnEnable shows the current layout and tab,
 * and ShowLayout builds the icon pages on first use. CurrentOrientation and SelectedSectionName
 * decide which view and section later calls work on, so both must be set before pages are turned,
 * marked or framed. A tap on an icon goes through GameSelectionImageSet and IconSelectioHelper,
 * which move the frame, save the game's id and show its banner. After a change of tab or
 * orientation, the GameSelection event lets the icons claim the frame again.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A catalogue of the maker's other games: a section for everybody and one for kids, each with pages of icons that turn by themselves.
/// There are four of them; <see cref="CatalogueManner"/> says how they differ. Upright and wide have a layout each, and the pages of
/// a layout are made when it is first shown.
/// </summary>
public sealed partial class MoreGamesMainMenu : Component
{
    /// <summary>
    /// These are the names of the layout objects in the template, the keys of Section.Views and the
    /// values of CurrentOrientation, so all three must agree.
    /// </summary>
    private const string Portrait = "Portrait", Landscape = "Landscape";
    /// <summary>
    /// Three upright rows of four icons. A 13th game needs the fourth row.
    /// </summary>
    private const int FewGames = 12;
    /// <summary>
    /// All in seconds. SelectionDelay must stay longer than TabDelay, because a tab's icons have to
    /// be on show before they can take the frame.
    /// </summary>
    private const float AlignTime = 0.01f, SelectionDelay = 0.3f, TabDelay = 0.1f, TapDelay = 0.3f, IconShut = 0.2f;

    /// <summary>
    /// The first catalogue created takes this place, and icons reach it through here to claim the
    /// frame.
    /// </summary>
    public static MoreGamesMainMenu? instance;

    /// <summary>
    /// Must be set before OnCreate, which chooses the game lists by it once.
    /// </summary>
    public CatalogueKind Kind { get; set; }

    /// <summary>The frames of the chosen games; none where a tap chooses nothing.</summary>
    public SceneObject? SelectedGameImage, SelectedeGameImageChild;

    [Names(NameOf.Picture)]
    public string EnablePage = "", DisablePage = "", Navigation_EnableImage = "", Navigation_DisableImage = "";

    /// <summary>Of the other tab's text, and of the shown one's.</summary>
    public Color SelectedTabColor = Color.White, DisableTabColor = Color.White;

    /// <summary>Says above the games that more levels are on their way.</summary>
    public bool IsAllLevelComplete { get; set; }

    private readonly List<(SceneObject Root, string Name)> layouts = [];
    /// <summary>
    /// Set in OnCreate, but they stay null in a duplicate that gives up there.
    /// </summary>
    private Section parent = null!, child = null!;
    /// <summary>
    /// Can be true although the manner asks for downloaded games, namely when none had arrived at
    /// creation. Pictures, the list for kids and the way to the store follow this field, while the
    /// meaning of a tap follows the manner.
    /// </summary>
    private bool showsOwnList;

    /// <summary>
    /// Carries a game id and a section name. Icons listen while they are enabled.
    /// </summary>
    public static event Action<string, string>? GameSelection;

    public string CurrentOrientation { get; private set; } = "";

    public string SelectedSectionName { get; private set; } = "";

    private CatalogueManner Manner => CatalogueManner.Of(Kind);

    private static SpotAdController Lists => SpotAdController.instance;

    private Section Shown => SelectedSectionName == CatalogueKeys.Parent ? parent : child;

    /// <summary>A section in both layouts.</summary>
    private sealed class Section(string name, List<SpotAdDetails> games)
    {
        internal string Name => name;

        internal List<SpotAdDetails> Games => games;

        /// <summary>
        /// Has entries only for layouts found in the template. Indexing it by CurrentOrientation
        /// therefore requires that layout to exist.
        /// </summary>
        internal Dictionary<string, CatalogueView> Views { get; } = [];

        /// <summary>The game that was chosen last; the first one at first, and when the list has lost the other.</summary>
        internal string Remembered =>
            Settings.GetText(CatalogueKeys.GameOf(name)) is { } id && games.Exists(game => game.GameId == id) ? id : games.Count > 0 ? games[0].GameId : "";
    }

    protected override void OnCreate()
    {
        if (instance != null)
        {
            Destroy(Object);
            return;
        }

        instance = this;
        // Until the others have come, every catalogue has these.
        showsOwnList = Manner.IsOwnList || Lists.ParentGameList.Count == 0;
        parent = new Section(CatalogueKeys.Parent, showsOwnList ? Lists.SpotAdDataList_Local : Lists.ParentGameList);
        // Without downloaded icons for kids, the own list comes with an empty section, which also
        // hides the tabs.
        child = new Section(CatalogueKeys.Child, showsOwnList && !Lists.IsKidsIconDownloaded ? [] : Lists.ChildGameList);
        foreach (var name in new[] { Portrait, Landscape })
        {
            if (Object.Find(name) is not { } root) continue;
            layouts.Add((root, name));
            foreach (var section in new[] { parent, child })
            {
                var view = section.Views[name] = new CatalogueView(root.Require(section.Name));
                view.Frame.Require<SwipeArea>().Swiped += OnSwipe;
            }

            // Has to happen before any page is made, and ShowLayout makes them only later, in
            // OnEnable.
            if (Kind == CatalogueKind.MoreGamesMainMenu1 && name == Portrait && child.Games.Count <= FewGames) ShortenKids(root.Require(child.Name));
        }

        // Both limits are excluded: "0", "3600" and "abc" all give 6, while "6.5" gives 6.5.
        SwipAnimationSpeed = ReadSpeed(FirebaseController.Instance.remoteConfig.spotad_swipeanimation_speed);
        // A saved kids tab is ignored when there are no games for kids, so the window never starts
        // on an empty kids section.
        SelectedSectionName = Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Parent) == CatalogueKeys.Parent || child.Games.Count == 0 ? CatalogueKeys.Parent : CatalogueKeys.Child;
    }

    protected override void OnEnable()
    {
        // A duplicate has neither sections nor layouts, so nothing below could work for it.
        if (instance != this) return;
        OrientationDetector.OnOrientationChanged += OnOrienatatinoChange;
        if (showsOwnList) Settings.SetInt(CatalogueKeys.Opened, 1);
        foreach (var (root, _) in layouts)
        {
            root.ShowPart("Head/TopPanel", child.Games.Count > 0);
            root.ShowPart("Head/OurGames", child.Games.Count == 0);
            root.ShowPart("Head/MoreLevelsComming", IsAllLevelComplete);
        }

        if (Settings.GetInt(CatalogueKeys.KidsTabOpened) == 1) HideBadges();
        // Comes before TabSelection, which needs the orientation to be set and the pages to be
        // built.
        ShowLayout(OrientationDetector.instance.currentOrientation);
        TabSelection();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrienatatinoChange;

    /// <summary>Text is read as everywhere: "6.5". What is no time counts as six seconds.</summary>
    internal static float ReadSpeed(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var speed) && speed is > 0 and < 3600 ? speed : 6;

    /// <summary>Their last row of icons stays empty.</summary>
    private static void ShortenKids(SceneObject section)
    {
        const float row = 175;
        var (panel, dots) = (section.Require("panel"), section.Require("BottomPart/Pagging"));
        panel.Rect!.SetSize(panel.Rect.Size - new Vector2(0, row));
        // Shrinking around the centre lowers the upper edge by 87.5, and this lifts it back. The
        // lower edge ends up 175 higher, which is how far the dots move too.
        panel.AnchoredPosition += new Vector2(0, row / 2);
        dots.AnchoredPosition += new Vector2(0, row);
    }

    // ---- Layouts ----

    public void OnOrienatatinoChange(int orientation)
    {
        ShowLayout(orientation);
        foreach (var section in new[] { parent, child })
        {
            // Each layout keeps its own page number. A strip that was hidden in the middle of a
            // turn is put back to its page here.
            section.Views[CurrentOrientation].Align(AlignTime);
            Mark(section);
            RestartTimer(section);
        }

        CallLater(nameof(GameIconSelection), SelectionDelay);
    }

    private void ShowLayout(int orientation)
    {
        // Any orientation except LandscapeLeft counts as upright, unless the manner is always
        // wide.
        CurrentOrientation = orientation == OrientationDetector.LandscapeLeft || Manner.IsAlwaysWide ? Landscape : Portrait;
        foreach (var (root, name) in layouts) root.SetActive(name == CurrentOrientation);
        foreach (var section in new[] { parent, child })
        {
            var view = section.Views[CurrentOrientation];
            // Pages are made once per layout, so turning the window back reuses them with their
            // page number.
            if (view.IsBuilt) continue;
            view.Build(section.Games, game => PictureOf(section, game), Manner.HidesSingleDot);
            Mark(section);
            // Only works after Build, since the icon is looked up among the finished pages.
            Choose(section, section.Remembered);
        }
    }

    /// <summary>
    /// Built-in pictures are loaded by name without extension, so "chess.png" becomes "chess".
    /// Kids' icons take the other way even with the own list. Null leaves the game's place empty.
    /// </summary>
    private string? PictureOf(Section section, SpotAdDetails game) =>
        showsOwnList && section == parent ? Lists.LoadSpotAdIcon_Resource(game.IconName.Split('.')[0]) : Lists.LoadSpotAdIcon(game.IconName);

    // ---- Sections ----

    public void OnParentButtonClick() => OpenTab(CatalogueKeys.Parent);

    public void OnChildButtonClick()
    {
        // A tap that is refused must not count as a visit to the kids tab.
        if (!OpenTab(CatalogueKeys.Child)) return;
        Settings.SetInt(CatalogueKeys.KidsTabOpened, 1);
        HideBadges();
    }

    private bool OpenTab(string name)
    {
        if (!OtherGameTaps.Accept()) return false;
        // Changes at once, while the window follows after TabDelay. Until then Shown already means
        // the new section.
        SelectedSectionName = name;
        Settings.SetText(CatalogueKeys.Tab, name);
        CallLater(nameof(TabSelection), TabDelay);
        CallLater(nameof(GameIconSelection), SelectionDelay);
        return true;
    }

    private void HideBadges() => layouts.ForEach(layout => layout.Root.ShowPart("Head/TopPanel/Child/badge", false));

    public void TabSelection()
    {
        StopTimers();
        RestartTimer(Shown);
        foreach (var (root, _) in layouts)
            foreach (var name in new[] { CatalogueKeys.Parent, CatalogueKeys.Child })
            {
                var isShown = name == SelectedSectionName;
                root.ShowPart(name, isShown);
                if (root.Find($"Head/TopPanel/{name}") is not { } tab) continue;
                tab.Require("Text").Require<TextView>().Color = isShown ? DisableTabColor : SelectedTabColor;
                tab.Require<ImageView>().Sprite = isShown ? "tab-chosen" : "tab";
            }

        // This also saves the id, so the first game becomes the remembered one when nothing valid
        // was saved. An empty section gives "" and is skipped.
        if (Shown.Remembered is { Length: > 0 } id) IconSelectioHelper(id);
        Mark(Shown);
    }

    // ---- The chosen game ----

    public void OnIconButonClick(SceneObject Obj)
    {
        if (!OtherGameTaps.Accept(IconShut)) return;
        // The icon's name is its game's id, given when the page was filled.
        GameSelectionImageSet(Obj, SelectedSectionName);
        IconSelectioHelper(Obj.Name);
    }

    /// <summary>Moves the section's one frame onto an icon.</summary>
    public void GameSelectionImageSet(SceneObject Obj, string SectionName)
    {
        var frame = SectionName == CatalogueKeys.Parent ? SelectedGameImage : SelectedeGameImageChild;
        if (frame == null || frame.Rect is not { } rect) return;
        // The frame does not keep its place in the world, so scale and position are reset relative
        // to the new icon.
        frame.SetParent(Obj, false);
        frame.LocalScale = Vector3.One;
        frame.AnchoredPosition = Vector2.Zero;
        // The rim is added once to width and height: with a rim of 5, an icon of 100 by 100 gets a
        // frame of 105 by 105.
        rect.SetSize(Obj.Rect!.Size + new Vector2(Manner.Rim));
        frame.SetActive(true);
    }

    private void Choose(Section section, string id)
    {
        if (section.Views[CurrentOrientation].SlotOf(id) is { } slot) GameSelectionImageSet(slot, section.Name);
    }

    /// <summary>Shows a game above the icons and remembers it.</summary>
    public void IconSelectioHelper(string GameId)
    {
        // Downloaded games are searched first, then the own list. An unknown id changes nothing,
        // neither the timer nor the saved choice.
        if ((Lists.Find(GameId) ?? Lists.FindOwn(GameId)) is not { } game) return;
        var section = Shown;
        if (Manner.FallsBack && !section.Games.Exists(one => one.GameId == GameId))
        {
            if (section.Games.Count == 0) return;
            game = section.Games[0];
        }

        RestartTimer(section);
        Settings.SetText(CatalogueKeys.GameOf(section.Name), GameId);
        // Both layouts are updated, so the banner is already right after the window turns. A game
        // without a banner shows its icon instead.
        foreach (var view in section.Views.Values) view.ShowGame(Lists.LoadSpotAdBanner(game.BannerName) ?? PictureOf(section, game), game.GameName);
    }

    /// <summary>After a turn of the window the frames lie in the other layout.</summary>
    public void GameIconSelection()
    {
        // Every listening icon compares the id with its own name, ignoring case, and on a match
        // calls GameSelectionImageSet.
        foreach (var section in new[] { parent, child }) Listeners.Call(GameSelection, Settings.GetText(CatalogueKeys.GameOf(section.Name)), SelectedSectionName);
    }

    // ---- Store and close ----

    /// <summary>Of the chosen game; where icons lead to the store themselves, of the tapped one.</summary>
    public void OnBannerClick(SceneObject Obj)
    {
        // With a chosen game the tapped object does not matter, since the id comes from the saved
        // choice.
        if (OtherGameTaps.Accept()) StartRoutine(BannerClickHelper(Manner.IsOwnList ? Obj.Name : Shown.Remembered));
    }

    /// <summary>
    /// The connection is checked after the delay, just before the store would open. While the own
    /// list is shown, ids that FindOwn knows take the offline route, and others go through
    /// RedirectToStore.
    /// </summary>
    public IEnumerator<Wait> BannerClickHelper(string GameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (!Internet.IsReachable)
        {
            if (Manner.OfflineTitle is { } title) StackManager.instance.ShowMessage(title, "msg_internet", false);
            else OtherGameTaps.TellOffline();
        }
        else if (showsOwnList && Lists.FindOwn(GameId) is not null) Lists.RedirectToStore_Offlie(GameId);
        else Lists.RedirectToStore(GameId);
    }

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, GameUIController.ButtonTypes.close_button, nameof(OnCloseButton), TapDelay);

    public void OnCloseButton() => StackManager.instance.Close(Object);
}
