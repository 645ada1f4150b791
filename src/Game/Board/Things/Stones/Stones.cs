using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stones, which players see as biscuits and wafers, cover a cell in up to four layers. A match beside the cell takes
/// one, and so does a blast that reaches it. Several at once take only one. The code of the cell says how many are
/// left, and what lies below them (<see cref="StoneCode"/>). A level can ask the player to break all of them.
/// </summary>
public sealed class Stones : BoardThing
{
    // ---- How many are left ----

    /// <summary>Hits that all stones of the board still take. Written boards set it by this name.</summary>
    private int stoneHitsLeft;

    public int HitsLeft => stoneHitsLeft;

    /// <summary>Hits that the stones of the level's own layout take.</summary>
    private int stoneHitsAtStart;

    internal int HitsAtStart => stoneHitsAtStart;

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    /// <summary>Called for each cell while the board is laid out.</summary>
    internal void CountAtStart(int hits) => stoneHitsAtStart += hits;

    /// <summary>Called once all cells are laid out.</summary>
    internal void StartCounting() => stoneHitsLeft = stoneHitsAtStart;

    /// <param name="hits">Of stones that have come in the middle of the level. Below 0, so many are done.</param>
    internal void AddHits(int hits)
    {
        stoneHitsLeft += hits;
        GoalPanel.ShowRemaining(CountText, stoneHitsLeft, IsOpen(Objective.Stone));
    }

    internal void UpdateGoal() => Board.GoalProgress.ShowLeft(Objective.Stone, stoneHitsLeft, CountText);

    // ---- Hits ----

    /// <summary>Takes one layer off a cell.</summary>
    internal void Hit(Cell cell, bool fromMatch)
    {
        if (cell.Code is CellCode.LastStone or CellCode.LastVacantStone)
            BreakSingleLayer(cell, fromMatch);
        else
            BreakLayer(cell, StoneLayers.HitOn(cell.Code));
        AddHits(-1);
    }

    /// <summary>Breaks a layer that has another one, or jelly, below it.</summary>
    private void BreakLayer(Cell cell, StoneHit hit)
    {
        cell.Code = hit.NewCode;
        if (hit.Cover is not null)
            ShowCover(cell, hit.Cover);
        if (hit.Jelly is not null)
            ShowJelly(cell, hit.Jelly);
        Board.StoneBreaks.Show(cell, hit.Break, CounterStones.IsOn(cell));
        AddPoints(hit.Points);
    }

    /// <summary>
    /// Breaks a single layer without jelly below it. It may be a stone that a counter has laid, or the ice of a frozen
    /// fruit. These break in their own way.
    /// </summary>
    private void BreakSingleLayer(Cell cell, bool fromMatch)
    {
        if (Board.CounterStones.Break(cell))
            return;
        if (Board.FrozenFruits.Thaw(cell, fromMatch))
            return;

        if (cell.Code == CellCode.LastVacantStone)
            ShowJelly(cell, null);
        Board.StoneBreaks.Show(cell, StoneBreak.Full, isOfCounter: false);
        CoverPlacer.RestoreCode(cell);
    }
}
