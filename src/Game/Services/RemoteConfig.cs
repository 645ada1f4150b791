using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tunable values. These are the built-in ones: <c>content/online/remote.json</c> overrides them, and players keep what has once come from there.
/// </summary>
public sealed partial class RemoteConfig : Component
{
    public int power_combo_available = 1;
    public int power_combo_per_session = 5;
    public int power_combo_cap_level = 6;
    public int power_combo_move_count = 5;
    public int power_combo_power_count = 2;

    /// <summary>Lost tries after which a level gets its easier form: "first-last=tries" for each range, and for all others.</summary>
    public string spl_level_retries = Constants.DefaultSpecialFormRetriesByLevel;

    public int spl_default_retries = Constants.DefaultSpecialFormRetries;

    // Fewer moves for those who win without the power combo.
    public int movesreduce_gameplay_enable = 1;
    public int movesreduce_after_nooflevels_withoutvideo = 4;
    public int movesreduce_level = 2;
    public int movesreduce_hard_level = 1;
    public string movesreduce_lvlno_start_end = "10,500";
    public int movesreduce_combopower_extramoves = 2;
    public int movesreduce_min_moves_required_in_level = 7;

    public int movesreduce_gameplay_othervideo_consider;

    /// <summary>Leagues are open from here on.</summary>
    public int league_tournament_min_level = 30;

    /// <summary>When a sale for everybody begins and ends; empty if there is none.</summary>
    public string CommonSaleStartDate = "", CommonSaleEndDate = "";

    public int candy_tournament_min_level = 10;

    /// <summary>On feast days a ghost sweet comes with every so many moves; 0 is never.</summary>
    public int ghost_from_top_move_count = 2;

    /// <summary>Wins in a row count above this level.</summary>
    public int trophy_tournament_min_level = 15;

    /// <summary>Offers such as "10-5": with 10 moves left a video gives 5 more.</summary>
    public string gameplay_watch_video_moves_condition = "10-5,5-2";

    /// <summary>With so few moves left, hints also point at what is still to be collected.</summary>
    public int RemainingObjectHighLightMoves = 5;

    public bool RemainingObjectHighLightEnable = true;

    /// <summary>Won levels after which a prompt to rate would be due (nothing opens it), there is a button to rate, and a prompt to log in.</summary>
    public string rate_popup_freq_lc = "18,34,54,73,94,110,139,162";

    public string rate_btn_freq_lc = "7,27,44,65,85,101,126,152,189,205,225,249,269,281,302,323,341,361,390,409,430,465,481,519,541,568,612,636,672,"
        + "703,757,794,853,908,968,1026,1074,1136,1181,1243,1303,1354,1461,1546,1593,1606,1661,1686,1743,1786,1819,1855,1886,1931,1975,2016,2052,2090";

    public string fb_popup_freq_lc = "10,22,49,77,115,143,199,239,277";

    /// <summary>The level of the first review, and the levels before it that are followed by a clip.</summary>
    public int first_review_lv_no = 13;

    public string before_first_review_ads_lvls = "3,5";

    /// <summary>Hours between two free turns of the wheel.</summary>
    public int spin_timer = 48;
}
