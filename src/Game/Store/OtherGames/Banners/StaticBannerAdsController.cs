using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner of our other games on top of the present screen, in one of three shapes. It goes from game to game, and is there only in
/// wide windows and where no screen needs the room.
/// </summary>
public sealed class StaticBannerAdsController : Component
{
    private const float Widest = 2.4f, ShutTime = 0.7f, OpenDelay = 0.3f, FadeTime = 0.6f, ButtonOut = 0.3f, ButtonIn = 0.4f, Foot = 25;

    private static readonly HashSet<string> FullScreens = ["DailyRewards555", "MoreGames", "ErasureDataRequest", "MoreGamesOfflineFinal"];

    public static StaticBannerAdsController? Instance;

    /// <summary>Where the banner is to stand.</summary>
    public static event Action<MyVerticalAlignment, MyHorizontalAlignment, BannerAdType, Vector2>? OnBannerPositionChange;

    /// <summary>Which game's look the play button is to have.</summary>
    public static event Action<BannerAdDetails, BannerAdType>? OnButtonPositionChange;

    /// <summary>Seconds between two games; 0 stays with the first.</summary>
    public float RefreshInterval = 4;

    /// <summary>Every new banner begins with another game.</summary>
    public bool IsRefreshOnLoad;

    public List<BannerAdDetails> _lstBannerAdsData = [];

    /// <summary>The picture, and one over it that brings the next.</summary>
    public ImageView? BannerAdsObject, BannerAdsObjectDummy;

    public SceneObject? AdViewPanel, btnPlay;

    /// <summary>Width by height up to which a window is too narrow.</summary>
    public float DisableBannerAdAspect = 1, oldAspect = 1;

    public BannerAdType currentAdType;

    public bool isCurrentlyShowAds;

    public int currentIndex;

    /// <summary>The one that a tap opens.</summary>
    public BannerAdDetails? currentDisplayedBannerAd;

    private BannerAdDetails? newAds;
    private bool isFromShowAds;

    private static float Aspect => Stage.Current.View.Aspect;

    private SceneObject Content => Object.Require("MainContent");

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable()
    {
        _lstBannerAdsData = [.. _lstBannerAdsData.Where(game => game.IsEnableForAd).OrderBy(game => game.setPriority)];
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
    }

    protected override void OnDisable()
    {
        DisableBannerAd();
        LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;
    }

    protected override void OnFrame()
    {
        if (Aspect == oldAspect) return;
        oldAspect = Aspect;
        ForcefullyCheckRatio();
    }

    // ---- Which game ----

    /// <summary>The next one with a picture of that shape; if none has one, the last that was looked at.</summary>
    private BannerAdDetails? SelectGameFromList(BannerAdType adType)
    {
        newAds = null;
        for (var tries = _lstBannerAdsData.Count; tries > 0 && (newAds == null || newAds.PictureOf(adType).Length == 0); tries--)
        {
            newAds = _lstBannerAdsData[currentIndex % _lstBannerAdsData.Count];
            currentIndex = (currentIndex + 1) % _lstBannerAdsData.Count;
        }

        return newAds;
    }

    // ---- Up and down ----

    public void ShowAds(BannerAdType adType, MyVerticalAlignment verticalAlignment, MyHorizontalAlignment horizontalAlignment, Vector2 position)
    {
        ForcefullyCheckRatio();
        if (isCurrentlyShowAds || AdRemoval.IsOwned) return;
        OnLocaleChanged(LocaleManager.instance.currentLocale);
        // The one from last time may have no picture of this shape.
        if (IsRefreshOnLoad || newAds == null || newAds.PictureOf(adType).Length == 0) SelectGameFromList(adType);
        CancelCalls(nameof(ChangeBannerAd));
        if (newAds == null)
        {
            DisableBannerAd();
            return;
        }

        (currentAdType, isCurrentlyShowAds, isFromShowAds) = (adType, true, true);
        ChangeBannerAd();
        OnBannerPositionChange?.Invoke(verticalAlignment, horizontalAlignment, currentAdType, position);
    }

