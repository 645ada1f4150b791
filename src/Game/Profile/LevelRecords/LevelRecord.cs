using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What the player has reached in one level, and what it has cost them. The player's files and the cloud keep nearly
/// the same values: a member is a column of the cloud's rows, under its own name or the one that stands above it.
/// </summary>
public sealed class LevelRecord
{
    /// <summary>The <see cref="PowerUses"/> of a power that the player neither has nor has used.</summary>
    public const string UnusedPower = "0_0";

    /// <summary>The <see cref="Status"/> of a level that can be played.</summary>
    internal const int Unlocked = 1;

    /// <summary>Columns that code outside names, too.</summary>
    internal const string PlayerColumn = "Unique_Id",
        SocialColumn = "FB_Id",
        StatusColumn = "status",
        FirstWinColumn = "CompTime";

    [Column(PlayerColumn)]
    public string PlayerId { get; set; } = "";

    public int LevelNo { get; set; }

    public int EpisodeNumber { get; set; }

    // ---- The result ----

    /// <summary>The most stars that the player has won in it: 1 to 3, and 0 before the first win.</summary>
    public int LevelStar { get; set; }

    /// <summary><see cref="Unlocked"/>, or anything else for a level that can't be played.</summary>
    [Column(StatusColumn)]
    public int Status { get; set; } = Unlocked;

    /// <summary>The highest score; 0 until the level is won for the first time.</summary>
    public int LevelScore { get; set; }

    /// <summary>Lost tries before the first win.</summary>
    public int LevelRetry { get; set; }

    // ---- For the makers only: the game writes and sends all this, and hardly reads it ----

    /// <summary>The form in which the level was first won, or lost last, such as "Regular"; "M" before.</summary>
    public string LevelType { get; set; } = "M";

    /// <summary>Moves that were left at the first win. In the introductory level, the most of all wins.</summary>
    public int RemainingMoves { get; set; }

    /// <summary>When the level was first started; "0" before.</summary>
    public string StartTime { get; set; } = "0";

    /// <summary>When the level was first won; "0" before.</summary>
    [Column(FirstWinColumn)]
    public string FirstWinTime { get; set; } = "0";

    /// <summary>The player in the friends' network.</summary>
    [Column(SocialColumn)]
    public string SocialId { get; set; } = "";

    /// <summary>What the player thinks of the level. Only other editions of the game ask.</summary>
    public int LikeStatus { get; set; }

    /// <summary>
    /// What was left to do at the end of each lost try; see <see cref="GoalsLeftRecord"/>. "0" before.
    /// </summary>
    public string RemainingObjectives { get; set; } = "0";

    /// <summary>The number of the session in which the level was first started; 0 before.</summary>
    public int StartSession { get; set; }

    /// <summary>The number of the session in which the level was first won; 0 before.</summary>
    public int EndSession { get; set; }

    // ---- What the player has used and got while this was their newest level: see NewestLevelCounts ----

    [Column("TotalCoinsSpend")]
    public int CoinsSpent { get; set; }

    [Column("TotalUsedBoostPower")]
    public int BoostsUsed { get; set; }

    /// <summary>
    /// Games in which the player was rescued more than once, which means that they played on after a loss.
    /// </summary>
    [Column("MultipalRescue")]
    public int GamesWithRescues { get; set; }

    [Column("TotalSuccessRescue")]
    public int Rescues { get; set; }

    /// <summary>Powers that were used from the bar below the board.</summary>
    [Column("TotalUsedInGamePower")]
    public int BarPowersUsed { get; set; }

    /// <summary>The most rescues in one game, if there was more than one; 0 otherwise.</summary>
    [Column("MaxRescueCount")]
    public int MostRescues { get; set; }

    /// <summary>
    /// The player's coins when the level was opened, lost or first won, or when a cost, power, rescue or clip was
    /// counted here, whichever was last.
    /// </summary>
    public int CoinBalance { get; set; }

    [Column("LifeCoinSpent")]
    public int CoinsSpentOnLives { get; set; }

    // For each power its PowerUses. These are columns, too, under their own names.
    public string RocketPop { get; set; } = UnusedPower;

    public string HammerPower { get; set; } = UnusedPower;

    public string BombPower { get; set; } = UnusedPower;

    public string PlusThreeMoves { get; set; } = UnusedPower;

    public string FillTray { get; set; } = UnusedPower;

    public string RainbowPower { get; set; } = UnusedPower;

    public string RocketBoxPower { get; set; } = UnusedPower;

    public string BombPlusStripe { get; set; } = UnusedPower;

    /// <summary>Coins that the player got for nothing.</summary>
    public int FreeCoins { get; set; }

    /// <summary>Powers that the player got for nothing.</summary>
    public int FreePowers { get; set; }

    /// <summary>Rescues for watching a clip.</summary>
    [Column("FreeRescue")]
    public int RescuesForClips { get; set; }

    [Column("TotalAdSeen")]
    public int ClipsSeen { get; set; }

    /// <summary>1 if the event for wins in a row was on as the level was last started before its first win.</summary>
    [Column("TrophyEnabled")]
    public int StreakEventOn { get; set; }

    /// <summary>How many wins in a row the player had then.</summary>
    [Column("TrophyStatus")]
    public int WinsInRow { get; set; }

    /// <summary>The event that the level belongs to; empty for the levels of the road.</summary>
    public string Theme { get; set; } = "";
}
