namespace Pelloria.Game;

/// <summary>
/// Lets one column fall: a scan from its lowest cell up moves every object into the lowest gap that it can reach,
/// and what stays empty at the top is filled. Gaps that nothing above can reach are left to the fill from the
/// sides.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>The number of a teleport chain among the columns is this and its index.</summary>
    private const int FirstChainId = 100;

    /// <summary>What a scan from below makes of a cell.</summary>
    private enum Passage
    {
        /// <summary>Its object goes to the lowest gap.</summary>
        Falls,

        /// <summary>Nothing moves here, but things fall past it.</summary>
        Open,

        /// <summary>Nothing gets below it.</summary>
        Closed,

        Gap,

        /// <summary>A gap that can be filled, with a floor that nothing passes.</summary>
        GapWithFloor,
    }

    internal void UpdateThisColumn(int ColumnID)
    {
        var chain = ColumnID < Grid.ColumnCount ? -1 : ColumnID - FirstChainId;
        var column = chain < 0 ? Grid.Column(ColumnID) : Board.Teleports.teleportColumns[chain];
        List<BlockManager> gaps = [], cutOff = [];
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var cell = column[i];
            var passage = PassageOf(cell, IsUnderAnything(cell), isChain: chain >= 0, gaps.Count > 0);
            if (passage == Passage.Falls) FallInto(gaps[0], cell, column, i, chain);
            KeepGaps(passage, cell, gaps, cutOff);
        }

        if (gaps.Count > 0) AddNewCandy(gaps, chain);
        foreach (var hole in cutOff) AddSideFillCandidates(EmptyBlockTopStack, hole);
    }

    /// <summary>The gaps below the next cell: what fell fills the lowest and leaves one, a closed cell cuts them off.</summary>
    private void KeepGaps(Passage passage, BlockManager cell, List<BlockManager> gaps, List<BlockManager> cutOff)
    {
        if (passage == Passage.Falls)
        {
            Board.affectedBlock.AddOnce(gaps[0]);
            gaps.RemoveAt(0);
        }

        if (passage is Passage.Closed or Passage.GapWithFloor) Cut(gaps, cutOff);
        if (passage is Passage.Falls or Passage.Gap or Passage.GapWithFloor) gaps.Add(cell);
    }

    /// <summary>Whether the column has something to fall or to fill. Changes nothing.</summary>
    internal bool ColumnHaveUpdate(int ColumnID)
    {
        var column = Grid.Column(ColumnID);
        if (column[0]._Candy == null && CellCode.IsMatchable(column[0]._BlockType)) return true;
        var gaps = 0;
        for (var i = column.Count - 1; i >= 0; i--)
        {
            switch (LookAhead(column[i], gaps > 0))
            {
                case Passage.Falls:
                    return true;
                case Passage.Closed:
                    gaps = 0;
                    break;
                case Passage.Gap:
                    gaps++;
                    break;
                case Passage.GapWithFloor:
                    gaps = 1;
                    break;
            }
        }

        return false;
    }

    /// <summary>A plain fall: the object belongs to the new cell at once.</summary>
    private void MoveCandyToPosition(BlockManager CurrentBlock, BlockManager EmptyBlock, float time, bool makePlusValid)
    {
        var falling = CurrentBlock._Candy;
        Board.MoveObjectToPosition(falling, EmptyBlock, time, keepZzero: true, makePower: makePlusValid && CurrentBlock._ColumnID == EmptyBlock._ColumnID);
        EmptyBlock._Candy = falling;
        VacateCell(CurrentBlock);
    }

    /// <summary>Its object is somewhere else from now on.</summary>
    internal static void VacateCell(BlockManager cell)
    {
        cell._Candy = null;
        cell._BlockType = CellCode.Emptied(cell._BlockType);
    }

    private void FallInto(BlockManager gap, BlockManager cell, List<BlockManager> column, int place, int chain)
    {
        if (chain >= 0 && Board.Teleports.ExitsBetween(chain, place, column.IndexOf(gap)) is { Count: > 0 } exits)
            Board.Teleports.MoveCandyToPositionThroughTeleport(cell, gap, chain, exits, Board.BlockMoveTime);
        else
            MoveCandyToPosition(cell, gap, Board.BlockMoveTime, true);
    }

    private static void Cut(List<BlockManager> gaps, List<BlockManager> cutOff)
    {
        cutOff.AddRange(gaps);
        gaps.Clear();
    }

    /// <summary>The one rule for a cell of a column that falls, also when the column is arranged after a slide.</summary>
    /// <param name="isCovered">Something large holds its object, and others fall past.</param>
    /// <param name="paintersFall">They do so only after a slide.</param>
    private Passage PassageOf(BlockManager cell, bool isCovered, bool isChain, bool hasGap, bool paintersFall = false)
    {
        var code = cell._BlockType;
        var hasFloor = Board.Sticks.StandsOnStick(cell) || (!isChain && Board.Teleports.IsTeleportEntry(cell));
        if (cell._Candy == null)
        {
            if (!IsFilledWithoutObject(code)) return EmptyCellPassage(code, isCovered, hasFloor);
            return isCovered ? Passage.Open : Passage.Closed;
        }

        if (hasFloor) return Passage.Closed;
        var kind = cell._Candy.Kind();
        var canFall = !Trait.Stays.Has(kind) || (paintersFall && kind == ObjectKind.ObjectD);
        if (canFall && hasGap && cell.IsPlayable && !isCovered) return Passage.Falls;
        return isCovered || Trait.LetsPass.Has(kind) || (canFall && !IsFixed(code)) ? Passage.Open : Passage.Closed;
    }

    private Passage LookAhead(BlockManager cell, bool hasGap)
    {
        var code = cell._BlockType;
        var isCovered = IsUnderAnything(cell);
        var hasFloor = Board.Sticks.StandsOnStick(cell);
        if (cell._Candy == null && !IsFilledWithoutObject(code))
            return hasFloor && !isCovered && code != CellCode.Hole
                ? Passage.GapWithFloor
                : EmptyCellPassage(code, isCovered, hasFloor);

        var kind = cell._Candy == null ? ObjectKind.None : cell._Candy.Kind();
        // Two of the kinds that stay put do fall here.
        var falls = !Trait.Stays.Has(kind) || kind is ObjectKind.Object30 or ObjectKind.ColourGenerator;
        if (cell.IsPlayable && falls && !isCovered && !hasFloor && hasGap) return Passage.Falls;
        if (!IsFixed(code) && !hasFloor && !Stops(kind)) return Passage.Open;
        return isCovered || Trait.LetsPass.Has(kind) ? Passage.Open : Passage.Closed;
    }

    private static bool Stops(int kind) => Trait.Stays.Has(kind) && !Trait.LetsPass.Has(kind);

    private static Passage EmptyCellPassage(int code, bool isCovered, bool hasFloor)
    {
        if (isCovered || code == CellCode.Hole) return hasFloor ? Passage.Closed : Passage.Open;
        if (code >= CellCode.DoubleWeb) return Passage.Closed;
        if (hasFloor) return Passage.GapWithFloor;
        return CellCode.IsPlayable(code) ? Passage.Gap : Passage.Closed;
    }

    /// <summary>Stones and layers that fill a cell though no object stands there.</summary>
    private static bool IsFilledWithoutObject(int code) =>
        code is CellCode.HoleWithoutFrame or CellCode.FirstCell or >= CellCode.Snow and <= CellCode.LastVacantSpreadJam;

    private static bool IsFixed(int code) =>
        code is >= CellCode.HoleWithoutFrame and <= CellCode.LastWired or >= CellCode.Tray and <= CellCode.LastVacantThreeLayer;

    /// <summary>
    /// Notes a gap, and the cells beside it and above from which something may come by and by.
    /// </summary>
    private void AddSideFillCandidates(List<BlockManager> candidates, BlockManager hole)
    {
        if (!hole.IsPlayable) return;
        candidates.AddOnce(hole);
        for (var row = hole._RowID; row >= 0; row--)
        {
            for (var distance = 1; distance <= Grid.ColumnCount / 2; distance++)
            {
                if (Grid.CellAt(row, hole._ColumnID - distance) is { IsPlayable: true } left) candidates.AddOnce(left);
                if (Grid.CellAt(row, hole._ColumnID + distance) is { IsPlayable: true } right) candidates.AddOnce(right);
            }
        }
    }
}
