/*
 * Flies a pooled trail from the bee to a sweet, then makes that sweet a honey jar: FlyToSweet
 * stores the target before the flight starts, and Arrive reads it at the end.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A honey bee on its way to the sweet that becomes a honey jar.</summary>
public sealed class HoneyBeeFlight()
    : CurvedFlight(seconds: FlightTime, bendX: (-2.1f, 2.1f), bendY: (-2.1f, 2.1f), angleToPath: 0)
{
    private const float FlightTime = 0.7f,
        PauseBeforeJar = 0.1f;

    /// <summary>
    /// 0.7 + 0.1 = 0.8 seconds. HoneyBees.Release adds this to its wait, so a longer flight
    /// lengthens that too.
    /// </summary>
    internal const float TimeUntilJar = FlightTime + PauseBeforeJar;

    private SceneObject? target;
    private int colour;
    private int count;

    public void FlyToSweet(Vector3 start, Vector3 end, SceneObject sweet, int jarColour, int jarCount)
    {
        (target, colour, count) = (sweet, jarColour, jarCount);
        StartAnimation(start, end);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        const float lightenTime = 0.5f,
            trailFadeTime = 0.7f;

        StopTrail();
        var screen = LevelScreen.Instance;
        if (screen != null && screen.DarkLayer != null)
            screen.DarkLayer.HideDarkness(lightenTime);
        yield return Wait.Seconds(PauseBeforeJar);
        var board = Board.Instance;
        // The board or the sweet may be gone after the flight; then no jar is made, but the trail
        // is still despawned below.
        if (board != null && target != null)
        {
            ParticleSpawner.ParticlePool.Spawn("rainbow_strike", position: target.Position with { Z = -2 });
            board.PlaySound(board.ThingSounds.ClipOf("HoneyBeeSounds", "making_honeycomb"));
            board.HoneyJars.Make(target, colour, count);
        }

        ParticleSpawner.ParticlePool.Despawn(Object, trailFadeTime);
    }
}
