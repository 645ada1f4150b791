namespace Pelloria.Game;

/// <summary>Tunable values for clips between levels, for those that bring something, and for the banner.</summary>
public sealed partial class RemoteConfig
{
    // ---- Advertising between levels, and the banner ----

    /// <summary>
    /// Once the player has come beyond this level, any level may be followed by a clip; until then, only
    /// <see cref="FixedAdLevels"/> may. Below <see cref="FirstReviewLevel"/> this has no effect: levels before that one
    /// go by <see cref="AdLevelsBeforeReview"/>.
    /// </summary>
    [Remote("inter_ads_cap_level")]
    public int LastLevelBeforeAds = 12;

    /// <summary>Only written down: nothing keeps this distance between two clips today.</summary>
    [Remote("inter_ads_interval")]
    public int LevelsBetweenAds = 3;

    /// <summary>Every so many ends of a level are followed by a clip.</summary>
    [Remote("ads_frequency_attempt")]
    public int LevelEndsPerAd = ClipFrequency.DefaultLevelsPerClip;

    /// <summary>
    /// The banner appears from this level on, in builds that have one: see <see cref="AdMobBanner"/>. Their window stays
    /// upright from the first level on.
    /// </summary>
    [Remote("bannerads_cap_level")]
    public int FirstBannerLevel = 1;

    /// <summary>
    /// Levels that may be followed by a clip although the player has not come far enough for others. Below
    /// <see cref="FirstReviewLevel"/> only <see cref="AdLevelsBeforeReview"/> counts, so the built-in list has no
    /// effect.
    /// </summary>
    [Remote("fix_inter_ads_levels")]
    public string FixedAdLevelsText = "2,5,8,12";

    public IReadOnlyList<int> FixedAdLevels => [.. FixedAdLevelsText.Split(',').Select(part => part.ToIntOrDefault(0))];

    /// <summary>
    /// "false" keeps clips between levels out of the player's first session, except those of
    /// <see cref="AdLevelsBeforeReview"/>.
    /// </summary>
    [Remote("show_ad_on_first_session")]
    public string AdsInFirstSessionSwitch = "true";

    // ---- Clips that bring something in a level ----

    /// <summary>"true" if a clip can let players go on after a loss.</summary>
    [Remote("watchvideo_gameplay_rescue")]
    public string RescueClipSwitch = "true";

    /// <summary>
    /// Players with more coins are not offered a clip for a power. The makers' name says the opposite.
    /// </summary>
    [Remote("watchvideo_gameplay_min_coins")]
    public int MostCoinsForPowerClip = 10;

    /// <summary>After how many lost tries of a level that clip is offered.</summary>
    [Remote("watchvideo_gameplay_retry")]
    public int RetriesForPowerClip = 3;

    /// <summary>Players who own more powers are not offered that clip, either.</summary>
    [Remote("watchvideo_gameplay_min_powercount")]
    public int MostPowersForPowerClip = 2;

    /// <summary><c>content/online/remote.json</c> wins over this number.</summary>
    [Remote("watch_video_free_coins")]
    public int CoinsForShopClip = 1;

    /// <summary><c>content/online/remote.json</c> wins over this number.</summary>
    [Remote("inapp_fail_video_coin")]
    public int CoinsForClipAfterFailedPurchase = 10;
}
