namespace Pelloria.Game;

/// <summary>What the board holds altogether: cells, jelly, stones, and the counts of orders that ask for all there is.</summary>
public partial class LevelReader
{
    private void CountCells()
    {
        var board = Board;
        board.Grid.Complete();
        board.Jelly.Begin();
        board.Stones.Begin();
    }
}
