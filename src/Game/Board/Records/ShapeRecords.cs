namespace Pelloria.Game;

/// <summary>A cone on the board.</summary>
public sealed class ConeManager(int coneId, int ConeVariationId, BlockManager coneBlock)
{
    public int _ConeId = coneId, _ConeVariationId = ConeVariationId;
    public BlockManager _ConeBlock = coneBlock;
    public bool _IsCompleted;
}

/// <summary>A honeycomb of several cells that collects candies of one colour.</summary>
public sealed class shapedHCManager(int color, int count, List<BlockManager> shapeBlocks)
{
    public int _Color = color;

    /// <summary>Candies still to collect.</summary>
    public int _Count = count;

    /// <summary>The first cell carries the picture.</summary>
    public List<BlockManager> _ShapeBlocks = shapeBlocks;
}

/// <summary>A plate of jam slices: each colour has to hit it once.</summary>
public sealed class JamSliceManager(List<BlockManager> JamSliceBlocks, List<string> colorIds)
{
    public List<BlockManager> _JamSliceBlocks = JamSliceBlocks;
    public List<string> _ColorIds = colorIds;

    /// <summary>True while the slice at the same index is still there.</summary>
    public List<bool> _ColorStatus = [.. colorIds.Select(_ => true)];
}
