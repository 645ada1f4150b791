using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Values for clips, offers, rating and other games. Here, too, <c>content/online/remote.json</c> overrides them.</summary>
public sealed partial class RemoteConfig
{
    // Clips between levels, and the banner.
    public int inter_ads_cap_level = 12, inter_ads_interval = 3, ads_frequency_attempt = 3, bannerads_cap_level = 1;
    public string fix_inter_ads_levels = "2,5,8,12", show_ad_on_first_session = "true";

    // Clips that bring something: in a level, and coins.
    public string watchvideo_gameplay_rescue = "true";
    public int watchvideo_gameplay_min_coins = 10, watchvideo_gameplay_retry = 3, watchvideo_gameplay_min_powercount = 2;
    public int watch_video_free_coins = 1, inapp_fail_video_coin = 10;

    // From which level on events are open.
    public int level_tournament_min_level = 30, gift_tournament_min_level = 15;

    // Rating and reviews.
    public int rateus_popup_enable = 1, rateus_disable_session_after_dislike = 8, rateus_disable_session_after_asklater = 4;
    public int rateus_disable_forever_after_dislike = 2, rateus_disable_forever_after_notnow = 2;
    public int nativereview_google_enabled = 1, second_review_session_count = 5, second_review_lv_no = 48, lv_to_stop_ads_before_review = 4;
    public string first_review_reward = "Coin_20", second_review_reward = "Coin_20,Bomb_1";

    // Coins and screens.
    public int gameupdate_coin, spin_purchase_coin = 10, remove_ads_coin_value = 25;
    public string boostscreen_powers_carryforward = "false";

    // Other games.
    public string spotad_swipeanimation_speed = "6", spotad_housead_type_popup = "0";
    public int spotad_housead_type_gameplay = 1, spotad_housead_landscapebanner_change_speed = 10, SpotAd_Download_Start_SessionCount = 3;

    // Nothing uses these. They are read and kept like all others.
    public int life_ads_per_session = 3, boost_ads_per_session = 2, rescue_ads_per_session = 3, video_ads_cap_level = 1, inter_ads_paying_days_interval = 3;
    public int inter_ads_level_retry_count = 4, gameplay_watchvideo_moves = 3, fb_popup_freq_launch = 2, rateus_disable_forever_after_asklater = 2;
    public int MovesToChange, eap_inappudpate_sessioncount = 5;
    public bool bannerads_enable = true, leaderboard_lc_enabled;

    /// <summary>Read from the texts of the same names.</summary>
    public List<int> inter_ads_fix_levels = [2, 5, 8, 12], before_first_review_ads_lvls_list = [3, 5];

    /// <summary>What others read from the settings or as lists. A wrong entry of a list must not keep the rest from being read.</summary>
    private void Apply()
    {
        video_ads_cap_level = 1;
        inter_ads_fix_levels = [.. fix_inter_ads_levels.Split(',').Select(part => part.ToIntOrDefault(0))];
        before_first_review_ads_lvls_list = [.. before_first_review_ads_lvls.Split(',').Select(part => part.ToIntOrDefault(int.MinValue)).Where(level => level != int.MinValue)];
        AdsAttemptCounter.SetAttemptCountToShowAd(ads_frequency_attempt);
        Settings.SetInt(LevelScreen.NoRescueVideoKey, watchvideo_gameplay_rescue == "true" ? 0 : 1);
        Settings.SetInt(BoostScreen.CarryKey, boostscreen_powers_carryforward == "true" ? 1 : 0);
        Settings.SetInt(OtherGamesController.SessionKey, SpotAd_Download_Start_SessionCount);
        if (IsServiceReady && MapScreen.IsLoaded) MapScreen.Instance!.UpdateCommonSale();
    }
}
