using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a page with a banner for each of the maker's other games in <see cref="UserProfile.LocalGames"/>. A tap on a
/// page opens that game's page in the store. There are two such windows: one that the player opens, and one below a won
/// level.
/// </summary>
public sealed class TryOtherGameScreen : Component
{
    private const float RetryDelay = 0.3f,
        TapDelay = 0.5f;
    private const int MostTries = 10;

    /// <summary>
    /// Below a won level each page has a dot, and <see cref="OtherGamePages"/> turns the pages one by one. Otherwise
    /// the player scrolls through them, up and down or, in a wide window, sideways.
    /// </summary>
    public bool IsBelowWonLevel { get; set; }

    /// <summary>The hidden page and the hidden dot that are copied for each game.</summary>
    public SceneObject? PageTemplate,
        DotTemplate;

    /// <summary>The parents of the pages and of the dots.</summary>
    public SceneObject? GamePanel,
        DotPanel;

    [Names(NameOf.Picture)]
    public string CurrentDot = "",
        OtherDot = "";

    public ScrollView? Scroll;

    /// <summary>How often the window has looked for pictures since it was opened.</summary>
    private int tries;

    private LocalGameEntry? tappedGame;

    protected override void OnEnable()
    {
        tries = 0;
        SetBanners();
        if (!IsBelowWonLevel)
        {
            OrientationDetector.OnOrientationChanged += ArrangePages;
            ArrangePages(OrientationDetector.Instance.CurrentOrientation);
        }

        Analytics.Instance.LogScreen(IsBelowWonLevel ? "spotad_level_close" : "spotad_screen");
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= ArrangePages;

    // ---- Pages ----

    private void ArrangePages(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        new ScrolledGamePages(GamePanel!, Scroll!).Arrange(isWide, UserProfile.LocalGames.Count);
    }

    /// <summary>
    /// Makes the pages. If pictures are still being read it waits for them, but only a while: then it shows what there
    /// is.
    /// </summary>
    private void SetBanners()
    {
        RemoveChildren(GamePanel);
        RemoveChildren(DotPanel);
        if (!GamePictureManager.Instance.IsUpToDate && tries < MostTries)
        {
            tries++;
            GamePictureManager.Instance.LoadPictures();
            CallLater(nameof(SetBanners), RetryDelay);
            return;
        }

        UserProfile.LocalGames.ForEach(AddPage);
        if (IsBelowWonLevel)
            AddDots(UserProfile.LocalGames.Count);
    }

    private void AddPage(LocalGameEntry game)
    {
        var page = Copy(PageTemplate!, GamePanel!);
        page.Name = game.GameName;
        if (GamePictureManager.Instance.BannerOf(game.GameName) is not { } banner)
        {
            page.SetActive(false);
            return;
        }

        // Below a won level the page itself is the picture.
        var picture = IsBelowWonLevel ? page : page.Require("Image");
        picture.Require<ImageView>().Sprite = banner;
        var button = page.Require("btn-download");
        if (IsInstalled(game))
            button.Require("Text").Require<TextView>().Text = LocaleManager.Instance.GetText("txtPlayNow1");
        page.Require<Button>().Clicked += _ => OnGameTapped(game, page);
        button.Require<Button>().Clicked += _ => OnGameTapped(game, page);
    }

    private void AddDots(int count)
    {
        for (var i = 0; i < count; i++)
            Copy(DotTemplate!, DotPanel!).Require<ImageView>().Sprite = i == 0 ? CurrentDot : OtherDot;
    }

    private static SceneObject Copy(SceneObject template, SceneObject parent)
    {
        var made = template.Copy(parent);
        made.SetActive(true);
        return made;
    }

    private static void RemoveChildren(SceneObject? panel)
    {
        if (panel == null)
            return;
        foreach (var child in panel.Children.ToList())
            Destroy(child);
    }

    private static bool IsInstalled(LocalGameEntry game) => UserProfile.Instance.IsAppInstalled(game.PackageName);

    // ---- Taps ----

    private void OnGameTapped(LocalGameEntry game, SceneObject page)
    {
        if (!OtherGameTaps.TryTap(isHeard: false))
            return;
        GameUIController.Instance.OnButtonTap(page.Children[0]);
        tappedGame = game;
        CallLater(nameof(OpenStorePage), TapDelay);
    }

    private void OpenStorePage()
    {
        var game = tappedGame!;
        LocalGamesManager.Instance.MoveToNextGame(tellsListeners: true);
        if (!IsInstalled(game))
            Analytics.Instance.LogEvent(IsBelowWonLevel ? "AdClick_Popup" : "AdClick_MoreGames");
        OnClose();
        StorePage.OpenInBrowser(game.PackageName);
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        if (!OtherGameTaps.TryTap(isHeard: false))
            return;
        GameUIController.Instance.OnButtonTap(clickedButton);
        CallLater(nameof(OnClose), TapDelay);
    }

    /// <summary>Closes the window. This component may lie on a part of it.</summary>
    public void OnClose()
    {
        var window = Object;
        while (window != null && !ScreenStack.Instance.OpenScreens.Contains(window))
            window = window.Parent;
        if (window != null)
            ScreenStack.Instance.Close(window);
    }
}
