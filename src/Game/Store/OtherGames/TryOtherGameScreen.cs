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
    public SceneObject? GameBanner, IndexCircle;

    /// <summary>Where the pages stand, in a grid, and where the dots.</summary>
    public SceneObject? gamePanel, circlePanel;

    [Names(NameOf.Picture)]
    public string circleEnable = "", circleDisable = "";

    public ScrollView? scrollRect;

    private int tries;

    /// <summary>Place of the tapped game in the list.</summary>
    public int Click_Index { get; private set; } = -1;

    /// <summary>The picture that was tapped.</summary>
    public string clickedBannerName { get; private set; } = "";

    private static List<SpotAdsManager.SpotAdsClass> Games => SpotAdsManager.Instance.lstSpotAdsDisplay;

    private bool IsOverLevel => Object.Name == OverLevel;

    private bool IsAnyOverLevel => Object.Name is OverLevel or OverLevel + SceneObject.CopySuffix;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OrientationDetector_OnScreenOrientationChange;
        tries = 0;
        SetBanners();
        StartRoutine(nameof(ChangelayoutGroup), OrientationDetector.instance.currentOrientation);
        Analytics.Instance.LogScreenName(IsAnyOverLevel ? "spotad_level_close" : "spotad_screen");
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OrientationDetector_OnScreenOrientationChange;

    public void OrientationDetector_OnScreenOrientationChange(int orientation) => StartRoutine(nameof(ChangelayoutGroup), orientation);

    // ---- Pages ----

    /// <summary>Waits a while for pictures that are still being read, and then shows those that are there.</summary>
    public void SetBanners()
    {
        Clear(gamePanel);
        Clear(circlePanel);
        var pictures = CrossPromotionBannerManager.Instance;
        if (pictures.LoadedImages != pictures.numberOfImagesToDownload && tries++ < MostTries)
        {
            pictures.LoadSpotAdSprites("Banners");
            CallLater(nameof(SetBanners), Retry);
            return;
        }

        for (var i = 0; i < UserProfile.SpotAdPriorityList.Count; i++) AddPage(UserProfile.SpotAdPriorityList[i].GameName, i);
    }

    private void AddPage(string game, int index)
    {
        if (GameBanner == null || gamePanel == null) return;
        var page = Put(GameBanner, gamePanel, game);
        if (IsOverLevel && IndexCircle != null && circlePanel != null) Put(IndexCircle, circlePanel, $"Circle{index}").Require<ImageView>().Sprite = index == 0 ? circleEnable : circleDisable;
        if (index < Games.Count && Games[index].isApplicationInstall) page.Require("btn-download/Text").Require<TextView>().Text = LocaleManager.instance.GetTextFromID("txtPlayNow1");
        if (CrossPromotionBannerManager.Instance.BannerOf(game) is not { } banner)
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
        GameUIController.instance.OnButtonTap(page.Children[0], GameUIController.ButtonTypes.None, true);
        Click_Index = Games.FindIndex(game => game.ApplicationName == page.Name);
        if (Click_Index < 0) return;
        clickedBannerName = ImageOf(page).Sprite;
        CallLater(nameof(OnDownload), TapDelay);
    }

    public void OnDownload()
    {
        if (Click_Index < 0 || Click_Index >= Games.Count) return;
        var game = Games[Click_Index];
        SpotAdsManager.Instance.DisplayIndexinScreen(true);
        if (!game.isApplicationInstall) Analytics.Instance.LogEventWithoutParameters(IsAnyOverLevel ? "AdClick_Popup" : "AdClick_MoreGames");
        OnClose();
        StorePage.OpenInBrowser(game.PackageName);
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        if (!OtherGameTaps.Accept(isHeard: false)) return;
        GameUIController.instance.OnButtonTap(clickedButton, GameUIController.ButtonTypes.None, true);
        CallLater(nameof(OnClose), TapDelay);
    }

    /// <summary>The component lies on a part of its window.</summary>
    public void OnClose()
    {
        for (var window = Object; window != null; window = window.Parent)
            if (StackManager.instance.GameWindowStack.Contains(window))
            {
                StackManager.instance.Close(window);
                return;
            }
    }

    // ---- Layout ----

    /// <summary>One column that moves up and down; in a wide window two rows that move sideways.</summary>
    public IEnumerator<Wait> ChangelayoutGroup(int orientation)
    {
        if (Object.Name != Turning || gamePanel == null || gamePanel.Rect is not { } panel || scrollRect == null || scrollRect.Object.Rect is not { } view) yield break;
        var grid = gamePanel.Require<GridLayout>();
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        if (!isWide && orientation != OrientationDetector.Portrait) yield break;
        panel.Pivot = panel.AnchorMin = panel.AnchorMax = isWide ? new Vector2(0, 0.5f) : new Vector2(0.5f, 1);
        gamePanel.AnchoredPosition = Vector2.Zero;
        (grid.Limit, grid.Count) = isWide ? (GridLimit.Rows, 2) : (GridLimit.Columns, 1);
        grid.Spacing = isWide ? Vector2.Zero : new Vector2(0, UserProfile.SpotAdPriorityList.Count == 4 ? -15 : 5);
        (view.OffsetMin, view.OffsetMax) = isWide ? (new Vector2(55, 45), new Vector2(-55, -75)) : (new Vector2(0, 75), new Vector2(0, -75));
        var wideScale = new Vector2(0.96f, 0.98f) * Math.Min(1, view.Size.X / (ColumnsSeen * grid.CellSize.X * 0.96f));
        gamePanel.LocalScale = isWide ? new Vector3(wideScale, 1) : Vector3.One;
        (scrollRect.Horizontal, scrollRect.Vertical) = (isWide, !isWide);
        yield return Wait.EndOfFrame;
    }
}

