namespace Pelloria.Game;

/// <summary>Says how large a board is drawn. Those with many cells are drawn smaller.</summary>
internal static class BoardScale
{
    /// <summary>In an upright window the columns count, too.</summary>
    internal static float InPortrait(Board board)
    {
        const float scaleOfNine = 0.85f,
            scaleOfEight = 0.95f;
        // The machines that pack ice bags stand below the lowest cells, and need room there.
        const int rowsWithoutRoomForBags = 7;
        var (rows, columns) = (board.Grid.RowCount, board.Grid.ColumnCount);
        var hasTallBoardWithIceBags = rows >= rowsWithoutRoomForBags && board.OpenOrders.Has(OrderId.IceBag);
        if (HasSideOf(9) || hasTallBoardWithIceBags)
            return scaleOfNine;
        return HasSideOf(8) ? scaleOfEight : 1;

        bool HasSideOf(int cells) => rows == cells || columns == cells;
    }

    internal static float InLandscape(Board board)
    {
        const int rowsThatFit = 7;
        const float scaleOfTallBoard = 0.95f;
        return board.Grid.RowCount > rowsThatFit ? scaleOfTallBoard : 1;
    }
}
