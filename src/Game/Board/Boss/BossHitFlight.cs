using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rockets and found bears that fly at the boss.</summary>
public sealed class BossHitFlight() : CurvedFlight(seconds: FlightTime, angleToPath: -90)
{
    private const float FlightTime = 0.8f;

    /// <summary>Seconds from the launch until the boss is hurt.</summary>
    internal const float UntilHit = FlightTime + 0.01f;

    /// <summary>Without any delay: the hit is timed by those who wait for it.</summary>
    protected override IEnumerator<Wait> WaitAndFly() => Fly();

    /// <summary>
    /// In a wide window he stands beside the board. What flies in a bow to the side would first fly away from him.
    /// </summary>
    protected override Vector2 PickBend()
    {
        const float aside = 3,
            up = 1;
        return OrientationDetector.IsLandscape ? new Vector2(0, ScaleToBoard(up)) : new Vector2(ScaleToBoard(aside), 0);
    }
}

/// <summary>Sweets that fly at the boss in an upright window.</summary>
public sealed class PortraitBossHitFlight() : CurvedFlight(seconds: FlightTimes.OfSweets, bendX: (1, 3))
{
    protected override Vector2 PickBend() => new(ScaleToBoard(base.PickBend().X), 0);
}
