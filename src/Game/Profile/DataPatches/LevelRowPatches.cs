namespace Pelloria.Game;

/// <summary>
/// Lists the attributes that rows of levels have got since the first version of the game. <see cref="DataPatches"/>
/// adds them to the rows in the player's files that lack them.
/// </summary>
internal static class LevelRowPatches
{
    /// <param name="Value">What it says in rows that lack it.</param>
    internal sealed record RowAttribute(string Name, string Value = "0");

    /// <summary>Attributes that came with one version of the game.</summary>
    /// <param name="Flag">Settings key: set once the player's files have these attributes.</param>
    internal sealed record RowPatch(string Flag, RowAttribute[] Attributes)
    {
        /// <summary>The value of the flag that means done. Higher than 1 if the patch was extended later.</summary>
        internal int DoneValue { get; init; } = 1;

        /// <summary>Rows of events have always had these attributes.</summary>
        internal bool IsForRoadOnly { get; init; }
    }

    /// <summary>The flag of the first patch of all, with which <see cref="FirstVersionPatch"/> runs, too.</summary>
    internal const string FirstVersionFlag = "DataFilesUpdate";

    /// <summary>The player's id in rows that do not say whose they are.</summary>
    private const string UnknownPlayer = "12345";

    /// <summary>
    /// An attribute may stand in several patches: devices that had the first of them before it was extended get it with
    /// the next. All names are written as players' files have them, also where they are misspelt.
    /// </summary>
    internal static readonly RowPatch[] All =
    [
        new(FirstVersionFlag,
        [
            new("LikeStatus"), new("Unique_Id", UnknownPlayer),
            new("RemainingObjectives"), new("StartSession"), new("EndSession"),
        ]) { IsForRoadOnly = true },
        new("DataUpdate_RemainingObjective",
        [
            new("RemainingObjectives"), new("StartSession"), new("EndSession"),
        ]) { IsForRoadOnly = true },
        new("DataUpdate_SessionPatch", [new("StartSession"), new("EndSession")]) { IsForRoadOnly = true },
        new("DataUpdate_GamePowerdataInLevel",
        [
            new("TotalCoinsSpend"), new("TotalUsedBoostPower"), new("MultipalRescue"), new("TotalSuccessRescue"),
            new("TotalUsedInGamePower"),
        ]),
        new("DataUpdate_MaxRescueInLevel", [new("MaxRescueCount")]),
        new("DataUpdate_RemainingPowersInLevel",
        [
            new("CoinBalance"), new("RocketPop", LevelRecord.UnusedPower), new("HammerPower", LevelRecord.UnusedPower),
            new("BombPower", LevelRecord.UnusedPower), new("PlusThreeMoves", LevelRecord.UnusedPower),
            new("FillTray", LevelRecord.UnusedPower), new("RainbowPower", LevelRecord.UnusedPower),
            new("RocketBoxPower", LevelRecord.UnusedPower), new("BombPlusStripe", LevelRecord.UnusedPower),
            new("LifeCoinSpent"),
        ]),
        new("DataUpdate_FreeCoinsInLevel",
        [
            new("FreeCoins"), new("FreePowers"), new("FreeRescue"), new("TotalAdSeen"),
        ]) { DoneValue = 2 },
        new("DataUpdate_TophyStatusInLevel", [new("TrophyEnabled"), new("TrophyStatus")]),
    ];
}
