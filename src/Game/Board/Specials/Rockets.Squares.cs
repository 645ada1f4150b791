using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Rocket squares are specials that fire small rockets. One that was hit stays on its cell until the board has fallen;
/// then all of them fire together.
/// </summary>
public sealed partial class Rockets
{
    /// <summary>From the launch until the targets are queued.</summary>
    private const float RocketFlightTime = 1.1f;

    /// <summary>Name of the part that a rocket square shows in place of its own picture.</summary>
    internal const string SquareLook = "RocketSquareLook";

    /// <summary>Tag of that part when a colour bomb has made the square: it fires a single rocket.</summary>
    internal const string SingleRocketTag = "4";

    /// <summary>Squares that were hit since the board fell last.</summary>
    private List<SceneObject> readySquares = [];

    /// <summary>
    /// Fires all squares that were hit. They share a list of targets, so that none is hit twice. The squares themselves
    /// are no targets.
    /// </summary>
    internal IEnumerator<Wait> FireRocketSquares()
    {
        if (readySquares.Count == 0)
            yield break;
        List<Cell> squares = [.. readySquares.Select(Grid.FindCell).OfType<Cell>()];
        var targets = PickTargets(readySquares.Count * rocketsPerSquare, squares);
        readySquares.Clear();
        foreach (var square in squares)
            FireRocketSquare(square, targets);
        yield return Wait.Seconds(RocketFlightTime);
        yield return StartRoutine(Board.ClearQueuedCells());
        volleyCount = 0;
    }

    private void FireRocketSquare(Cell cell, List<Cell> targets)
    {
        var square = cell.Piece!;
        var colour = square.Colour();
        var look = square.Find(SquareLook);
        var isSingle = look != null && look.Tag == SingleRocketTag;
        // Its burst takes its place in this very frame.
        square.SetActive(false);
        ClearCell(cell, square, shrinks: false);
        ParticleSpawner.ParticlePool.Spawn("rocketbox_blast", position: cell.Tile.Position - new Vector3(0, 0.2f, 1));
        StartRoutine(FireVolley(cell, colour, targets, isSingle ? SingleRocket : FromSquare));
    }

    /// <summary>A square was hit: it will fire with the next <see cref="FireRocketSquares"/>.</summary>
    internal IEnumerator<Wait> HitRocketSquare(SceneObject piece)
    {
        AddPoints(100);
        readySquares.AddOnce(piece);
        yield return Wait.Frame;
    }
}
