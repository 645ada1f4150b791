using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner of our other games on top of the present screen, in one of three shapes. It goes from game to game, and is there only in
/// wide windows and where no screen needs the room.
/// </summary>
public sealed class OtherGamesBannerController : Component
{
    private const float Widest = 2.4f, ShutTime = 0.7f, OpenDelay = 0.3f, FadeTime = 0.6f, ButtonOut = 0.3f, ButtonIn = 0.4f, Foot = 25;

    private static readonly HashSet<string> FullScreens = ["DailyRewards555", "MoreGames", "ErasureDataRequest", "MoreGamesOfflineFinal"];

    public static OtherGamesBannerController? Instance;

    /// <summary>Where the banner is to stand.</summary>
    public static event Action<VerticalAlignment, HorizontalAlignment, BannerShape, Vector2>? OnBannerPositionChange;

    /// <summary>Which game's look the play button is to have.</summary>
    public static event Action<PromotedGame, BannerShape>? OnButtonPositionChange;

    /// <summary>Seconds between two games; 0 stays with the first.</summary>
    public float RefreshInterval = 4;

    /// <summary>Every new banner begins with another game.</summary>
    public bool BeginsWithNextGame;

    public List<PromotedGame> Games = [];

    /// <summary>The picture, and one over it that brings the next.</summary>
    public ImageView? BannerImage, NextBannerImage;

    public SceneObject? AdViewPanel, PlayButton;

    /// <summary>Width by height up to which a window is too narrow.</summary>
    public float MinAspect = 1, LastAspect = 1;

    public BannerShape CurrentShape;

    public bool IsShown;

    public int NextIndex;

    /// <summary>The one that a tap opens.</summary>
    public PromotedGame? ShownGame;

    private PromotedGame? nextGame;
    private bool isFirstGame;

    private static float Aspect => Stage.Current.View.Aspect;

    private SceneObject Content => Object.Require("MainContent");

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable()
    {
        Games = [.. Games.Where(game => game.IsEnabledForAds).OrderBy(game => game.Priority)];
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
    }

