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
    [Remote("inter_ads_cap_level")]
    public int LastLevelBeforeAds = 12;

    /// <summary>Only written down: nothing keeps this distance between two clips today.</summary>
    [Remote("inter_ads_interval")]
    public int LevelsBetweenAds = 3;

    /// <summary>Every so many ends of a level are followed by a clip.</summary>
    [Remote("ads_frequency_attempt")]
    public int LevelEndsPerAd = 3;

    /// <summary>The banner appears from this level on.</summary>
    [Remote("bannerads_cap_level")]
    public int FirstBannerLevel = 1;

    /// <summary>Levels that are followed by a clip although the player has not come far enough for others.</summary>
    [Remote("fix_inter_ads_levels")]
    public string FixedAdLevelsText = "2,5,8,12";

    public IReadOnlyList<int> FixedAdLevels => [.. FixedAdLevelsText.Split(',').Select(part => part.ToIntOrDefault(0))];

    /// <summary>"false" keeps clips between levels out of the player's first session.</summary>
    [Remote("show_ad_on_first_session")]
    public string AdsInFirstSessionSwitch = "true";

    // ---- Clips that bring something in a level ----

    /// <summary>"true" if a clip can let players go on after a loss.</summary>
    [Remote("watchvideo_gameplay_rescue")]
    public string RescueClipSwitch = "true";

    /// <summary>Players with more coins are not offered a clip for a power.</summary>
    [Remote("watchvideo_gameplay_min_coins")]
    public int MostCoinsForPowerClip = 10;

    /// <summary>After how many lost tries of a level that clip is offered.</summary>
    [Remote("watchvideo_gameplay_retry")]
    public int RetriesForPowerClip = 3;

    /// <summary>Players who own more powers are not offered that clip, either.</summary>
    [Remote("watchvideo_gameplay_min_powercount")]
    public int MostPowersForPowerClip = 2;

    [Remote("watch_video_free_coins")]
    public int CoinsForShopClip = 1;

    [Remote("inapp_fail_video_coin")]
    public int CoinsForClipAfterFailedPurchase = 10;

    // ---- Events are open above these levels ----

    [Remote("level_tournament_min_level")]
    public int LastLevelBeforeLevelTournaments = 30;

    [Remote("gift_tournament_min_level")]
    public int LastLevelBeforeGifts = 15;

    // ---- The game's own questions whether players like it ----

    /// <summary>1 if players are asked at all.</summary>
    [Remote("rateus_popup_enable")]
    public int RatingSwitch = 1;

    /// <summary>For how many sessions players are left alone who don't like the game.</summary>
    [Remote("rateus_disable_session_after_dislike")]
    public int SessionsWithoutRatingAfterDislike = 8;

    /// <summary>The same for players who want to be asked later.</summary>
    [Remote("rateus_disable_session_after_asklater")]
    public int SessionsWithoutRatingAfterAskLater = 4;

    /// <summary>Players who have said so often that they don't like the game are never asked again.</summary>
    [Remote("rateus_disable_forever_after_dislike")]
    public int MostDislikes = 2;

    /// <summary>The same for "not now".</summary>
    [Remote("rateus_disable_forever_after_notnow")]
    public int MostRefusals = 2;

    // ---- The store's question for stars ----

    /// <summary>1 if the store asks at all.</summary>
    [Remote("nativereview_google_enabled")]
    public int StoreReviewSwitch = 1;

    /// <summary>The second question comes at least so many sessions after the first.</summary>
    [Remote("second_review_session_count")]
    public int SessionsBetweenReviews = 5;

    /// <summary>And not before this level.</summary>
    [Remote("second_review_lv_no")]
    public int SecondReviewLevel = 48;

    /// <summary>In so many levels before the second question there is no advertising.</summary>
    [Remote("lv_to_stop_ads_before_review")]
    public int LevelsWithoutAdsBeforeReview = 4;

    /// <summary>What <see cref="LevelStartGift"/> brings when <see cref="FirstReviewLevel"/> begins.</summary>
    [Remote("first_review_reward", IsGift = true)]
    public string FirstReviewGift = "Coin_20";

    /// <summary>The same for <see cref="SecondReviewLevel"/>.</summary>
    [Remote("second_review_reward", IsGift = true)]
    public string SecondReviewGift = "Coin_20,Bomb_1";

    // ---- Coins ----

    /// <summary>For players who have updated the game.</summary>
    [Remote("gameupdate_coin")]
    public int CoinsForUpdate;

    /// <summary>What a turn of the wheel costs.</summary>
    [Remote("spin_purchase_coin")]
    public int SpinPrice = 10;

    /// <summary>For players who buy the game without adverts.</summary>
    [Remote("remove_ads_coin_value")]
    public int CoinsWithAdRemoval = 25;

    /// <summary>
    /// "true" if the boosts that were chosen before the last level are chosen again before the next one.
    /// </summary>
    [Remote("boostscreen_powers_carryforward")]
    public string CarryBoostsSwitch = "false";

    // ---- Other games of the makers ----

    /// <summary>After how many seconds a page of them turns by itself.</summary>
    [Remote("spotad_swipeanimation_speed")]
    public string SecondsPerGamePage = "6";

    /// <summary>Which strip the screens after a level have. StripSetting reads this text.</summary>
    [Remote("spotad_housead_type_popup")]
    public string StripAfterLevel = "0";

    /// <summary>1 if a level has the wide strip of them, 0 if it has the row of icons.</summary>
    [Remote("spotad_housead_type_gameplay")]
    public int WideStripInLevelSwitch = 1;

    /// <summary>After how many seconds the wide strip changes its picture.</summary>
    [Remote("spotad_housead_landscapebanner_change_speed")]
    public int SecondsPerWideBanner = 10;

    /// <summary>From this session on they are shown.</summary>
    [Remote("SpotAd_Download_Start_SessionCount")]
    public int FirstSessionWithOtherGames = 3;
}
