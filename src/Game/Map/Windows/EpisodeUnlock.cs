using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Celebrates a land, the next forty levels of the road, that the player has just opened, and lets them tell friends of
/// it.
/// </summary>
public sealed class EpisodeUnlock : Component
{
    /// <summary>Settings key: the last land that has been celebrated.</summary>
    internal const string ShownKey = "unlockedEpisode";

    private const string Header = "MainContent/Top-Panel/Image-Header/Text";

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
        opened.land = land;
        return opened;
    }

    protected override void OnEnable()
    {
        InputController.Instance.DisableInputFor(InputPause);
        // The window does not know its land yet: Open sets it after this. So the map's episode is noted.
        if (MapController.Instance != null)
            Settings.SetInt(ShownKey, MapController.Instance.State.EpisodeNumber);
        FadeGroundIn();
        PlayFanfare();
        OfferToShare();
    }

    private void FadeGroundIn()
    {
        if (Object.Find("BG") is { } ground)
            ground.DoValue(0, 1, FadeTime, alpha => ground.GetOrAdd<GroupAlpha>().Alpha = alpha).SetEase(Ease.Linear);
    }

    /// <summary>The music is silent meanwhile.</summary>
    private void PlayFanfare()
    {
        SetMusic(0);
        if (MapController.Instance != null)
            MapController.Instance.Object.PlaySound(EpisodeUnlockSound);
        CallLater(nameof(RestoreMusic), SoundLibrary.LengthOf(EpisodeUnlockSound));
    }

    private void OfferToShare()
    {
        if (ShareOffer == null)
            return;
        ShareOffer.Prepare(ShareCard);
        ShareOffer.OnceShared(OnClose);
        ShareOffer.Show(true);
    }

    protected override void OnDisable()
    {
        RestoreMusic();
        if (!ScreenStack.HasInstance)
            return;
        if (MapController.Instance != null && MapController.Instance.Object.ActiveInTree)
            MapController.Instance.WalkToNewEpisode();
    }

    public void RestoreMusic() => SetMusic(1);

    private static void SetMusic(float volume)
    {
        if (GameUIController.HasInstance && GameUIController.Instance.MenuMusic != null)
            GameUIController.Instance.MenuMusic.Volume = volume;
    }

    protected override void OnStart()
    {
        ShowLand();
        CallLater(nameof(ShowGlitter), GlitterDelay);
    }

    public void ShowGlitter() => Object.ShowPart("MainContent/PopupParticle", true);

    private void ShowLand()
    {
        var isKnown =
            land <= UserProfile.Instance.Episodes.BuiltInCount
            || AddedEpisodes.Instance.Episodes.Exists(one => one.EpisodeNumber == land);
        if (isKnown && Object.Find(Header) is { } header)
            header.Require<TextView>().Text = LandNames.UnlockedText(land);
        if (Object.Find($"MainContent/Banner_{LandNames.Banner(land)}") is not { } banner)
            return;
        banner.Require("text").Require<TextView>().Text = LandNames.Name(land);
        banner.SetActive(true);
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
}
