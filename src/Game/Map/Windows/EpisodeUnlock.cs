using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Celebrates that the player has opened the next land, a piece of the road with forty levels, and lets them tell
/// friends of it. When the window closes, their pin walks there.
/// </summary>
public sealed class EpisodeUnlock : Component
{
    /// <summary>Settings key: the last land that has been celebrated.</summary>
    internal const string ShownKey = "unlockedEpisode";

    private const float InputPause = 0.5f,
        FadeTime = 0.3f,
        GlitterDelay = 0.1f;

    [Names(NameOf.Sound)]
    public string EpisodeUnlockSound = "";

    public ShareOffer? ShareOffer;

    /// <summary>The number of the land that has opened.</summary>
    private int land;

    public static EpisodeUnlock? Open(int land)
    {
        var window = ScreenStack.Instance.OpenScreen("EpisodeUnlockPopup");
        if (window == null || window.Get<EpisodeUnlock>() is not { } opened)
            return null;
        opened.ShowLand(land);
        return opened;
    }

    private void ShowLand(int number)
    {
        land = number;
        Settings.SetInt(ShownKey, land);
        var title = Object.Require("MainContent/Top-Panel/Image-Header/Text").Require<TextView>();
        title.Text = LandNames.UnlockedText(land);
        var banner = Object.Require($"MainContent/Banner_{LandNames.Banner(land)}");
        banner.Require("text").Require<TextView>().Text = LandNames.Name(land);
        banner.SetActive(true);
    }

    // ---- Opening ----

    protected override void OnEnable()
    {
        InputController.Instance.DisableInputFor(InputPause);
        FadeGroundIn();
        PlayFanfare();
        OfferToShare();
        CallLater(nameof(ShowGlitter), GlitterDelay);
    }

    private void FadeGroundIn()
    {
        if (Object.Find("BG") is { } ground)
            ground.DoValue(0, 1, FadeTime, alpha => ground.GetOrAdd<GroupAlpha>().Alpha = alpha).SetEase(Ease.Linear);
    }

    /// <summary>The music is silent meanwhile.</summary>
    private void PlayFanfare()
    {
        SetMusicVolume(0);
        if (MapController.Instance != null)
            MapController.Instance.Object.PlaySound(EpisodeUnlockSound);
        CallLater(nameof(RestoreMusic), SoundLibrary.LengthOf(EpisodeUnlockSound));
    }

    public void RestoreMusic() => SetMusicVolume(1);

    private static void SetMusicVolume(float volume)
    {
        if (GameUIController.HasInstance && GameUIController.Instance.MenuMusic != null)
            GameUIController.Instance.MenuMusic.Volume = volume;
    }

    public void ShowGlitter() => Object.ShowPart("MainContent/PopupParticle", true);

    // ---- Telling friends ----

    private void OfferToShare()
    {
        if (ShareOffer == null)
            return;
        ShareOffer.Prepare(ShareCard);
        ShareOffer.OnceShared(OnClose);
        ShareOffer.Show(true);
    }

    internal SharedNews ShareCard()
    {
        var texts = LocaleManager.Instance;
        return new SharedNews(
            texts.GetText("share_landTitle"),
            texts.GetFormattedText("share_land", new TextPlaceholder("###", LandNames.Name(land))),
            LandNames.SharedPicture(land)
        );
    }

    // ---- Closing ----

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose), InputPause);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    protected override void OnDisable()
    {
        RestoreMusic();
        SendPin();
    }

    private static void SendPin()
    {
        var map = MapController.Instance;
        // Not if the window closes because the game does.
        if (ScreenStack.HasInstance && map != null && map.Object.ActiveInTree)
            map.WalkToNewLand();
    }
}
