namespace Pelloria.Game;

/// <summary>Counts what is collected, for the orders and for the collectors on the board.</summary>
public partial class GamePlay
{
    public void UpdateCandyCounter(BlockManager b, bool increase)
    {
    }

    public void UpdateNewCandyCounter(BlockManager b, bool increase)
    {
    }
}
