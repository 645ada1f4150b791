using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Breaks <see cref="Sticks"/>: those at a cell that is hit, and those that stop a blast.</summary>
public sealed class StickHits : ThingOnBoard
{
    /// <summary>Sticks that have taken their hit of this step.</summary>
    [PerStep]
    private List<Stick> hitSticks = [];

    internal void HitAt(Cell cell)
    {
        foreach (var stick in Board.Sticks.All.Where(stick => Reaches(stick, cell)).ToList())
            Hit(stick);
    }

    /// <summary>
    /// A blast that leaves a cell hits the stick at its edge, unless a blast has been on the other side already.
    /// </summary>
    /// <param name="towardsHigher">The blast goes to higher columns or rows, which is right or down.</param>
    /// <returns>Whether there is a stick, which stops the blast.</returns>
    internal bool HitAhead(Cell cell, bool alongRow, bool towardsHigher)
    {
        var stick = Board.Sticks.All.FirstOrDefault(stick =>
            (stick.First == cell || stick.Second == cell)
            && alongRow == (stick.First.Row == stick.Second.Row)
            && !Board.Blasts.HavePassed(FarSide(stick, alongRow, towardsHigher))
        );
        if (stick is null)
            return false;
        Hit(stick);
        return true;
    }

    /// <summary>
    /// A blast hits the sticks that it went over, and those beside it at the cell itself; not the ones at its rim.
    /// </summary>
    private bool Reaches(Stick stick, Cell cell)
    {
        var isAtCell = stick.First == cell || stick.Second == cell;
        var isFirstBlasted = Board.Blasts.HavePassed(stick.First);
        var isSecondBlasted = Board.Blasts.HavePassed(stick.Second);
        if (isFirstBlasted != isSecondBlasted)
            return false;
        return isFirstBlasted || isAtCell;
    }

    /// <summary>The cell of a stick that a blast would reach last.</summary>
    private static Cell FarSide(Stick stick, bool alongRow, bool towardsHigher)
    {
        var (first, second) = (stick.First, stick.Second);
        var isSecondHigher = alongRow ? second.Column > first.Column : second.Row > first.Row;
        return isSecondHigher == towardsHigher ? second : first;
    }

    /// <summary>Takes one hit off a stick, once in a step. A broken stick is gone.</summary>
    private void Hit(Stick stick)
    {
        if (!stick.IsBreakable || !hitSticks.AddOnce(stick))
            return;
        stick.HitsLeft--;
        if (stick.HitsLeft > 1 || stick.Object == null)
            return;

        var place = stick.Object.Position - new Vector3(0, 0, 0.001f);
        var isBroken = stick.HitsLeft <= 0;
        ParticleSpawner.ParticlePool.Spawn(isBroken ? "breakable stick_wood" : "breakable stick", position: place);
        if (isBroken)
        {
            Destroy(stick.Object);
            Board.Sticks.Remove(stick);
            StartClip(BoardClips.Instance.TwoLayerStickBreak);
            return;
        }

        SetPicture(stick.Object, "stickBreakable1");
        StartClip(BoardClips.Instance.OneLayerStickBreak);
    }
}
