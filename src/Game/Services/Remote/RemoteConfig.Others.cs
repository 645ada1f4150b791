namespace Pelloria.Game;

/// <summary>Tunable values for coins, the login and other games of the makers.</summary>
public sealed partial class RemoteConfig
{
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

    // ---- The login ----

    /// <summary>
    /// The levels after which a player who has won is asked to log in. For new levels beyond 200
    /// <see cref="LevelPrompts"/> has a rule instead.
    /// </summary>
    [Remote("fb_popup_freq_lc")]
    public string LoginPromptLevels = "10,22,49,77,115,143,199,239,277";

    // ---- Other games of the makers ----

    /// <summary>After how many seconds a page of them turns by itself.</summary>
    [Remote("spotad_swipeanimation_speed")]
    public string SecondsPerGamePage = "6";

    /// <summary>
    /// Which strip telephone editions show below the result of a level. OtherGameStrips reads this text.
    /// </summary>
    [Remote("spotad_housead_type_popup")]
    public string StripAfterLevel = "0";

    /// <summary>The strip that they show in a level: 1 is the wide one, 0 the row of icons.</summary>
    [Remote("spotad_housead_type_gameplay")]
    public int WideStripInLevelSwitch = 1;

    /// <summary>After how many seconds the wide strip changes its picture.</summary>
    [Remote("spotad_housead_landscapebanner_change_speed")]
    public int SecondsPerWideBanner = 10;

    /// <summary>From this session on the pictures of all of them are downloaded.</summary>
    [Remote("SpotAd_Download_Start_SessionCount")]
    public int FirstSessionWithGameDownloads = OtherGameDownloads.DefaultSession;
}
