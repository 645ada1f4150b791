using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner over the present screen that advertises the maker's other games, one after the other. It is seen only in
/// wide windows, and only over screens that leave room for it: see <see cref="OtherGamesBannerRoom"/>.
/// </summary>
public sealed class OtherGamesBannerController : Component
{
    private const float SecondsPerGame = 4,
        FadeTime = 0.6f;

    /// <summary>Seconds in which the play button shrinks, and in which it returns with its new look.</summary>
    private const float ButtonOutTime = 0.3f,
        ButtonInTime = 0.4f;

    private const float InputPause = 0.7f,
        OpenDelay = 0.3f;

    /// <summary>The height of the button "Remove Ads" below the picture.</summary>
    private const float RemoveButtonHeight = 25;

    /// <summary>The template of the window that sells the game without advertising.</summary>
    private const string RemoveAdsWindow = "RemoveAdsInfoPopup";

    public static OtherGamesBannerController? Instance;

    /// <summary>The games that the template lists.</summary>
    public List<PromotedGame> Games = [];

    private readonly PromotedGameTurns turns = new();

    public ImageView? BannerImage;

    /// <summary>Lies in front of <see cref="BannerImage"/>, so that the next game can fade in.</summary>
    public ImageView? NextBannerImage;

    public SceneObject? AdViewPanel,
        PlayButton;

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
        turns.SetGames(Games);
        LocaleManager.OnLocaleChanged += SetCaptions;
    }

    protected override void OnDisable()
    {
        DisableBannerAd();
        LocaleManager.OnLocaleChanged -= SetCaptions;
    }

    // ---- Showing and removing it ----

    /// <summary>Shows the banner, unless it is there or the player has bought the game free of advertising.</summary>
    /// <param name="bannerShape">Which of a game's pictures is shown.</param>
    /// <param name="place">Where the banner stands in the window.</param>
    public void ShowAds(BannerShape bannerShape, BannerPlace place)
    {
        Room.ShowIfRoom();
        if (IsShown || AdRemoval.IsOwned)
            return;
        var game = GameToShow(bannerShape);
        if (game == null)
            return;

        IsShown = true;
        ShownGame = game;
        shape = bannerShape;
        SetCaptions(LocaleManager.Instance.CurrentLocale);
        AdViewPanel!.SetActive(true);
        NextBannerImage!.Alpha = 0;
        ShowPicture(game);
        PlayButton!.Require<PromotedPlayButton>().ShowFor(game, shape);

        AdViewPanel.Rect!.SetSize(BannerImage!.Object.Rect!.Size + new Vector2(0, RemoveButtonHeight));
        AdViewPanel.Require<OtherGamesBannerPosition>().SlideIn(shape, place);
        CallLater(nameof(ShowNextGame), SecondsPerGame);
    }

    /// <summary>The game that was shown last, or the next one if that has no picture of this shape.</summary>
    private PromotedGame? GameToShow(BannerShape wanted)
    {
        var hasPicture = ShownGame != null && ShownGame.PictureOf(wanted).Length > 0;
        return hasPicture ? ShownGame : turns.TakeNext(wanted);
    }

    public void DisableBannerAd()
    {
        CancelCalls(nameof(ShowNextGame));
        IsShown = false;
        if (AdViewPanel != null)
            AdViewPanel.SetActive(false);
    }

    // ---- From game to game ----

    private void ShowNextGame()
    {
        // At least the game that is shown now has a picture of this shape.
        ShownGame = turns.TakeNext(shape)!;
        FadeTo(ShownGame);
        CallLater(nameof(ShowNextGame), SecondsPerGame);
    }

    /// <summary>
    /// The next picture appears in front of the old one, while the button shrinks and returns in its new look.
    /// </summary>
    private void FadeTo(PromotedGame game)
    {
        NextBannerImage!.Alpha = 0;
        NextBannerImage.Sprite = game.PictureOf(shape);
        PlayButton!
            .DoScale(0, ButtonOutTime)
            .OnComplete(() => PlayButton!.Require<PromotedPlayButton>().ShowFor(game, shape));
        NextBannerImage.DoFade(1, FadeTime).OnComplete(() => EndFade(game));
    }

    private void EndFade(PromotedGame game)
    {
        if (!IsShown)
            return;
        ShowPicture(game);
        NextBannerImage!.Alpha = 0;
        PlayButton!.DoScale(1, ButtonInTime).SetEase(Ease.OutBack).SetDelay(ButtonOutTime);
    }

    private void ShowPicture(PromotedGame game)
    {
        BannerImage!.Sprite = game.PictureOf(shape);
        BannerImage.SetNativeSize();
        var name = BannerImage.Object.Require("name");
        name.Require<TextView>().Text = game.GameName;
        PlaceName(name.Rect!);
    }

    /// <summary>Flat pictures leave room for the game's name beside the hero, others above.</summary>
    private void PlaceName(RectLayout name)
    {
        var isFlat = shape == BannerShape.Flat;
        // Shares of the picture's size, from its lower left corner.
        name.AnchorMin = isFlat ? new Vector2(0.24f, 0.1f) : new Vector2(0.06f, 0.7f);
        name.AnchorMax = isFlat ? new Vector2(0.66f, 0.9f) : new Vector2(0.94f, 0.97f);
    }

    private void SetCaptions(Locale? locale)
    {
        var (play, remove) = BannerCaptions.Of(locale?.Code);
        PlayButton!.Require("Text").Require<TextView>().Text = play;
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
        if (WindowTaps.TryTap(button, InputPause) && ScreenStack.Instance.PeekScreenName() != RemoveAdsWindow)
            ScreenStack.Instance.OpenScreen(RemoveAdsWindow);
    }
}