/// <summary>
/// Turns the pages that stand on its object, one every few seconds, to the last one and back. The player may drag to the next one.
/// </summary>
public sealed class TryOtherGameSwip : Control
{
    private const float PageWidth = 540, Interval = 5, TurnTime = 0.5f, Shut = 0.8f, SwipeShut = 1;

    public SceneObject? circlePanel;

    [Names(NameOf.Picture)]
    public string circleEnable = "", circleDisable = "";

    private Vector2 touchDownPos;
    private bool directionChangedThroughSwipe;

    /// <summary>1: the next page comes by itself, -1: the one before.</summary>
    public int direction { get; private set; } = 1;

    /// <summary>The shown page.</summary>
    public int circleEnableCount { get; private set; }

    private int Pages => Object.Children.Count(page => page.ActiveSelf);

    protected override void OnEnable() => CallLater(nameof(StartAnimation), Interval);

    protected override void OnDisable() => CancelCalls();

    protected override bool TakesPress => false;

    protected override bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y);

    protected override void OnDragStart(Touch touch)
    {
        if (InputController.canInput) touchDownPos = touch.Start;
    }

    protected override void OnDrag(Touch touch)
    {
        if (!InputController.canInput) return;
        var way = touch.Position.X - touchDownPos.X;
        var step = way > 0 && circleEnableCount >= 1 ? -1 : way < 0 && circleEnableCount <= Pages - 2 ? 1 : 0;
        if (step == 0) return;
        InputController.instance.DisableInputForDelay(SwipeShut);
        OnSwipe(step);
    }

    public void OnSwipe(int way)
    {
        CancelCalls(nameof(StartAnimation));
        if (way != direction) directionChangedThroughSwipe = true;
        direction = way;
        StartAnimation();
    }

    public void StartAnimation()
    {
        CallLater(nameof(StartAnimation), Interval);
        if (circleEnableCount + direction is var next && (next < 0 || next >= Pages)) return;
        InputController.instance.DisableInputForDelay(Shut);
        circleEnableCount = next;
        Object.DoAnchorPosX(-next * PageWidth, TurnTime).SetEase(Ease.Linear);
        CallLater(nameof(animComp), TurnTime);
    }

    public void animComp()
    {
        for (var i = 0; circlePanel != null && i < circlePanel.Children.Count; i++) circlePanel.Children[i].Require<ImageView>().Sprite = i == circleEnableCount ? circleEnable : circleDisable;
        // A swipe turns only once.
        if (directionChangedThroughSwipe) direction = -direction;
        directionChangedThroughSwipe = false;
        if (circleEnableCount == Pages - 1) direction = -1;
        if (circleEnableCount == 0) direction = 1;
    }
}
