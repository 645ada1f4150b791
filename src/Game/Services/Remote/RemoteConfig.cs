using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Numbers and texts with which the makers tune the game without a new version. Here stand the built-in values. Those
/// that <c>content/online/remote.json</c> names override them, and players keep what has once come from there. This
/// file has the values for levels and events.
/// </summary>
public sealed partial class RemoteConfig : Component
{
    // ---- The combo: a clip that brings moves and strikes of a power in a level ----

    /// <summary>1 if the combo is offered at all.</summary>
    [Remote("power_combo_available")]
    public int ComboSwitch = 1;

    [Remote("power_combo_per_session")]
    public int CombosPerSession = 5;

    /// <summary>The player must have reached this level.</summary>
    [Remote("power_combo_cap_level")]
    public int FirstComboLevel = 6;

    [Remote("power_combo_move_count")]
    public int ComboMoves = 5;

    /// <summary>How many strikes it brings. The texts "help_combo" speak of several.</summary>
    [Remote("power_combo_power_count")]
    public int ComboStrikes = 2;

    // ---- Easier forms of a level, for players who lose it often ----

    /// <summary>
    /// Three lost tries up to level 30, five up to level 60. content/levels/README.md names them, too.
    /// </summary>
    internal const string DefaultEasierFormRetriesByLevel = "1-30=3;31-60=5";

    /// <summary>
    /// Lost tries after which a level gets its easier form: "first-last=tries" for each range of levels, with ";"
    /// between them.
    /// </summary>
    [Remote("spl_level_retries")]
    public string EasierFormRetriesByLevel = DefaultEasierFormRetriesByLevel;

    /// <summary>
    /// The same for all other levels. content/levels/README.md names it, too. The cloud's table gets a new number only
    /// together with new ranges (RetriesWriteBack).
    /// </summary>
    [Remote("spl_default_retries")]
    public int EasierFormRetries = 9;

    // ---- Fewer moves, for players who win level after level without the combo ----

    /// <summary>1 if moves are taken away at all.</summary>
    [Remote("movesreduce_gameplay_enable")]
    public int FewerMovesSwitch = 1;

    /// <summary>After how many such wins.</summary>
    [Remote("movesreduce_after_nooflevels_withoutvideo")]
    public int WinsBeforeFewerMoves = 4;

    /// <summary>How many moves a level loses then.</summary>
    [Remote("movesreduce_level")]
    public int FewerMoves = 2;

    /// <summary>The same for levels that are marked as hard.</summary>
    [Remote("movesreduce_hard_level")]
    public int FewerMovesInHardLevels = 1;

    /// <summary>The first and the last level that may lose moves.</summary>
    [Remote("movesreduce_lvlno_start_end")]
    public string LevelsWithFewerMoves = "10,500";

    /// <summary>How many moves more the combo brings to players who have lost twice in spite of it.</summary>
    [Remote("movesreduce_combopower_extramoves")]
    public int ComboMovesAfterLosses = 2;

    /// <summary>Levels with so few moves keep them all.</summary>
    [Remote("movesreduce_min_moves_required_in_level")]
    public int MovesThatAreKept = 7;

    /// <summary>
    /// 1 if a win with the help of any clip starts the count of such wins anew; 0 if only one with the combo does. A
    /// clip that lets the player go on after a loss is no help.
    /// </summary>
    [Remote("movesreduce_gameplay_othervideo_consider")]
    public int ClipFreeWinsSwitch;

    // ---- Events ----

    /// <summary>
    /// Leagues are open above this level. <see cref="LeagueNews.FirstLevelOfAnnouncement"/> has to be lower. If this is
    /// raised, players in between no longer find the tournament that they are in.
    /// </summary>
    [Remote("league_tournament_min_level")]
    public int LastLevelBeforeLeagues = 30;

    /// <summary>When a sale for everybody begins and ends; empty if there is none.</summary>
    [Remote("CommonSaleStartDate")]
    public string CommonSaleStart = "";

    [Remote("CommonSaleEndDate")]
    public string CommonSaleEnd = "";

    /// <summary>The event of the ghosts is open above this level.</summary>
    [Remote("season_tournament_min_level")]
    public int LastLevelBeforeGhosts = 10;

    /// <summary>
    /// While the tournament of the ghosts runs, a ghost sweet comes with every so many moves; 0 is never.
    /// </summary>
    [Remote("ghost_from_top_move_count")]
    public int MovesBetweenGhosts = 2;

    /// <summary>Wins in a row count above this level.</summary>
    [Remote("trophy_tournament_min_level")]
    public int LastLevelBeforeTrophies = 15;

    /// <summary>
    /// The event with five or ten levels of its own is open above this level. They have all that the road teaches up to
    /// level 40 (EventPlace.FirstReached in the workshop).
    /// </summary>
    [Remote("level_tournament_min_level")]
    public int LastLevelBeforeLevelTournaments = 30;

    /// <summary>
    /// The event with gifts on the road is open above this level. If this is lower than
    /// <see cref="FirstGiftBoxes.Level"/>, the event can keep the player's first gifts away.
    /// </summary>
    [Remote("gift_tournament_min_level")]
    public int LastLevelBeforeGifts = 15;

    // ---- Help in a level ----

    /// <summary>
    /// Offers such as "10-5": with 10 moves left a clip gives 5 more. None comes above MovesClipButton.MaxMovesLeft.
    /// </summary>
    [Remote("gameplay_watch_video_moves_condition")]
    public string MovesForClips = "10-5,5-2";

    /// <summary>With so few moves left, hints also point at what is still to be collected.</summary>
    [Remote("RemainingObjectHighLightMoves")]
    public int MovesLeftForGoalHints = 5;

    [Remote("RemainingObjectHighLightEnable")]
    public bool AreGoalHintsOn = true;

    // ---- The wheel ----

    /// <summary>Hours between two free turns of the wheel.</summary>
    [Remote("spin_timer")]
    public int HoursBetweenFreeSpins = 48;
}
