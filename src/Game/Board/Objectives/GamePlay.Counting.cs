namespace Pelloria.Game;

/// <summary>Counts what is collected, for the orders and for the collectors on the board.</summary>
public partial class GamePlay
{
    /// <summary>By colour: what has arrived in the row. The counters of the orders are ahead of it while candies fly.</summary>
    private static readonly BoardCounter[] Landed =
    [
        board => ref board.candy1Display, board => ref board.candy2Display, board => ref board.candy3Display,
        board => ref board.candy4Display, board => ref board.candy5Display, board => ref board.candy6Display,
        board => ref board.candy7Display,
    ];

    public void UpdateCandyCounter(BlockManager b, bool increase)
    {
    }

    public void UpdateNewCandyCounter(BlockManager b, bool increase)
    {
    }
}
