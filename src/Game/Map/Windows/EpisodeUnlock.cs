using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Celebrates the land that has just opened, and lets the player tell friends of it.</summary>
public sealed class EpisodeUnlock : Component
{
    /// <summary>Settings key: the last land that has been celebrated.</summary>
    internal const string ShownKey = "unlockedEpisode";

    private const string Header = "MainContent/Top-Panel/Image-Header/Text";
    private const int Banners = 12;
    private const float InputPause = 0.5f, FadeTime = 0.3f, GlitterDelay = 0.1f;

    /// <summary>The first lands in English. Players read the texts "txt_Episode_N".</summary>
    private static readonly string[] Names =
    [
        "Frosting Rainbow", "Flavor Fountains", "Sweet Cake Mountain", "Jelly Falls", "Flavor Hills", "Sweet Cake Forge", "Crumble Cake",
        "Caramel Park", "Cake Town", "Chocolate Twist", "Fudge Kingdom", "Coconut Carnival", "Buttercream Avenue", "Triple Scoop Kingdom",
        "Tasty Twists", "Brownie Paradise", "Jelly Adventure", "Cupcake Forest", "Cherry Lagoon", "Caramel Meadows", "Praline Park",
        "Marshmallow Mountain", "Fudge Falls", "Coconut Delight", "Butterscotch Slide", "Frosting Fountain", "Savory Slopes", "Praline Path",
        "Treats Tower", "Cake Avenue", "Cherry Blossom", "Caramel Roll Park", "Ambrosia Bouquet", "Caramel Courtyard", "Pink Fudge Falls",
        "Palm Grove", "Praline Paradise", "Fudge Footpath", "Cherry-Top Hill", "Mt. Frosting", "Jelly Kingdom", "Cake Parade",
        "Chocolate Lagoon", "Caramel Delight", "Ambrosia Village", "Fudge Forest", "Strawberry Falls", "Coconut Carnival",
    ];

    public int episodeToUnlock;

    [Names(NameOf.Sound)]
    public string episodeUnlockSound = "";

    public int bannerNumber = 1;
    public ShareOffer? FB_Share;
    public List<string> lstEpisodeNames = [];

    /// <summary>"Unlocked" with the land's name. A land without a text of its own is named after an older one.</summary>
    private static string TextOfEpisode(int episode)
    {
        var own = LocaleManager.instance.GetTextFromID($"txt_Episode_{episode}");
        var place = Math.Max(episode % Names.Length, 2);
        return own.Length > 0 ? own : LocaleManager.instance.GetTextFromID($"txt_Episode_{place}");
    }

    /// <summary>The name alone. It stands behind a colon, in English behind "Unlocked "; what a language lacks is English, too.</summary>
    internal static string NameHere(int episode)
    {
        const string before = "Unlocked ";
        var text = TextOfEpisode(episode);
        return text.StartsWith(before, StringComparison.Ordinal) ? text[before.Length..] : text[(text.IndexOf(':') + 1)..].Trim();
    }

    public static int BannerOf(int episode) => episode % Banners is > 0 and var rest ? rest : Banners;

    protected override void OnEnable()
    {
        InputController.instance.DisableInputForDelay(InputPause);
        if (EpisodeScreenManager.instance != null) Settings.SetInt(ShownKey, EpisodeScreenManager.instance.EpisodeData._currentEpisodeNumber);
        if (Object.Find("BG") is { } ground) ground.DoValue(0, 1, FadeTime, alpha => ground.GetOrAdd<GroupAlpha>().Alpha = alpha).SetEase(Ease.Linear);
        SetMusic(0);
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.Object.audio_playOneShot(episodeUnlockSound);
        CallLater(nameof(StartBGSound), SoundLibrary.LengthOf(episodeUnlockSound));
        if (FB_Share == null) return;
        (FB_Share.Card, FB_Share.Shared) = (ShareCard, OnClose);
        FB_Share.Show(true);
    }

    protected override void OnDisable()
    {
        StartBGSound();
        if (!StackManager.HasInstance) return;
        if (EpisodeScreenManager.instance != null && EpisodeScreenManager.instance.Object.ActiveInTree) EpisodeScreenManager.instance.AfterUnlockAnimation();
    }

    public void StartBGSound() => SetMusic(1);

    private static void SetMusic(float volume)
    {
        if (GameUIController.HasInstance && GameUIController.instance.UIBGSound != null) GameUIController.instance.UIBGSound.Volume = volume;
    }

    protected override void OnStart()
    {
        lstEpisodeNames = [.. Names];
        ShowLand();
        CallLater(nameof(AfterFadeInAlpha), GlitterDelay);
    }

    public void AfterFadeInAlpha() => Object.ShowPart("MainContent/PopupParticle", true);

    private void ShowLand()
    {
        var isKnown = episodeToUnlock <= UserProfile.instance.staticEpisodes || UpdateManager.instance.EpisodeDetails.Exists(one => one.EpisodeNumber == episodeToUnlock);
        if (isKnown && Object.Find(Header) is { } header) header.Require<TextView>().Text = TextOfEpisode(episodeToUnlock);
        bannerNumber = BannerOf(episodeToUnlock);
        if (Object.Find($"MainContent/Banner_{bannerNumber}") is not { } banner) return;
        banner.Require("text").Require<TextView>().Text = NameHere(episodeToUnlock);
        banner.SetActive(true);
    }

    private (string Title, string Message, string Picture) ShareCard()
    {
        var picture = Math.Max(episodeToUnlock > Names.Length ? episodeToUnlock % Names.Length : episodeToUnlock, 2);
        var texts = LocaleManager.instance;
        return (texts.GetTextFromID("share_landTitle"), texts.GetFormattedTextFromID("share_land", new TextFormation("###", NameHere(episodeToUnlock))), $"unlock_episode_banner_{picture}.jpg");
    }

    // ---- Closing ----

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, GameUIController.ButtonTypes.close_button, nameof(OnClose), InputPause);

    public void OnClose() => StackManager.instance.Close(Object);
}
