using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What the player has reached in one level, and what it has cost them. The cloud keeps the same row: members without a
/// column of another name are columns themselves, so their names must stay. Many values are for the makers only: the
/// game writes and sends them, and never reads them.
/// </summary>
public sealed class LevelRecord
{
    /// <summary>The <see cref="PowerUses"/> of a power that the player neither has nor has used.</summary>
    public const string UnusedPower = "0_0";

    /// <summary>The <see cref="Status"/> of a level that can be played.</summary>
    internal const int Unlocked = 1;

    /// <summary>Columns of the cloud's rows.</summary>
    internal const string PlayerColumn = "Unique_Id",
        SocialColumn = "FB_Id",
        StatusColumn = "status";

    [Column(PlayerColumn)]
    public string PlayerId { get; set; } = "";

    public int LevelNo { get; set; }

    public int EpisodeNumber { get; set; }

    public int LevelStar { get; set; }

    /// <summary><see cref="Unlocked"/>, or anything else for a level that can't be played.</summary>
    [Column(StatusColumn)]
    public int Status { get; set; } = Unlocked;

    /// <summary>0 until the level is won for the first time.</summary>
    public int LevelScore { get; set; }

    /// <summary>Lost tries before the first win.</summary>
    public int LevelRetry { get; set; }

    /// <summary>The form in which the level was first won, or lost last, such as "Regular"; "M" before.</summary>
    public string LevelType { get; set; } = "M";

    public int RemainingMoves { get; set; }

    /// <summary>When the level was first started; "0" before.</summary>
    public string StartTime { get; set; } = "0";

    /// <summary>When the level was first won; "0" before.</summary>
    public string CompTime { get; set; } = "0";

    /// <summary>The player in the friends' network.</summary>
    [Column(SocialColumn)]
    public string SocialId { get; set; } = "";

    /// <summary>What the player thinks of the level. Only other editions of the game ask.</summary>
    public int LikeStatus { get; set; }

    public string RemainingObjectives { get; set; } = "0";

    /// <summary>The number of the session in which the level was first started; 0 before.</summary>
    public int StartSession { get; set; }

    /// <summary>The number of the session in which the level was first won; 0 before.</summary>
    public int EndSession { get; set; }

    public int TotalCoinsSpend { get; set; }

    public int TotalUsedBoostPower { get; set; }

    /// <summary>Games with more than one rescue.</summary>
    [Column("MultipalRescue")]
    public int MultipleRescues { get; set; }

    public int TotalSuccessRescue { get; set; }

    public int TotalUsedInGamePower { get; set; }

    /// <summary>The most rescues in one game, if there was more than one; 0 otherwise.</summary>
    public int MaxRescueCount { get; set; }

    public int CoinBalance { get; set; }

    public int LifeCoinSpent { get; set; }

    // For each power its PowerUses.
    public string RocketPop { get; set; } = UnusedPower;

    public string HammerPower { get; set; } = UnusedPower;

    public string BombPower { get; set; } = UnusedPower;

    public string PlusThreeMoves { get; set; } = UnusedPower;

    public string FillTray { get; set; } = UnusedPower;

    public string RainbowPower { get; set; } = UnusedPower;

    public string RocketBoxPower { get; set; } = UnusedPower;

    public string BombPlusStripe { get; set; } = UnusedPower;

    public int FreeCoins { get; set; }

    /// <summary>Powers that the player got for nothing.</summary>
    public int FreePowers { get; set; }

    /// <summary>Rescues for watching a video.</summary>
    public int FreeRescue { get; set; }

    public int TotalAdSeen { get; set; }

    /// <summary>1 if the event for wins in a row was on.</summary>
    public int TrophyEnabled { get; set; }

    /// <summary>How many wins in a row the player had then.</summary>
    public int TrophyStatus { get; set; }

    /// <summary>The event that the level belongs to; empty for the levels of the road.</summary>
    public string Theme { get; set; } = "";
}
