using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Chooses moves like somebody who knows the rules and plays for fun: likes what helps the objectives and what makes
/// specials, but overlooks some moves and misjudges the others.
/// </summary>
public sealed class Player(GamePlay board, Random random)
{
    private const double Overlooked = 0.35;

    /// <summary>A move that does something, or none when the board has none.</summary>
    public (BlockManager From, BlockManager To)? Choose()
    {
        (BlockManager, BlockManager)? best = null;
        var (highest, wasSeen) = (0.0, false);
        foreach (var cell in board._BlockList.SelectMany(row => row))
        {
            foreach (var other in new[] { cell._RightAdjacentBlock, cell._DownAdjacentBlock })
            {
                if (other is null || !CanMove(cell) || !CanMove(other) || IsStickBetween(cell, other)) continue;
                var worth = Judge(cell, other) * (0.7 + random.NextDouble() * 0.6);
                if (worth <= 0) continue;
                // An overlooked move is made only when nothing else was seen.
                var isSeen = random.NextDouble() >= Overlooked;
                if ((isSeen, worth).CompareTo((wasSeen, highest)) <= 0) continue;
                (best, highest, wasSeen) = ((cell, other), worth, isSeen);
            }
        }

        return best;
    }

    private static bool CanMove(BlockManager cell) =>
        cell.IsPlayable && cell._Candy != null && GamePlayInput.IsSwappable(cell._Candy.Kind());

    private bool IsStickBetween(BlockManager one, BlockManager other) =>
        board.isStickUsed && board.groupOfStick.Exists(stick => stick.Joins(one, other));

    /// <summary>What a swap is worth; 0 when nothing would come of it.</summary>
    private double Judge(BlockManager one, BlockManager other)
    {
        const double pair = 14, bombAndSweet = 11, pairOfBombs = 25;
        var (first, second) = (one._Candy!.Kind(), other._Candy!.Kind());
        var bombs = (first == ObjectKind.ColourBomb ? 1 : 0) + (second == ObjectKind.ColourBomb ? 1 : 0);
        if (bombs == 2) return pairOfBombs;
        if (Trait.Special.Has(first) && Trait.Special.Has(second)) return pair + bombs * 5;
        if (bombs == 1) return first == ObjectKind.Candy || second == ObjectKind.Candy ? bombAndSweet : 0;

        // The search notes on the board what it has found for the move that is being made.
        var (square, wanted) = (board.generateSquareMatch, board.shouldGenerateSquareMatch);
        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        var worth = JudgeMatch(one) + JudgeMatch(other);
        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        (board.generateSquareMatch, board.shouldGenerateSquareMatch) = (square, wanted);
        return worth;
    }

    private double JudgeMatch(BlockManager anchor)
    {
        const double five = 9, corner = 6, four = 4, eachCell = 1;
        var groups = board.GetAllMatchedAdjacentCandys(anchor);
        if (groups.Count == 0) return 0;
        var cells = groups.SelectMany(group => group).Append(anchor).Distinct().ToList();
        var shape = groups.Exists(group => group.Count >= 4) ? five : groups.Count > 1 ? corner : cells.Count >= 4 ? four : 0;
        return shape + cells.Sum(cell => eachCell + Help(cell));
    }

    /// <summary>What the objectives gain when the sweet on a cell is cleared.</summary>
    private double Help(BlockManager cell)
    {
        const double ordered = 2, special = 4, way = 2.5;
        var (jelly, cover) = (Urgent(3, board.jellyCounter), Urgent(2, board.stoneCounter));
        var worth = 0.0;
        var candy = cell._Candy!;
        if (board.IsOpen(Objective.Jelly) && cell._BlockType is CellCode.Jelly or CellCode.StrongJelly) worth += jelly;
        if (CellCode.IsWired(cell._BlockType)) worth += cover;
        if (Trait.Special.Has(candy.Kind()) || candy.Kind() is ObjectKind.ExtraTime or ObjectKind.ExtraMoves) worth += special;
        var order = candy.Colour() - 1;
        var place = board.orderNo.IndexOf(order);
        if (place >= 0 && Order.All[order].Counter(board) < board.orderCounts[place]) worth += ordered;
        worth += cell._AdjacentBlocks.Count(beside => IsCovered(beside)) * cover;
        if (board.IsOpen(Objective.Ingredients) && HasIngredientAbove(cell)) worth += way;
        return worth;
    }

    /// <summary>The last few of something draw the eye.</summary>
    private static double Urgent(double worth, int left) => left is > 0 and <= 4 ? worth * 3 : worth;

    /// <summary>Stones, layers and the things that break when something matches beside them.</summary>
    private static bool IsCovered(BlockManager cell) =>
        cell._BlockType >= CellCode.FirstCell
        && (!CellCode.IsMatchable(cell._BlockType) || (cell._Candy != null && !GamePlayInput.IsSwappable(cell._Candy.Kind())));

    private bool HasIngredientAbove(BlockManager cell)
    {
        for (var row = cell._RowID - 1; row >= 0; row--)
        {
            var candy = board._BlockList[row][cell._ColumnID]._Candy;
            if (candy != null && candy.IsKind(ObjectKind.Ingredient)) return true;
        }

        return false;
    }
}
