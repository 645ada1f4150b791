using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner for each game of the player's own file. Its object's name says what it is: "TryOtherGameScreen" turns with the window,
/// "TryOtherGameScreenLC" belongs to a won level, has dots for its pages and shows a banner on the page itself.
/// </summary>
public sealed class TryOtherGameScreen : Component
{
    private const string OverLevel = "TryOtherGameScreenLC", Turning = "TryOtherGameScreen";
    private const float Retry = 0.3f, TapDelay = 0.5f;
    private const int MostTries = 10;

    /// <summary>Columns that are seen at least in a wide window: a part of the next one shows that there are more.</summary>
    private const float ColumnsSeen = 2.25f;

    /// <summary>A page and a dot; each is copied for every game.</summary>
    public SceneObject? PageTemplate, DotTemplate;

    /// <summary>Where the pages stand, in a grid, and where the dots.</summary>
    public SceneObject? GamePanel, DotPanel;

    [Names(NameOf.Picture)]
    public string CurrentDot = "", OtherDot = "";

    public ScrollView? Scroll;

    private int tries;

    /// <summary>Place of the tapped game in the list.</summary>
    public int ClickedIndex { get; private set; } = -1;

    /// <summary>The picture that was tapped.</summary>
    public string ClickedPicture { get; private set; } = "";

    private static List<LocalGamesManager.LocalGame> Games => LocalGamesManager.Instance.Games;

    private bool IsOverLevel => Object.Name == OverLevel;

    private bool IsAnyOverLevel => Object.Name is OverLevel or OverLevel + SceneObject.CopySuffix;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        tries = 0;
        SetBanners();
        StartRoutine(nameof(ArrangePages), OrientationDetector.Instance.CurrentOrientation);
        Analytics.Instance.LogScreen(IsAnyOverLevel ? "spotad_level_close" : "spotad_screen");
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation) => StartRoutine(nameof(ArrangePages), orientation);

    // ---- Pages ----

    /// <summary>Waits a while for pictures that are still being read, and then shows those that are there.</summary>
    public void SetBanners()
    {
        Clear(GamePanel);
        Clear(DotPanel);
        var pictures = GamePictureManager.Instance;
        if (pictures.LoadedPictureCount != pictures.ListedPictureCount && tries++ < MostTries)
        {
            pictures.LoadPictures("Banners");
            CallLater(nameof(SetBanners), Retry);
            return;
        }

        for (var i = 0; i < UserProfile.LocalGames.Count; i++) AddPage(UserProfile.LocalGames[i].GameName, i);
    }

    private void AddPage(string game, int index)
    {
        if (PageTemplate == null || GamePanel == null) return;
        var page = Put(PageTemplate, GamePanel, game);
        if (IsOverLevel && DotTemplate != null && DotPanel != null) Put(DotTemplate, DotPanel, $"Circle{index}").Require<ImageView>().Sprite = index == 0 ? CurrentDot : OtherDot;
        if (index < Games.Count && Games[index].IsInstalled) page.Require("btn-download/Text").Require<TextView>().Text = LocaleManager.Instance.GetText("txtPlayNow1");
        if (GamePictureManager.Instance.BannerOf(game) is not { } banner)
        {
            page.SetActive(false);
            return;
        }

        ImageOf(page).Sprite = banner;
        page.Require<Button>().Clicked += _ => OnDownloadPressed(page);
        page.Require("btn-download").Require<Button>().Clicked += _ => OnDownloadPressed(page);
    }

    private ImageView ImageOf(SceneObject page) => (IsOverLevel ? page : page.Require("Image")).Require<ImageView>();

    private static SceneObject Put(SceneObject template, SceneObject parent, string name)
    {
        var made = template.Copy(parent);
        made.Name = name;
        made.LocalScale = Vector3.One;
        made.AnchoredPosition3 = Vector3.Zero;
        made.SetActive(true);
        return made;
    }

    private static void Clear(SceneObject? panel)
    {
        if (panel == null) return;
        foreach (var child in panel.Children.ToList()) Destroy(child);
    }

    // ---- Taps ----

    public void OnDownloadPressed(SceneObject page)
    {
        if (!OtherGameTaps.Accept(isHeard: false)) return;
        GameUIController.Instance.OnButtonTap(page.Children[0]);
        ClickedIndex = Games.FindIndex(game => game.GameName == page.Name);
        if (ClickedIndex < 0) return;
        ClickedPicture = ImageOf(page).Sprite;
        CallLater(nameof(OpenStorePage), TapDelay);
    }

    public void OpenStorePage()
    {
        if (ClickedIndex < 0 || ClickedIndex >= Games.Count) return;
        var game = Games[ClickedIndex];
        LocalGamesManager.Instance.MoveToNextGame(true);
        if (!game.IsInstalled) Analytics.Instance.LogEvent(IsAnyOverLevel ? "AdClick_Popup" : "AdClick_MoreGames");
        OnClose();
        StorePage.OpenInBrowser(game.PackageName);
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        if (!OtherGameTaps.Accept(isHeard: false)) return;
        GameUIController.Instance.OnButtonTap(clickedButton);
        CallLater(nameof(OnClose), TapDelay);
    }

    /// <summary>The component lies on a part of its window.</summary>
    public void OnClose()
    {
        for (var window = Object; window != null; window = window.Parent)
            if (ScreenStack.Instance.OpenScreens.Contains(window))
            {
                ScreenStack.Instance.Close(window);
                return;
            }
    }

    // ---- Layout ----

    /// <summary>One column that moves up and down; in a wide window two rows that move sideways.</summary>
    public IEnumerator<Wait> ArrangePages(int orientation)
    {
        if (Object.Name != Turning || GamePanel == null || GamePanel.Rect is not { } panel || Scroll == null || Scroll.Object.Rect is not { } view) yield break;
        var grid = GamePanel.Require<GridLayout>();
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        if (!isWide && orientation != OrientationDetector.Portrait) yield break;
        panel.Pivot = panel.AnchorMin = panel.AnchorMax = isWide ? new Vector2(0, 0.5f) : new Vector2(0.5f, 1);
        GamePanel.AnchoredPosition = Vector2.Zero;
        (grid.Limit, grid.Count) = isWide ? (GridLimit.Rows, 2) : (GridLimit.Columns, 1);
        grid.Spacing = isWide ? Vector2.Zero : new Vector2(0, UserProfile.LocalGames.Count == 4 ? -15 : 5);
        (view.OffsetMin, view.OffsetMax) = isWide ? (new Vector2(55, 45), new Vector2(-55, -75)) : (new Vector2(0, 75), new Vector2(0, -75));
        var wideScale = new Vector2(0.96f, 0.98f) * Math.Min(1, view.Size.X / (ColumnsSeen * grid.CellSize.X * 0.96f));
        GamePanel.LocalScale = isWide ? new Vector3(wideScale, 1) : Vector3.One;
        (Scroll.Horizontal, Scroll.Vertical) = (isWide, !isWide);
        yield return Wait.EndOfFrame;
    }
}

