using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Cones of ice cream that cover several cells.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> coneBlocks = [], coneBlocksList = [];
    public List<ConeManager> groupOfCone = [];
    public int coneCounter;
    public TextView? coneTxt;

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectCones()
    {
        yield break;
    }
}

/// <summary>A cone on the board.</summary>
public sealed class ConeManager(int coneId, int ConeVariationId, BlockManager coneBlock)
{
    public int _ConeId = coneId, _ConeVariationId = ConeVariationId;
    public BlockManager _ConeBlock = coneBlock;
    public bool _IsCompleted;
}
