using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner over the present screen that advertises the maker's other games, one after the other. It is seen only in
/// wide windows, and only over screens that leave room for it.
/// </summary>
public sealed class OtherGamesBannerController : Component
{
    private const float SecondsPerGame = 4,
        FadeTime = 0.6f,
        ButtonOutTime = 0.3f,
        ButtonInTime = 0.4f;
    private const float InputPause = 0.7f,
        OpenDelay = 0.3f;

    /// <summary>The height of the button below the picture that removes the banner for money.</summary>
    private const float FootHeight = 25;

    public static OtherGamesBannerController? Instance;

    /// <summary>
    /// The games that the template lists. When the banner is enabled, they are put in the order of their priority.
    /// </summary>
    public List<PromotedGame> Games = [];

    /// <summary>The picture of the shown game, and one in front of it in which the next game fades in.</summary>
    public ImageView? BannerImage,
        NextBannerImage;

    public SceneObject? AdViewPanel,
        PlayButton;

    /// <summary>The window's width divided by its height must lie between these two.</summary>
    public float MinAspect = 1,
        MaxAspect = 2.4f;

    private float lastAspect;
    private BannerShape shape;
    private int nextIndex;

    public bool IsShown { get; private set; }

    /// <summary>
    /// The game that a tap leads to. After the banner has been removed, the next one begins with this game.
    /// </summary>
    public PromotedGame? ShownGame { get; private set; }

    private static float Aspect => Stage.Current.View.Aspect;

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable()
    {
        Games = [.. Games.Where(game => game.IsEnabledForAds).OrderBy(game => game.Priority)];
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
    /// <param name="vertical">With <paramref name="horizontal"/>: the edge or corner at which it stands.</param>
    /// <param name="horizontal">See <paramref name="vertical"/>.</param>
    /// <param name="distance">From that edge or corner.</param>
    public void ShowAds(
        BannerShape bannerShape,
        VerticalAlignment vertical,
        HorizontalAlignment horizontal,
        Vector2 distance
    )
    {
        UpdateVisibility();
        if (IsShown || AdRemoval.IsOwned)
            return;
        var game =
            ShownGame != null && ShownGame.PictureOf(bannerShape).Length > 0 ? ShownGame : TakeNextGame(bannerShape);
        if (game == null)
            return;
        (IsShown, ShownGame, shape) = (true, game, bannerShape);
        SetCaptions(LocaleManager.Instance.CurrentLocale);
        AdViewPanel!.SetActive(true);
        NextBannerImage!.Alpha = 0;
        ShowPicture(game);
        PlayButton!.Require<PromotedPlayButton>().ShowFor(game, shape);
        AdViewPanel.Rect!.SetSize(BannerImage!.Object.Rect!.Size + new Vector2(0, FootHeight));
        AdViewPanel.Require<OtherGamesBannerPosition>().SlideIn(shape, vertical, horizontal, distance);
        CallLater(nameof(ChangeBannerAd), SecondsPerGame);
    }

    public void DisableBannerAd()
    {
        CancelCalls(nameof(ChangeBannerAd));
        IsShown = false;
        if (AdViewPanel != null)
            AdViewPanel.SetActive(false);
    }

    // ---- From game to game ----

    /// <summary>The next game in the order that has a picture of this shape; null if none has one.</summary>
    private PromotedGame? TakeNextGame(BannerShape wanted)
    {
        for (var tries = 0; tries < Games.Count; tries++)
        {
            var game = Games[nextIndex % Games.Count];
            nextIndex = (nextIndex + 1) % Games.Count;
            if (game.PictureOf(wanted).Length > 0)
                return game;
        }

        return null;
    }

    private void ChangeBannerAd()
    {
        ShownGame = TakeNextGame(shape)!;
        FadeTo(ShownGame);
        CallLater(nameof(ChangeBannerAd), SecondsPerGame);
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
        NextBannerImage
            .DoFade(1, FadeTime)
            .OnComplete(() =>
            {
                if (!IsShown)
                    return;
                ShowPicture(game);
                NextBannerImage.Alpha = 0;
                PlayButton!.DoScale(1, ButtonInTime).SetEase(Ease.OutBack).SetDelay(ButtonOutTime);
            });
    }

    private void ShowPicture(PromotedGame game)
    {
        BannerImage!.Sprite = game.PictureOf(shape);
        BannerImage.SetNativeSize();
        // All pictures leave room for the game's name: flat ones beside the hero, others above.
        var name = BannerImage.Object.Require("name");
        var isFlat = shape == BannerShape.Flat;
        name.Rect!.AnchorMin = isFlat ? new Vector2(0.24f, 0.1f) : new Vector2(0.06f, 0.7f);
        name.Rect.AnchorMax = isFlat ? new Vector2(0.66f, 0.9f) : new Vector2(0.94f, 0.97f);
        name.Require<TextView>().Text = game.GameName;
    }

    private void SetCaptions(Locale? locale)
    {
        var (play, remove) = BannerCaptions.Of(locale?.languageLocale);
        PlayButton!.Require("Text").Require<TextView>().Text = play;
        AdViewPanel!.Require("btnRemoveAds/Text").Require<TextView>().Text = remove;
    }

    // ---- Room for it ----

    protected override void OnFrame()
    {
        if (Aspect == lastAspect)
            return;
        lastAspect = Aspect;
        UpdateVisibility();
    }

    /// <summary>Hides the banner as long as there is no room for it. Meanwhile it goes on from game to game.</summary>
    public void UpdateVisibility() => Object.Require("MainContent").LocalScale = HasRoom() ? Vector3.One : Vector3.Zero;

    /// <summary>Hides the banner until <see cref="UpdateVisibility"/> is called.</summary>
    public void HideTemporarily() => Object.Require("MainContent").LocalScale = Vector3.Zero;

    private bool HasRoom()
    {
        if (Aspect <= MinAspect || Aspect >= MaxAspect)
            return false;
        var screen = ScreenStack.Instance.PeekScreenName();
        if (screen is "DailyRewards555" or "ErasureDataRequest")
            return false;
        return !screen.Contains("SaleScreen", StringComparison.Ordinal)
            && !screen.Contains("MoreGames", StringComparison.Ordinal);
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
        const string offer = "RemoveAdsInfoPopup";
        if (WindowTaps.TryTap(button, InputPause) && ScreenStack.Instance.PeekScreenName() != offer)
            ScreenStack.Instance.OpenScreen(offer);
    }
}