/// <summary>
/// Turns the pages that stand on its object, one every few seconds, to the last one and back. The player may drag to the next one.
/// </summary>
public sealed class OtherGamePages : Control
{
    private const float PageWidth = 540, Interval = 5, TurnTime = 0.5f, Shut = 0.8f, SwipeShut = 1;

    public SceneObject? DotPanel;

    [Names(NameOf.Picture)]
    public string CurrentDot = "", OtherDot = "";

    private Vector2 touchStart;
    private bool hasSwipeTurned;

    /// <summary>1: the next page comes by itself, -1: the one before.</summary>
    public int Direction { get; private set; } = 1;

    /// <summary>The shown page.</summary>
    public int CurrentPage { get; private set; }

    private int Pages => Object.Children.Count(page => page.ActiveSelf);

    protected override void OnEnable() => CallLater(nameof(TurnPage), Interval);

    protected override void OnDisable() => CancelCalls();

    protected override bool TakesPress => false;

    protected override bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y);

    protected override void OnDragStart(Touch touch)
    {
        if (InputController.IsInputEnabled) touchStart = touch.Start;
    }

    protected override void OnDrag(Touch touch)
    {
        if (!InputController.IsInputEnabled) return;
        var way = touch.Position.X - touchStart.X;
        var step = way > 0 && CurrentPage >= 1 ? -1 : way < 0 && CurrentPage <= Pages - 2 ? 1 : 0;
        if (step == 0) return;
        InputController.Instance.DisableInputFor(SwipeShut);
        OnSwipe(step);
    }

    public void OnSwipe(int way)
    {
        CancelCalls(nameof(TurnPage));
        if (way != Direction) hasSwipeTurned = true;
        Direction = way;
        TurnPage();
    }

    public void TurnPage()
    {
        CallLater(nameof(TurnPage), Interval);
        if (CurrentPage + Direction is var next && (next < 0 || next >= Pages)) return;
        InputController.Instance.DisableInputFor(Shut);
        CurrentPage = next;
        Object.DoAnchorPosX(-next * PageWidth, TurnTime).SetEase(Ease.Linear);
        CallLater(nameof(EndTurn), TurnTime);
    }

    public void EndTurn()
    {
        for (var i = 0; DotPanel != null && i < DotPanel.Children.Count; i++) DotPanel.Children[i].Require<ImageView>().Sprite = i == CurrentPage ? CurrentDot : OtherDot;
        // A swipe turns only once.
        if (hasSwipeTurned) Direction = -Direction;
        hasSwipeTurned = false;
        if (CurrentPage == Pages - 1) Direction = -1;
        if (CurrentPage == 0) Direction = 1;
    }
}
