using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner over the present screen that advertises the maker's other games, one after the other. Only the scene
/// "HouseAds" has it at present. <see cref="OtherGamesBannerRoom"/> hides it where there is no room.
/// </summary>
public sealed class OtherGamesBannerController : Component
{
    private const float SecondsPerGame = 4;

    /// <summary>
    /// Seconds after a tap on the banner: without input, and until the shown game's store page opens.
    /// </summary>
    private const float InputPause = 0.7f,
        OpenDelay = 0.3f;

    /// <summary>The height of the button "Remove Ads" below the picture.</summary>
    private const float RemoveButtonHeight = 25;

    public static OtherGamesBannerController? Instance { get; private set; }

    /// <summary>The games that the template lists.</summary>
    public List<PromotedGame> Games = [];

    /// <summary>The whole banner: the picture, and the button "Remove Ads" below it.</summary>
    public SceneObject? AdViewPanel;

    public PromotedGamePicture? Picture;

    private readonly PromotedGameRotation rotation = new();

    /// <summary>Which of a game's pictures the banner shows.</summary>
    private BannerShape shape;

    public bool IsShown { get; private set; }

    /// <summary>
    /// The game that a tap leads to. After the banner has been removed, the next one begins with this game.
    /// </summary>
    public PromotedGame? ShownGame { get; private set; }

    internal OtherGamesBannerRoom Room => Object.Require<OtherGamesBannerRoom>();

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable()
    {
        rotation.SetGames(Games);
        LocaleManager.OnLocaleChanged += SetCaptions;
    }

    protected override void OnDisable()
    {
        RemoveBanner();
        LocaleManager.OnLocaleChanged -= SetCaptions;
    }

    // ---- Showing and removing it ----

    /// <summary>Shows the banner, unless it is there or the player has bought the game free of advertising.</summary>
    /// <param name="bannerShape">Which of a game's pictures is shown.</param>
    /// <param name="place">Where the banner stands in the window.</param>
    public void ShowBanner(BannerShape bannerShape, BannerPlace place)
    {
        Room.Refresh();
        if (IsShown || AdRemoval.IsOwned)
            return;
        var game = GameToShow(bannerShape);
        if (game != null)
            Show(game, bannerShape, place);
    }

    private void Show(PromotedGame game, BannerShape bannerShape, BannerPlace place)
    {
        IsShown = true;
        ShownGame = game;
        shape = bannerShape;
        SetCaptions(LocaleManager.Instance.CurrentLocale);
        AdViewPanel!.SetActive(true);
        Picture!.Show(game, shape);
        AdViewPanel.Rect!.SetSize(Picture.Object.Rect!.Size + new Vector2(0, RemoveButtonHeight));
        AdViewPanel.Require<OtherGamesBannerPosition>().SlideIn(shape, place);
        CallLater(nameof(ShowNextGame), SecondsPerGame);
    }

    /// <summary>The game that was shown last, or the next one if that has no picture of this shape.</summary>
    private PromotedGame? GameToShow(BannerShape wanted)
    {
        var hasPicture = ShownGame != null && ShownGame.PictureOf(wanted).Length > 0;
        return hasPicture ? ShownGame : rotation.TakeNext(wanted);
    }

    public void RemoveBanner()
    {
        CancelCalls(nameof(ShowNextGame));
        IsShown = false;
        AdViewPanel.SetShown(false);
    }

    // ---- From game to game ----

    private void ShowNextGame()
    {
        // At least the game that is shown now has a picture of this shape.
        ShownGame = rotation.TakeNext(shape)!;
        Picture!.FadeTo(ShownGame, shape);
        CallLater(nameof(ShowNextGame), SecondsPerGame);
    }

    private void SetCaptions(Locale? locale)
    {
        var (play, remove) = BannerCaptions.Of(locale?.Code);
        Picture!.PlayButton!.Require("Text").Require<TextView>().Text = play;
        AdViewPanel!.Require("btnRemoveAds/Text").Require<TextView>().Text = remove;
    }

    // ---- Buttons ----

    public void OnBannerAdClicked()
    {
        if (OtherGameTaps.TryTap(InputPause))
            CallLater(nameof(OpenStorePage), OpenDelay);
    }

    private void OpenStorePage() => StorePage.Open(ShownGame!.PackageName);

    public void OnRemoveAdClicked(Button button)
    {
        if (!ButtonTaps.TryTap(button, InputPause))
            return;

        var isOpen = ScreenStack.Instance.PeekScreenName() == AdRemovalWindow.Template;
        if (!isOpen)
            ScreenStack.Instance.OpenScreen(AdRemovalWindow.Template);
    }
}
