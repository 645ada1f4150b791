using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how the pot of one of the <see cref="ColourGenerators"/> flies to the middle of the board, sprays, and comes
/// back. Templates call it a bottle.
/// </summary>
public sealed class PaintPotFlight : BoardThing
{
    /// <summary>Seconds in which the pot flies one way.</summary>
    private const float FlightTime = 0.3f;

    /// <summary>The part that sprays.</summary>
    private const string Spray = "bottle/spray";

    /// <summary>Ends when the first sweets may change their colour.</summary>
    internal IEnumerator<Wait> FlyToMiddle(SceneObject pot, Vector3 home)
    {
        const float untilFlight = 0.3f,
            untilSpray = untilFlight + FlightTime + 0.2f,
            betweenSprays = 0.3f,
            // As long as the clip in sprayBottle.txt.
            untilColours = 0.6f;
        pot.Position = home - new Vector3(0, 0, 1.5f);
        pot.DoMove(Board.BoardCentre.AsVector2(), FlightTime).SetDelay(untilFlight).SetEase(Ease.Linear);
        yield return Wait.Seconds(untilSpray);

        pot.ShowPart(Spray, true);
        TriggerAnimation(pot, "bottle", "move");
        PlaySound(BoardClips.Instance.PaintSpray);
        PlaySound(BoardClips.Instance.PaintSpray, betweenSprays);
        yield return Wait.Seconds(untilColours);
    }

    internal IEnumerator<Wait> FlyHome(SceneObject pot, Vector3 home)
    {
        const float untilHome = FlightTime + 0.2f;
        pot.Require(Spray).Require<ParticleView>().Stop();
        TriggerAnimation(pot, "bottle", "setBack");
        pot.DoMove(home.AsVector2(), FlightTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(untilHome);
        Destroy(pot);
    }

    /// <summary>The pot leaves its place, or comes back to it.</summary>
    internal static void ShowPuff(Vector3 home) =>
        ParticleSpawner.ParticlePool.Spawn("spray_out_in_flash", position: home + new Vector3(0.2f, -0.2f, -0.6f));
}
