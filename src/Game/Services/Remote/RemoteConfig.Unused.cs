namespace Pelloria.Game;

/// <summary>
/// Tuned values that nothing in the game goes by today. <see cref="RemoteCache"/> keeps only values that have a field:
/// thanks to these, a later version that needs them finds them even if it first starts without a network.
/// </summary>
public sealed partial class RemoteConfig
{
    [Remote("life_ads_per_session")]
    public int LifeClipsPerSession = 3;

    [Remote("boost_ads_per_session")]
    public int BoostClipsPerSession = 2;

    [Remote("rescue_ads_per_session")]
    public int RescueClipsPerSession = 3;

    [Remote("video_ads_cap_level")]
    public int FirstClipLevel = 1;

    [Remote("inter_ads_paying_days_interval")]
    public int DaysWithoutAdsAfterPurchase = 3;

    [Remote("inter_ads_level_retry_count")]
    public int RetriesBeforeAds = 4;

    [Remote("gameplay_watchvideo_moves")]
    public int MovesForClip = 3;

    [Remote("fb_popup_freq_launch")]
    public int StartsBetweenLoginPrompts = 2;

    [Remote("rateus_disable_forever_after_asklater")]
    public int MostAskLaters = 2;

    [Remote("MovesToChange")]
    public int MovesToChange;

    [Remote("eap_inappudpate_sessioncount")]
    public int SessionsBetweenUpdatePrompts = 5;

    [Remote("bannerads_enable")]
    public bool IsBannerOn = true;

    [Remote("leaderboard_lc_enabled")]
    public bool IsLeaderboardOn;
}
