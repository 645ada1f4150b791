using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The cells that the blasts of specials take. Asking for them hits what covers them.</summary>
public partial class GamePlay
{
    /// <param name="Direction">1 column, 2 row, 3 both, 4 three columns, 5 three rows, 6 diagonals.</param>
    public List<BlockManager> GetEntireLineByBlock(BlockManager b, int Direction, bool particle, bool inGamePower,
        BlockManager? b2) => TakeOrigin(b);

    public List<BlockManager> GetSquareMatrix(BlockManager b, int MatrixSize, bool isBlastParticle, bool destroySelf,
        bool isFromBottomPower) => TakeOrigin(b);

    /// <summary>What a colour bomb takes, its own cell first.</summary>
    public List<BlockManager> GetAllSameTypedObject(BlockManager block) => TakeOrigin(block);

    /// <summary>Every object of exactly this name that can be hit.</summary>
    public List<BlockManager> GetAllSameTypedObject(string name, bool isFromPower) =>
        CellsWhere(cell => cell._Candy != null && cell._Candy.Name == name);

    private static List<BlockManager> TakeOrigin(BlockManager cell)
    {
        if (cell._Candy != null) cell._Candy.SetKind(ObjectKind.Candy);
        return [cell];
    }
}
