using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stones, which players see as biscuits and wafers, cover a cell in up to four layers. Each hit beside the cell takes
/// one. The code of the cell says how many are left, and what lies below them (<see cref="StoneLayers"/>). A level can
/// ask the player to break all of them.
/// </summary>
public sealed class Stones : ThingOnBoard
{
    /// <summary>Hits that all stones of the board still take.</summary>
    private int stoneHitsLeft;

    /// <summary>Hits that the stones of the level's own layout take.</summary>
    private int stoneHitsAtStart;

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    public int Left => stoneHitsLeft;

    internal int AtStart => stoneHitsAtStart;

    /// <summary>Called for each cell while the board is laid out.</summary>
    internal void CountAtStart(int hits) => stoneHitsAtStart += hits;

    /// <summary>Called once all cells are laid out.</summary>
    internal void Begin() => stoneHitsLeft = stoneHitsAtStart;

    /// <param name="hits">Of stones that have come in the middle of the level. Below 0, so many are done.</param>
    internal void Add(int hits)
    {
        stoneHitsLeft += hits;
        GoalPanel.ShowRemaining(CountText, stoneHitsLeft, IsOpen(Objective.Stone));
    }

    internal void UpdateAmount() => Board.GoalProgress.UpdateAmount(Objective.Stone, stoneHitsLeft, CountText);

    /// <summary>Takes one of several layers off, or the last one if there is jelly below it.</summary>
    /// <param name="stone">Of <see cref="StoneLayers.Hits"/>.</param>
    internal void HitStone(Cell cell, StoneHit stone)
    {
        var isOneLayerLeft = stone.Becomes is CellCode.LastStone or CellCode.LastVacantStone;
        var isOfCounter = isOneLayerLeft && CounterStones.IsOn(cell);
        cell.Code = stone.Becomes;
        if (stone.Cover is not null)
            ShowCover(cell, stone.Cover);
        if (stone.Jelly is not null)
            ShowJelly(cell, stone.Jelly);
        Board.StoneBreaks.Show(cell, stone.Break, isOfCounter);
        if (stone.Points > 0)
            AddPoints(stone.Points);
        Add(-1);
    }

    /// <summary>Breaks a last layer over a sweet, without jelly. It may hide a frozen fruit.</summary>
    internal void BreakLastStone(Cell cell, bool fromMatch)
    {
        var isBrokenElsewhere = Board.CounterStones.Break(cell) || Board.FrozenFruits.Thaw(cell, fromMatch);
        if (!isBrokenElsewhere)
            BreakPlainStone(cell);
        Add(-1);
    }

    /// <summary>
    /// Breaks a last layer over a cell without a sweet and without jelly. It may be the glass of a bird, which no goal
    /// counts as a stone.
    /// </summary>
    internal void BreakLastVacantStone(Cell cell)
    {
        if (!Board.CounterStones.Break(cell))
        {
            BreakPlainStone(cell);
            ShowJelly(cell, null);
        }

        var wasGlassOfBird = Board.Birds.BreakGlass(cell);
        if (!wasGlassOfBird)
            Add(-1);
    }

    private void BreakPlainStone(Cell cell)
    {
        Board.StoneBreaks.Show(cell, StoneBreak.Full, isOfCounter: false);
        Board.RestoreFormerCode(cell);
    }
}
