namespace Pelloria.Game;

/// <summary>What is left of the boss in a lost level, for the windows that open then.</summary>
internal static class RemainingBossHealth
{
    internal static bool HasBoss
    {
        get
        {
            var boss = LevelScreen.Instance == null ? null : LevelScreen.Instance.BossCharacter;
            return boss != null && boss.ActiveSelf;
        }
    }

    /// <summary>His health as the board shows it: "12 %". Empty without a boss, or once he is beaten.</summary>
    internal static string HealthText => Board.Instance == null || !HasBoss ? "" : Board.Instance.Boss.HealthText;

    /// <summary>The same as a number; 0 without a boss, or once he is beaten.</summary>
    internal static int Percent => Board.Instance == null || !HasBoss ? 0 : Board.Instance.Boss.HealthPercent ?? 0;
}
