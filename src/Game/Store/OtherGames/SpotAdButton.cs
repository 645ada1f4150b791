using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The round button that goes through the games of the player's own file, one on at every showing. Its picture lights up a moment
/// later, and a label says the game's name. A tap opens them all.
/// </summary>
public sealed class SpotAdButton : Component
{
    private const float LitDelay = 1, LabelDelay = 1.05f, Shut = 1, TapDelay = 0.5f;

    /// <summary>The label; it has an animator of its own.</summary>
    public SceneObject? GameName;

    public SceneObject? ButtonShine;

    /// <summary>The colour of the particles for each game: "Moth Post #ffd23f".</summary>
    public List<string> spotAdParticleMaterial = [];

    /// <summary>Off: it waits until somebody calls <see cref="CallinMainScreen"/>.</summary>
    public bool isCallMainScreen = true;

    public bool animationCalledFromEnable;

    /// <summary>Place of the shown game in the list.</summary>
    public int NavigateURLIndex { get; private set; }

    protected override void OnEnable()
    {
        var pictures = CrossPromotionBannerManager.Instance;
        if (pictures.LoadedImages != pictures.numberOfImagesToDownload) pictures.LoadSpotAdSprites("Banners");
        SpotAdsManager.OnSpotAdsUpdate += ChangeSpotAds;
        CrossPromotionBannerManager.OnSpotAdBannerDownloaded += ChangeSpotAds;
        if (isCallMainScreen) CallinMainScreen();
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        if (GameName != null) GameName.SetActive(false);
        StartRoutine(nameof(EnablePopup));
        animationCalledFromEnable = true;
    }

    protected override void OnDisable()
    {
        SpotAdsManager.OnSpotAdsUpdate -= ChangeSpotAds;
        CrossPromotionBannerManager.OnSpotAdBannerDownloaded -= ChangeSpotAds;
        LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;
    }

    public void CallinMainScreen()
    {
        SpotAdsManager.Instance.DisplayIndexinScreen(false);
        ChangeSpotAds();
    }

    public void OnLocaleChanged(Locale locale)
    {
        if (GameName != null) GameName.SetActive(LocaleManager.instance.IsEnglish);
    }

    /// <summary>Shows the pale picture of the next game.</summary>
    public void ChangeSpotAds()
    {
        if (!SpotAdsManager.Instance.IsBannerDownloaded) return;
        NavigateURLIndex = SpotAdsManager.Instance.DisplaySpotAdIndex;
        if (NavigateURLIndex < 0)
        {
            Object.SetActive(false);
            return;
        }

        var icons = CrossPromotionBannerManager.Instance.spotAdSpriteList.FindAll(entry => entry.ImageType == SpotAdIconAndBanner.Icon);
        if (NavigateURLIndex >= icons.Count) return;
        var games = SpotAdsManager.Instance.lstSpotAdsDisplay;
        if (NavigateURLIndex >= games.Count) NavigateURLIndex = 0;
        if (games.Count == 0) return;
        var game = games[NavigateURLIndex].ApplicationName;
        if (icons.Find(entry => entry.GameName == game)?.ImageList.Find(picture => picture.Contains("Disabled")) is not { } pale) return;
        if (Object.Parent is { } holder && holder.Find("ParticleParent/spot_ad/spot_ad_shine") is { } shine && spotAdParticleMaterial.Find(material => material.Contains(game)) is { } colour)
            shine.Require<ParticleView>().Color = Color.Parse(colour[colour.IndexOf('#')..]);
        Object.Require<ImageView>().Sprite = pale;
        if (GameName != null && GameName.GetBelow<TextView>(true) is { } label) label.Text = game;
        CallLater(nameof(ChangeImage), LitDelay);
    }

    public void ChangeImage() => Light(Object.Get<ImageView>());

    /// <summary>Pictures are named "round_GAME_Disabled.png" and "round_GAME_Enabled.png".</summary>
    internal static void Light(ImageView? image)
    {
        if (image == null || image.Sprite.Split('.')[0].Split('_') is not [_, var game, ..]) return;
        var entry = CrossPromotionBannerManager.Instance.spotAdSpriteList.Find(one => one.ImageType == SpotAdIconAndBanner.Icon && one.GameName == game);
        if (entry?.ImageList.Find(picture => picture.Contains("Enabled")) is { } lit) image.Sprite = lit;
    }

    public void OnDownloadPressed(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.None, Shut)) return;
        CallLater(nameof(NavigateToURL), TapDelay);
        Play(Object, "circle_click");
    }

    public void NavigateToURL() => StackManager.instance.SpawnUIScreen("MoreGames");

    private IEnumerator<Wait> EnablePopup()
    {
        yield return Wait.Seconds(LabelDelay);
        if (GameName != null && LocaleManager.instance.IsEnglish) GameName.SetActive(true);
    }

    /// <summary>Draws the eye to the button, again and again; a template starts it.</summary>
    public IEnumerator<Wait> HightlightSpotAdButton()
    {
        yield return Wait.Seconds(1);
        if (ButtonShine != null) ButtonShine.SetActive(true);
        Play(GameName, "circle_popup");
        yield return Wait.Seconds(2);
        if (ButtonShine != null) ButtonShine.SetActive(false);
        yield return Wait.Seconds(2);
        Play(GameName, "Default");
        yield return Wait.Seconds(4);
        StartRoutine(nameof(HightlightSpotAdButton));
    }

    public IEnumerator<Wait> AnimateButton()
    {
        yield return Wait.Seconds(animationCalledFromEnable ? 2 : 4);
        Play(Object, "circle_out");
        yield return Wait.Seconds(0.3f);
        Play(GameName, "circle_out");
    }

    private static void Play(SceneObject? on, string state)
    {
        if (on != null && on.Get<StateAnimator>() is { } animator && animator != null) animator.Play(state);
    }
}
