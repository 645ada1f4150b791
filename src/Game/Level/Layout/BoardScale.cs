namespace Pelloria.Game;

/// <summary>Says how large a board is drawn. Those with many cells are drawn smaller.</summary>
internal static class BoardScale
{
    /// <summary>In an upright window the columns count, too.</summary>
    internal static float InUprightWindow(Board board)
    {
        const float scaleOfNine = 0.85f,
            scaleOfEight = 0.95f;
        const int rowsWithoutRoomForBags = 7;
        var (rows, columns) = (board.Grid.RowCount, board.Grid.ColumnCount);
        var hasTallBoardWithIceBags = rows >= rowsWithoutRoomForBags && board.OpenOrders.Has(OrderId.IceBag);
        if (rows == 9 || columns == 9 || hasTallBoardWithIceBags)
            return scaleOfNine;
        return rows == 8 || columns == 8 ? scaleOfEight : 1;
    }

    internal static float InWideWindow(Board board)
    {
        const int rowsThatFit = 7;
        const float scaleOfTallBoard = 0.95f;
        return board.Grid.RowCount > rowsThatFit ? scaleOfTallBoard : 1;
    }
}
