namespace Pelloria.Game;

/// <summary>Hits on what covers a cell.</summary>
public partial class GamePlay
{
    public void DowngradeBlockEnergy(BlockManager Block, bool checkForAdjacent, bool fromSwap, bool fromSwipe,
        bool isFromHammer)
    {
    }
}
