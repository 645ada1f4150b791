using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tunable values for advertising, shop, rating and other games. Here, too, <c>content/online/remote.json</c> overrides
/// them.
/// </summary>
public sealed partial class RemoteConfig
{
    // ---- Advertising between levels, and the banner ----

    /// <summary>Clips between levels begin after this level.</summary>
    public int inter_ads_cap_level = 12;

    /// <summary>Only written down: nothing keeps this distance between two clips today.</summary>
    public int inter_ads_interval = 3;

    /// <summary>Every so many ends of a level are followed by a clip.</summary>
    public int ads_frequency_attempt = 3;

    /// <summary>The banner appears from this level on.</summary>
    public int bannerads_cap_level = 1;

    /// <summary>Levels that are followed by a clip although the player has not come far enough for others.</summary>
    public string fix_inter_ads_levels = "2,5,8,12";

    public string show_ad_on_first_session = "true";

    // ---- Clips that bring something in a level ----

    /// <summary>"true" if a clip can let players go on after a loss.</summary>
    public string watchvideo_gameplay_rescue = "true";

    /// <summary>
    /// A clip for a power is offered to players with at most so many coins, after so many lost tries, with at most so
    /// many powers.
    /// </summary>
    public int watchvideo_gameplay_min_coins = 10,
        watchvideo_gameplay_retry = 3,
        watchvideo_gameplay_min_powercount = 2;

    /// <summary>Coins for a clip in the shop, and after a purchase that has failed.</summary>
    public int watch_video_free_coins = 1,
        inapp_fail_video_coin = 10;

    // ---- Events are open above these levels ----

    public int level_tournament_min_level = 30,
        gift_tournament_min_level = 15;

    // ---- The game's own questions whether players like it ----

    /// <summary>1 if players are asked at all.</summary>
    public int rateus_popup_enable = 1;

    /// <summary>
    /// For how many sessions players are left alone who don't like the game, or want to be asked later.
    /// </summary>
    public int rateus_disable_session_after_dislike = 8,
        rateus_disable_session_after_asklater = 4;

    /// <summary>After so many answers of that kind players are never asked again.</summary>
    public int rateus_disable_forever_after_dislike = 2,
        rateus_disable_forever_after_notnow = 2;

    // ---- The store's question for stars ----

    /// <summary>1 if the store asks at all.</summary>
    public int nativereview_google_enabled = 1;

    /// <summary>The second question comes so many sessions after the first, and from this level on.</summary>
    public int second_review_session_count = 5,
        second_review_lv_no = 48;

    /// <summary>In so many levels before the second question there is no advertising.</summary>
    public int lv_to_stop_ads_before_review = 4;

    /// <summary>What <see cref="LevelStartGift"/> brings as those two levels begin.</summary>
    public string first_review_reward = "Coin_20",
        second_review_reward = "Coin_20,Bomb_1";

    // ---- Coins ----

    /// <summary>
    /// Coins for players who have updated the game, the price of a turn of the wheel, and coins for those who buy a
    /// game without adverts.
    /// </summary>
    public int gameupdate_coin,
        spin_purchase_coin = 10,
        remove_ads_coin_value = 25;

    /// <summary>
    /// "true" if the boosts that were chosen before the last level are chosen again before the next one.
    /// </summary>
    public string boostscreen_powers_carryforward = "false";

    // ---- Other games of the makers ----

    /// <summary>
    /// After how many seconds a page of them turns by itself, and which strip the screens after a level have
    /// (OtherGamesController.StripOf reads it).
    /// </summary>
    public string spotad_swipeanimation_speed = "6",
        spotad_housead_type_popup = "0";

    /// <summary>
    /// Whether a level has the wide strip (1) or the row of icons (0), and after how many seconds its picture changes.
    /// </summary>
    public int spotad_housead_type_gameplay = 1,
        spotad_housead_landscapebanner_change_speed = 10;

    /// <summary>From this session on they are shown.</summary>
    public int SpotAd_Download_Start_SessionCount = 3;

    // ---- Nothing uses these. They are read and kept like all others ----

    public int life_ads_per_session = 3,
        boost_ads_per_session = 2,
        rescue_ads_per_session = 3,
        video_ads_cap_level = 1,
        inter_ads_paying_days_interval = 3;
    public int inter_ads_level_retry_count = 4,
        gameplay_watchvideo_moves = 3,
        fb_popup_freq_launch = 2,
        rateus_disable_forever_after_asklater = 2;
    public int MovesToChange,
        eap_inappudpate_sessioncount = 5;
    public bool bannerads_enable = true,
        leaderboard_lc_enabled;

    // ---- What follows from the values above ----

    /// <summary>
    /// The levels of <see cref="fix_inter_ads_levels"/> and <see cref="before_first_review_ads_lvls"/>.
    /// </summary>
    public List<int> inter_ads_fix_levels = [2, 5, 8, 12],
        before_first_review_ads_lvls_list = [3, 5];

    /// <summary>
    /// Makes lists of some texts, and writes other values where their readers look: into the settings.
    /// </summary>
    private void Apply()
    {
        video_ads_cap_level = 1;
        inter_ads_fix_levels = [.. fix_inter_ads_levels.Split(',').Select(part => part.ToIntOrDefault(0))];
        // A wrong entry must not keep the others from being read.
        before_first_review_ads_lvls_list =
        [
            .. before_first_review_ads_lvls
                .Split(',')
                .Select(part => part.ToIntOrDefault(int.MinValue))
                .Where(level => level != int.MinValue),
        ];
        ClipTurns.SetEndsPerClip(ads_frequency_attempt);
        Settings.SetInt(LevelScreen.NoRescueVideoKey, watchvideo_gameplay_rescue == "true" ? 0 : 1);
        Settings.SetInt(BoostScreen.CarryKey, boostscreen_powers_carryforward == "true" ? 1 : 0);
        Settings.SetInt(OtherGamesController.SessionKey, SpotAd_Download_Start_SessionCount);
        if (IsServiceReady && MapScreen.IsLoaded)
            MapScreen.Instance!.UpdateCommonSale();
    }
}
