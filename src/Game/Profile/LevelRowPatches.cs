namespace Pelloria.Game;

/// <summary>
/// Lists the attributes that rows of levels have got since the first version. <see cref="DataPatches"/> adds them to
/// the player's files.
/// </summary>
internal static class LevelRowPatches
{
    /// <param name="Value">What it says in rows that lack it.</param>
    internal sealed record RowAttribute(string Name, string Value = "0");

    /// <summary>Attributes that the rows of both level files have got later.</summary>
    /// <param name="Flag">Settings key.</param>
    /// <param name="Done">The value of the flag that means done.</param>
    internal sealed record RowPatch(string Flag, int Done, RowAttribute[] Attributes);

    // Attributes that rows of levels have got in the first versions. Each list has all of the one before it.
    internal static readonly RowAttribute[] Sessions = [new("StartSession"), new("EndSession")];

    internal static readonly RowAttribute[] Objectives = [new("RemainingObjectives"), .. Sessions];

    internal static readonly RowAttribute[] FirstRun = [new("LikeStatus"), new("Unique_Id", "12345"), .. Objectives];

    internal static readonly RowPatch[] Later =
    [
        new("DataUpdate_GamePowerdataInLevel", 1,
        [
            new("TotalCoinsSpend"), new("TotalUsedBoostPower"), new("MultipalRescue"), new("TotalSuccessRescue"),
            new("TotalUsedInGamePower"),
        ]),
        new("DataUpdate_MaxRescueInLevel", 1, [new("MaxRescueCount")]),
        new("DataUpdate_RemainingPowersInLevel", 1,
        [
            new("CoinBalance"), new("RocketPop", LevelRecord.UnusedPower), new("HammerPower", LevelRecord.UnusedPower),
            new("BombPower", LevelRecord.UnusedPower), new("PlusThreeMoves", LevelRecord.UnusedPower),
            new("FillTray", LevelRecord.UnusedPower), new("RainbowPower", LevelRecord.UnusedPower),
            new("RocketBoxPower", LevelRecord.UnusedPower), new("BombPlusStripe", LevelRecord.UnusedPower),
            new("LifeCoinSpent"),
        ]),
        new("DataUpdate_FreeCoinsInLevel", 2,
        [
            new("FreeCoins"), new("FreePowers"), new("FreeRescue"), new("TotalAdSeen"),
        ]),
        new("DataUpdate_TophyStatusInLevel", 1, [new("TrophyEnabled"), new("TrophyStatus")]),
    ];
}
