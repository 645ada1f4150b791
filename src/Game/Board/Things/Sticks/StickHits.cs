using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Breaks <see cref="Sticks"/>: those at a cell that is hit, and those that stop a blast.</summary>
public sealed class StickHits : BoardThing
{
    /// <summary>Sticks that have taken their hit of this step.</summary>
    [PerStep]
    private List<Stick> hitSticks = [];

    /// <summary>A cell was matched, or hit by a blast or the hammer. The sticks at its edges are hit, too.</summary>
    internal void HitAt(Cell cell)
    {
        foreach (var stick in Board.Sticks.All.Where(stick => IsReached(stick, cell)).ToList())
            Hit(stick);
    }

    private bool IsReached(Stick stick, Cell hitCell)
    {
        Cell[] sides = [stick.First, stick.Second];
        return sides.Count(Board.BlastTrail.Contains) switch
        {
            // No blast along a row or column is near. Something else has hit the cell, such as a match or the blast of
            // a square.
            0 => sides.Contains(hitCell),
            // At the rim of a blast, a stick only breaks if the blast runs against it. StopBlast sees to that.
            1 => false,
            _ => true,
        };
    }

    /// <summary>
    /// A blast runs from a cell to the next one. A stick between them is hit and stops it, unless a blast has been on
    /// the other side already.
    /// </summary>
    /// <returns>Whether the blast is stopped.</returns>
    internal bool StopBlast(Cell cell, Cell next)
    {
        if (Board.BlastTrail.Contains(next) || Board.Sticks.FindStick(cell, next) is not { } stick)
            return false;
        Hit(stick);
        return true;
    }

    /// <summary>Takes one hit off a stick, once in a step. A broken stick is gone.</summary>
    private void Hit(Stick stick)
    {
        if (!stick.IsBreakable || !hitSticks.AddOnce(stick))
            return;
        stick.TakeHit();
        if (stick.HitsLeft < 1)
            Board.Sticks.Remove(stick);
        // A stick looks the same until it is down to its last hit.
        if (stick.HitsLeft > 1 || stick.Object == null)
            return;
        if (stick.HitsLeft == 1)
            Crack(stick.Object);
        else
            Break(stick.Object);
    }

    private void Crack(SceneObject figure)
    {
        ShowSplinters(figure, "breakable stick");
        SetPicture(figure, "stickBreakable1");
        PlaySound(BoardClips.Instance.OneLayerStickBreak);
    }

    private void Break(SceneObject figure)
    {
        ShowSplinters(figure, "breakable stick_wood");
        Destroy(figure);
        PlaySound(BoardClips.Instance.TwoLayerStickBreak);
    }

    private static void ShowSplinters(SceneObject figure, string effect) =>
        ParticleSpawner.ParticlePool.Spawn(effect, position: figure.Position - new Vector3(0, 0, 0.001f));
}
