using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="Conveyors"/> are rows and columns that move by themselves. Puffs of air announce those that will run with
/// the next move, and show which ones are running.
/// </summary>
public sealed class ConveyorAir : BoardThing
{
    /// <summary>The lanes that run with the next move, and the routine that blows over each.</summary>
    private readonly List<(Lane Lane, Routine Blowing)> air = [];

    internal void Start(Lane lane) => air.Add((lane, StartRoutine(BlowOver(lane))));

    /// <param name="overRows">False stops the air over columns.</param>
    internal void Stop(bool overRows)
    {
        foreach (var (lane, blowing) in air)
            if (lane.IsRow == overRows)
                blowing.Stop();
        air.RemoveAll(one => one.Lane.IsRow == overRows);
    }

    private IEnumerator<Wait> BlowOver(Lane lane)
    {
        var cells = Board.Conveyors.CellsOf(lane).FindAll(cell => !cell.IsHole);
        while (cells.Count > 0)
        {
            ShowPuff(Chance.Pick(cells), lane.IsRow);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>A puff beside a lane: above or below a cell of a row, left or right of one of a column.</summary>
    internal static void ShowPuff(Cell cell, bool isRow)
    {
        const float distance = 0.38f,
            depth = -1.001f;
        var side = Chance.Range(0, 2) == 0 ? 1 : -1;
        var (away, angle) = isRow
            ? (new Vector3(0, distance * side, depth), side > 0 ? 0 : 180)
            : (new Vector3(distance * side, 0, depth), -90 * side);
        ParticleSpawner.ParticlePool.Spawn("machine air", position: cell.Tile.Position + away, angle: angle);
    }
}
