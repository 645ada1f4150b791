using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Lets full <see cref="HoneyJars"/> burst, one after the other. Each clears what is around it.</summary>
public sealed class HoneyJarBursts : BoardThing
{
    internal IEnumerator<Wait> Run(List<SceneObject> fullJars)
    {
        const float untilFirstBurst = 0.2f,
            timeToBurst = 0.5f;
        fullJars.ForEach(StartShaking);
        yield return Wait.Seconds(untilFirstBurst);
        List<Cell> blasted = [];
        foreach (var jar in fullJars)
        {
            Board.HoneyJars.HoneyJarsOnBoard.Remove(jar);
            if (jar == null || !jar.IsKind(PieceKind.CollectorJar) || FindCell(jar) is not { } cell)
                continue;
            Board.HoneyJars.CountBurst(jar);
            yield return Wait.Seconds(timeToBurst);
            if (jar == null)
                continue;
            Burst(jar);
            blasted.AddRange(Board.SquareBlast.Fire(cell, SquareBlast.Small, takesMiddle: false, isVisible: false));
            // The jar itself: its own blast leaves it out if that of a neighbour has reached it before.
            blasted.AddOnce(cell);
        }

        HitAndQueue(blasted);
        yield return StartRoutine(ClearQueuedCells());
        Board.StepHits.ResetCells();
    }

    private static void StartShaking(SceneObject jar)
    {
        TriggerAnimation(jar, HoneyJars.FigureNameOf(jar), "HoneyBlast");
        TriggerAnimation(jar, HoneyJars.LidOf(jar), "Honey_Jar_Shake");
    }

    /// <summary>
    /// The jar becomes a plain sweet, which is cleared with its neighbours. A sweet under wire is not cleared yet, but
    /// only loses its wire.
    /// </summary>
    private void Burst(SceneObject jar)
    {
        PlaySound(GetSound("HoneyCombSounds", "honeyCombBlastSound"), oncePerStep: true);
        var place = jar.Position - new Vector3(0, 0, 5);
        ParticleSpawner.ParticlePool.Spawn("honeycomb_" + FormatNumber(jar.Colour()), position: place);
        jar.RemovePart(HoneyJars.FigureNameOf(jar));
        Board.TurnIntoSweet(jar);
        ShowPicture(jar, isShown: false);
    }
}
