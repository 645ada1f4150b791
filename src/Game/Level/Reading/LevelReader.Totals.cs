using System.Globalization;

namespace Pelloria.Game;

/// <summary>What the board holds altogether: cells, jelly, stones, and the counts of orders that ask for all there is.</summary>
public partial class LevelReader
{
    private void CountCells()
    {
        var board = Board;
        board.Grid.totalBlockList = [.. board.Grid._BlockList.SelectMany(row => row)];
        board.Grid.totalUsebleBlockList = board.Grid.totalBlockList.FindAll(cell => cell._BlockType >= CellCode.FirstCell);
        board.Jelly.jellyCounter = board.Jelly.totalJelly;
        board.Stones.stoneCounter = board.Stones.totalStone;
    }

    /// <summary>An order of 0 asks for everything of its kind that the level places. What cannot be counted there would be won at once.</summary>
    private void CompleteOrders()
    {
        if (!HasObjective(Objective.Orders)) return;
        ReadOrders();
        var (orders, counts) = (Board.Goals.orderNo, Board.Goals.orderCounts);
        for (var i = 0; i < orders.Count; i++)
        {
            if (counts[i] != 0) continue;
            if (Order.Find(orders[i])?.Placed is not { } placed)
                throw new LevelException("Orders/Counts", string.Create(CultureInfo.InvariantCulture, $"order {orders[i]} has to say how many"));
            counts[i] = placed(Contents);
        }
    }

    /// <summary>Rectangles in which the player's specials make more.</summary>
    private void ReadPositiveAreas()
    {
        document.ReadChances("PosAreaPowerList", ref Board.PositiveAreas.posAreaPowersList, ref Board.PositiveAreas.posAreaPowersProb, "PosAreaPowerProb");
        if (!document.Has("posAreaX")) return;
        var (rows, columns) = (document.Ints("posAreaX"), document.Ints("posAreaY"));
        var (widths, heights) = (document.Ints("posAreaWidth"), document.Ints("posAreaHeight"));
        RequireOneEach("posAreaX", rows, columns);
        RequireOneEach("posAreaX", rows, widths);
        RequireOneEach("posAreaX", rows, heights);
        for (var i = 0; i < rows.Count; i++)
            Board.PositiveAreas.positiveAreas.Add([.. GameProcess.Block(heights[i], widths[i]).Select(cell => Cell("posAreaX", rows[i] + cell.Row, columns[i] + cell.Column))]);
    }
}