    protected override void OnDisable()
    {
        DisableBannerAd();
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    protected override void OnFrame()
    {
        if (Aspect == LastAspect) return;
        LastAspect = Aspect;
        UpdateVisibility();
    }

    // ---- Which game ----

    /// <summary>The next one with a picture of that shape; if none has one, the last that was looked at.</summary>
    private PromotedGame? SelectGameFromList(BannerShape shape)
    {
        nextGame = null;
        for (var tries = Games.Count; tries > 0 && (nextGame == null || nextGame.PictureOf(shape).Length == 0); tries--)
        {
            nextGame = Games[NextIndex % Games.Count];
            NextIndex = (NextIndex + 1) % Games.Count;
        }

        return nextGame;
    }

    // ---- Up and down ----

    public void ShowAds(BannerShape shape, VerticalAlignment verticalAlignment, HorizontalAlignment horizontalAlignment, Vector2 position)
    {
        UpdateVisibility();
        if (IsShown || AdRemoval.IsOwned) return;
        OnLocaleChanged(LocaleManager.Instance.CurrentLocale);
        // The one from last time may have no picture of this shape.
        if (BeginsWithNextGame || nextGame == null || nextGame.PictureOf(shape).Length == 0) SelectGameFromList(shape);
        CancelCalls(nameof(ChangeBannerAd));
        if (nextGame == null)
        {
            DisableBannerAd();
            return;
        }

        (CurrentShape, IsShown, isFirstGame) = (shape, true, true);
        ChangeBannerAd();
        OnBannerPositionChange?.Invoke(verticalAlignment, horizontalAlignment, CurrentShape, position);
    }

    public void ChangeBannerAd()
    {
        if (!isFirstGame || nextGame == null) SelectGameFromList(CurrentShape);
        if (nextGame is not { } game || game == null || AdRemoval.IsOwned)
        {
            DisableBannerAd();
            return;
        }

        AdViewPanel!.SetActive(true);
        NextBannerImage!.Alpha = 0;
        if (isFirstGame)
        {
            SetPicture(game);
            if (OnButtonPositionChange is null) Log.Error("OnButtonPositionChange is Null");
            OnButtonPositionChange?.Invoke(game, CurrentShape);
        }
        else
        {
            Fade(game);
        }

        isFirstGame = false;
        AdViewPanel.AddRect().SetSize(BannerImage!.Object.Rect!.Size + new Vector2(0, Foot));
        ShownGame = game;
        if (RefreshInterval > 0) CallLater(nameof(ChangeBannerAd), RefreshInterval);
    }

    private void SetPicture(PromotedGame game)
    {
        BannerImage!.Sprite = game.PictureOf(CurrentShape);
        BannerImage.SetNativeSize();
        // Beside the hero on a flat one, above on the others.
        var name = BannerImage.Object.Require("name");
        var isFlat = CurrentShape == BannerShape.Flat;
        name.AddRect().AnchorMin = isFlat ? new Vector2(0.24f, 0.1f) : new Vector2(0.06f, 0.7f);
        name.AddRect().AnchorMax = isFlat ? new Vector2(0.66f, 0.9f) : new Vector2(0.94f, 0.97f);
        name.Require<TextView>().Text = game.GameName;
    }

    /// <summary>The next picture shows through the old one, while the button goes and returns in its new look.</summary>
    private void Fade(PromotedGame game)
    {
        var (type, overlay) = (CurrentShape, NextBannerImage!);
        overlay.Sprite = game.PictureOf(type);
        PlayButton!.DoScale(0, ButtonOut).OnComplete(() => OnButtonPositionChange?.Invoke(game, type));
        overlay.DoFade(1, FadeTime).OnComplete(() =>
        {
            if (game == null || !IsShown) return;
            SetPicture(game);
            overlay.Alpha = 0;
            PlayButton!.DoScale(1, ButtonIn).SetEase(Ease.OutBack).SetDelay(ButtonOut);
        });
    }

    public void DisableBannerAd()
    {
        CancelCalls(nameof(ChangeBannerAd));
        IsShown = false;
        if (AdViewPanel != null) AdViewPanel.SetActive(false);
    }

    // ---- Room for it ----

    private void UpdateVisibility()
    {
        if (Aspect <= MinAspect || Aspect >= Widest) HideTemporarily();
        else ShowAgain();
        var top = ScreenStack.Instance.PeekScreenName();
        if (top.Contains("SaleScreen", StringComparison.Ordinal) || top.Contains("MoreGames", StringComparison.Ordinal)) HideTemporarily();
    }

    private static bool HasRoom() => !FullScreens.Contains(ScreenStack.Instance.PeekScreenName());

    public void HideTemporarily() => Content.LocalScale = Vector3.Zero;

    /// <summary>Whoever needed the room has gone.</summary>
    public void ShowAgain()
    {
        if (HasRoom() && !ScreenShape.Instance.CanVideosPauseGame) Content.LocalScale = Vector3.One;
    }

    // ---- Buttons ----

    private void OnLocaleChanged(Locale? locale)
    {
        var (play, remove) = BannerCaptions.Of(locale?.languageLocale);
        PlayButton!.Require("Text").Require<TextView>().Text = play;
        AdViewPanel!.Require("btnRemoveAds/Text").Require<TextView>().Text = remove;
    }

    public void OnBannerAdClicked()
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(ShutTime);
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        CallLater(nameof(OpenStorePage), OpenDelay);
    }

    public void OpenStorePage()
    {
        if (ShownGame != null) StorePage.Open(ShownGame.AndroidUrl);
    }

    public void OnRemoveAdClicked(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(ShutTime);
        GameUIController.Instance.OnButtonTap(button);
        if (ScreenStack.Instance.PeekScreenName() != "RemoveAdsInfoPopup") ScreenStack.Instance.OpenScreen("RemoveAdsInfoPopup");
    }
}
