namespace Pelloria.Game;

/// <summary>Tunable values for all that asks players to rate the game.</summary>
public sealed partial class RemoteConfig
{
    // ---- After which levels a player who has won is asked ----

    /// <summary>
    /// The question whether they like the game, which only telephone editions ask by themselves.
    /// <see cref="PromptsAfterWin"/> makes room for it.
    /// </summary>
    [Remote("rate_popup_freq_lc")]
    public string RatingQuestionLevels = "18,34,54,73,94,110,139,162";

    /// <summary>
    /// A button to rate the game. For new levels beyond 200 <see cref="LevelPrompts"/> has a rule instead.
    /// </summary>
    [Remote("rate_btn_freq_lc")]
    public string RatingButtonLevels =
        "7,27,44,65,85,101,126,152,189,205,225,249,269,281,302,323,341,361,390,409,430,465,481,519,541,568,612,636,672,"
        + "703,757,794,853,908,968,1026,1074,1136,1181,1243,1303,1354,1461,1546,1593,1606,1661,1686,1743,1786,1819,"
        + "1855,1886,1931,1975,2016,2052,2090";

    /// <summary>
    /// The first level after which the store asks for stars. Until then only <see cref="AdLevelsBeforeReview"/> are
    /// followed by clips.
    /// </summary>
    [Remote("first_review_lv_no")]
    public int FirstReviewLevel = 13;

    /// <summary>Levels before that one which are followed by an advertising clip. No others are.</summary>
    [Remote("before_first_review_ads_lvls")]
    public string AdLevelsBeforeReviewText = "3,5";

    /// <summary>A wrong entry does not keep the others from being read.</summary>
    public IReadOnlyList<int> AdLevelsBeforeReview =>
        [
            .. AdLevelsBeforeReviewText
                .Split(',')
                .Select(part => part.ToIntOrDefault(int.MinValue))
                .Where(level => level != int.MinValue),
        ];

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

    /// <summary>
    /// So many levels before <see cref="SecondReviewLevel"/>, and that level itself, are followed by no clip once
    /// enough sessions have passed for the second question.
    /// </summary>
    [Remote("lv_to_stop_ads_before_review")]
    public int LevelsWithoutAdsBeforeReview = 4;

    /// <summary>What <see cref="LevelStartGift"/> brings when <see cref="FirstReviewLevel"/> begins.</summary>
    [Remote("first_review_reward", IsGift = true)]
    public string FirstReviewGift = "Coin_20";

    /// <summary>The same for the level after which the second question comes.</summary>
    [Remote("second_review_reward", IsGift = true)]
    public string SecondReviewGift = "Coin_20,Bomb_1";
}
