using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rocket squares that were hit fire their rockets after the fall.</summary>
public sealed partial class Rockets
{
    private const float RocketFlightTime = 1.1f;

    /// <summary>What a rocket square fires: one rocket, or as many as the level says.</summary>
    private const int VolleyOfSquare = 0, SingleRocket = 6;

    internal const string SingleRocketTag = "4";

    private List<SceneObject> readySquares = [];

    /// <summary>They share a list of targets, so that none is hit twice. The squares themselves are no targets.</summary>
    internal IEnumerator<Wait> FireRocketSquares()
    {
        if (readySquares.Count == 0) yield break;
        List<Cell> squares = [.. readySquares.Select(Grid.FindCell).OfType<Cell>()];
        var targets = PickTargets(readySquares.Count * rocketsPerSquare, [.. squares]);
        readySquares.Clear();
        foreach (var square in squares) FireRocketSquare(square, targets);
        yield return Wait.Seconds(RocketFlightTime);
        yield return StartRoutine(Board.ClearQueuedCells());
        volleyCount = 0;
    }

    private void FireRocketSquare(Cell cell, List<Cell> targets)
    {
        var square = cell.Piece!;
        var colour = square.Colour();
        var rocket = square.Find("MoveFish");
        var isSingle = rocket != null && rocket.Tag == SingleRocketTag;
        // Its burst takes its place in this very frame.
        square.SetActive(false);
        ClearCell(cell, square, shrinks: false);
        ParticleSpawner.ParticlePool.Spawn("rocketbox_blast", position: cell.Tile.Position - new Vector3(0, 0.2f, 1));
        StartRoutine(FireVolley(cell, colour, targets, isSingle ? SingleRocket : VolleyOfSquare));
    }

    /// <summary>A rocket square stays on its cell; the next cascade step fires it.</summary>
    internal IEnumerator<Wait> HitRocketSquare(SceneObject piece)
    {
        AddPoints(100);
        readySquares.AddOnce(piece);
        yield return Wait.Frame;
    }
}
