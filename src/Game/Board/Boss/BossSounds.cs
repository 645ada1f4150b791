namespace Pelloria.Game;

/// <summary>The names of the sounds that belong to the boss.</summary>
internal static class BossSounds
{
    internal const string Laugh = "BossLaughSound",
        Defeat = "BossDeath",
        Dizziness = "BossDizziness",
        HitByRocket = "BossRocketHit";

    internal const string RocketFound = "BossRocketFree",
        RocketFlies = "RocketTravellingToBoss";

    internal const string SnowballHits = "SnowBallHittingOnBoardSound",
        SnowSpreads = "SnowballSpreadingSound";

    /// <summary>One of them is heard when a sweet hits him.</summary>
    internal static readonly string[] HitBySweet =
    [
        "BossHitSound1",
        "BossHitSound2",
        "BossHitSound3",
        "BossHitSound4",
        "BossHitSound5",
        "BossHitSound6",
    ];
}