    public void ChangeBannerAd()
    {
        if (!isFromShowAds || newAds == null) SelectGameFromList(currentAdType);
        if (newAds is not { } game || game == null || AdRemoval.IsOwned)
        {
            DisableBannerAd();
            return;
        }

        AdViewPanel!.SetActive(true);
        BannerAdsObjectDummy!.Alpha = 0;
        if (isFromShowAds)
        {
            SetPicture(game);
            if (OnButtonPositionChange is null) Log.Error("OnButtonPositionChange is Null");
            OnButtonPositionChange?.Invoke(game, currentAdType);
        }
        else
        {
            Fade(game);
        }

        isFromShowAds = false;
        AdViewPanel.AddRect().SetSize(BannerAdsObject!.Object.Rect!.Size + new Vector2(0, Foot));
        currentDisplayedBannerAd = game;
        if (RefreshInterval > 0) CallLater(nameof(ChangeBannerAd), RefreshInterval);
    }

    private void SetPicture(BannerAdDetails game)
    {
        BannerAdsObject!.Sprite = game.PictureOf(currentAdType);
        BannerAdsObject.SetNativeSize();
        // Beside the hero on a flat one, above on the others.
        var name = BannerAdsObject.Object.Require("name");
        var isFlat = currentAdType == BannerAdType.HorizontalBanner;
        name.AddRect().AnchorMin = isFlat ? new Vector2(0.24f, 0.1f) : new Vector2(0.06f, 0.7f);
        name.AddRect().AnchorMax = isFlat ? new Vector2(0.66f, 0.9f) : new Vector2(0.94f, 0.97f);
        name.Require<TextView>().Text = game.gameName;
    }

    /// <summary>The next picture shows through the old one, while the button goes and returns in its new look.</summary>
    private void Fade(BannerAdDetails game)
    {
        var (type, overlay) = (currentAdType, BannerAdsObjectDummy!);
        overlay.Sprite = game.PictureOf(type);
        btnPlay!.DoScale(0, ButtonOut).OnComplete(() => OnButtonPositionChange?.Invoke(game, type));
        overlay.DoFade(1, FadeTime).OnComplete(() =>
        {
            if (game == null || !isCurrentlyShowAds) return;
            SetPicture(game);
            overlay.Alpha = 0;
            btnPlay!.DoScale(1, ButtonIn).SetEase(Ease.OutBack).SetDelay(ButtonOut);
        });
    }

    public void DisableBannerAd()
    {
        CancelCalls(nameof(ChangeBannerAd));
        isCurrentlyShowAds = false;
        if (AdViewPanel != null) AdViewPanel.SetActive(false);
    }

    // ---- Room for it ----

    private void ForcefullyCheckRatio()
    {
        if (Aspect <= DisableBannerAdAspect || Aspect >= Widest) TemporaryDisableAds();
        else TemporaryEnableAds();
        var top = StackManager.instance.PeekScreenName();
        if (top.Contains("SaleScreen", StringComparison.Ordinal) || top.Contains("MoreGames", StringComparison.Ordinal)) TemporaryDisableAds();
    }

    private static bool isSetScaleOne() => !FullScreens.Contains(StackManager.instance.PeekScreenName());

    public void TemporaryDisableAds() => Content.LocalScale = Vector3.Zero;

    /// <summary>Whoever needed the room has gone.</summary>
    public void TemporaryEnableAds()
    {
        if (isSetScaleOne() && !ScreenTest.instance.GamePauseEnable) Content.LocalScale = Vector3.One;
    }

    // ---- Buttons ----

    private void OnLocaleChanged(Locale? locale)
    {
        var (play, remove) = BannerCaptions.Of(locale?.languageLocale);
        btnPlay!.Require("Text").Require<TextView>().Text = play;
        AdViewPanel!.Require("btnRemoveAds/Text").Require<TextView>().Text = remove;
    }

    public void OnBannerAdClicked()
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(ShutTime);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        CallLater(nameof(OpenClickedBannerURL), OpenDelay);
    }

    public void OpenClickedBannerURL()
    {
        if (currentDisplayedBannerAd != null) StorePage.Open(currentDisplayedBannerAd.AndroidUrl);
    }

    public void OnRemoveAdClicked(Button btn)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(ShutTime);
        GameUIController.instance.OnButtonTap(btn, GameUIController.ButtonTypes.green_button_type_2, true);
        if (StackManager.instance.PeekScreenName() != nameof(RemoveAdsInfoPopup)) StackManager.instance.SpawnUIScreen(nameof(RemoveAdsInfoPopup));
    }
}
