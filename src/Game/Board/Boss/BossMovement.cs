namespace Pelloria.Game;

/// <summary>The movements of the boss, by their names in content/animations/boss.txt.</summary>
internal static class BossMovement
{
    internal const string Idle = "Idle",
        Blink = "Idle_EB",
        Laugh = "D_Smile",
        Grin = "Up_Smile",
        LookAside = "Right_Side",
        Think = "Thinking";

    internal const string SmallHit = "Hit_S2",
        SmallHitEnds = "Hit_S3",
        BigHit = "Hit_B1";

    // While he holds a snowball.

    internal const string LiftSnowball = "Ready",
        AimSteadily = "Ready_Loop",
        BlinkAiming = "Ready_Loop_EB",
        LaughAiming = "Ready_Loop_2",
        HitAiming = "Ready_Loop_Hit_L",
        HitAimingEnds = "Ready_Loop_Hit_P",
        BeatenAiming = "Ready_Loop_Hit_DZ",
        Throw = "Push_Trigger";

    // While he is stunned or beaten.

    internal const string Reel = "Hit_DZ1",
        Dizzy = "Hit_DZ2",
        WakeUp = "Hit_DZ3",
        FallOver = "Hit_FD";

    /// <summary>All movements with a snowball, but the throw, have names that begin with "Ready".</summary>
    internal static bool IsWithSnowball(string movement) => movement.StartsWith(LiftSnowball, StringComparison.Ordinal);
}
