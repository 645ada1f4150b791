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

    /// <summary>Pictures of lands that the window has. Later lands use them again.</summary>
    private const int Banners = 12;

    private const float InputPause = 0.5f,
        FadeTime = 0.3f,
        GlitterDelay = 0.1f;

    /// <summary>
    /// Lands with a name and a picture of their own. Later lands use these again, unless they come with a text.
    /// </summary>
    private const int NamedLands = 48;

    /// <summary>Land 1 is open from the start, so nothing celebrates it.</summary>
    private const int FirstNamedLand = 2;

    [Names(NameOf.Sound)]
    public string EpisodeUnlockSound = "";

    public ShareOffer? ShareOffer;

    private int episode;

    /// <param name="episode">The land that has opened.</param>
    public static EpisodeUnlock? Open(int episode)
    {
        var window = ScreenStack.Instance.OpenScreen("EpisodeUnlockPopup");
        if (window == null || window.Get<EpisodeUnlock>() is not { } opened)
            return null;
        opened.episode = episode;
        return opened;
    }

    /// <summary>
    /// "Unlocked" with the land's name. A land without a text of its own is named after an older one.
    /// </summary>
    private static string TextOfEpisode(int episode)
    {
        var ownText = LocaleManager.Instance.GetText($"txt_Episode_{episode}");
        if (ownText.Length > 0)
            return ownText;
        var olderLand = Math.Max(episode % NamedLands, FirstNamedLand);
        return LocaleManager.Instance.GetText($"txt_Episode_{olderLand}");
    }

    /// <summary>
    /// The land's name without "Unlocked". In most languages it stands behind a colon, and a text that a language lacks
    /// is English.
    /// </summary>
    internal static string NameHere(int episode)
    {
        const string before = "Unlocked ";
        var text = TextOfEpisode(episode);
        return text.StartsWith(before, StringComparison.Ordinal)
            ? text[before.Length..]
            : text[(text.IndexOf(':') + 1)..].Trim();
    }

    /// <summary>The number of a land's banner: 12 for land 12, and 1 again for land 13.</summary>
    public static int BannerOf(int episode)
    {
        var banner = episode % Banners;
        return banner == 0 ? Banners : banner;
    }

    protected override void OnEnable()
    {
        InputController.Instance.DisableInputFor(InputPause);
        if (MapController.Instance != null)
            Settings.SetInt(ShownKey, MapController.Instance.State.EpisodeNumber);
        if (Object.Find("BG") is { } ground)
            ground.DoValue(0, 1, FadeTime, alpha => ground.GetOrAdd<GroupAlpha>().Alpha = alpha).SetEase(Ease.Linear);
        SetMusic(0);
        if (MapController.Instance != null)
            MapController.Instance.Object.PlaySound(EpisodeUnlockSound);
        CallLater(nameof(RestoreMusic), SoundLibrary.LengthOf(EpisodeUnlockSound));
        OfferToShare();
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
            MapController.Instance.AfterUnlockAnimation();
    }

    public void RestoreMusic() => SetMusic(1);

    private static void SetMusic(float volume)
    {
        if (GameUIController.HasInstance && GameUIController.Instance.MenuMusic != null)
            GameUIController.Instance.MenuMusic.Volume = volume;
    }

    protected override void OnStart()
    {
        ShowEpisode();
        CallLater(nameof(ShowGlitter), GlitterDelay);
    }

    public void ShowGlitter() => Object.ShowPart("MainContent/PopupParticle", true);

    private void ShowEpisode()
    {
        var isKnown =
            episode <= UserProfile.Instance.BuiltInEpisodeCount
            || AddedEpisodes.Instance.Episodes.Exists(one => one.EpisodeNumber == episode);
        if (isKnown && Object.Find(Header) is { } header)
            header.Require<TextView>().Text = TextOfEpisode(episode);
        if (Object.Find($"MainContent/Banner_{BannerOf(episode)}") is not { } banner)
            return;
        banner.Require("text").Require<TextView>().Text = NameHere(episode);
        banner.SetActive(true);
    }

    internal (string Title, string Message, string Picture) ShareCard()
    {
        var land = episode > NamedLands ? episode % NamedLands : episode;
        var picture = Math.Max(land, FirstNamedLand);
        var texts = LocaleManager.Instance;
        return (
            texts.GetText("share_landTitle"),
            texts.GetFormattedText("share_land", new TextPlaceholder("###", NameHere(episode))),
            $"unlock_episode_banner_{picture}.jpg"
        );
    }

    // ---- Closing ----

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose), InputPause);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
