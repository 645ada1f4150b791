namespace Pelloria.Game;

/// <summary>Jam and chocolate spread to a neighbour after a move in which they were not hit.</summary>
public partial class GamePlay
{
    private void InfectBlocks()
    {
    }
}
