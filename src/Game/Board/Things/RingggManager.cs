using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One ice cake or big bomb: its slots wait for candies of their colours.</summary>
public sealed class RingggManager
{
    public int _RingId;

    /// <summary>The cell that carries the object "ring" with the slots "bomb1", "bomb2" ...</summary>
    public BlockManager _RingBlock;

    public List<BlockManager> _RingBlocks;

    /// <summary>Of each slot: its colour, what it still needs, and what it needed at the start.</summary>
    public List<int> _ElementColorId, _ElementCount, _ElementPriority;

    public bool _IsCompleted;

    public RingggManager(int ringId, BlockManager ringBlock, List<BlockManager> ringBlocks, List<int> elementColorId,
        List<int> elementCount)
    {
        _RingId = ringId;
        _RingBlock = ringBlock;
        _RingBlocks = ringBlocks;
        _ElementColorId = elementColorId;
        _ElementCount = elementCount;
        _ElementPriority = [.. elementCount];
    }

    public bool IsCompleted => _IsCompleted;

    /// <summary>Candies of a colour that it still needs.</summary>
    public int colorCountInRing(int colorId)
    {
        var sum = 0;
        for (var i = 0; i < _ElementColorId.Count; i++)
            if (_ElementColorId[i] == colorId && _ElementCount[i] > 0) sum += _ElementCount[i];
        return sum;
    }

    /// <summary>Sends a candy to a slot of its colour.</summary>
    public void updateColorCountInRing(int colorId, int reduceCount, SceneObject candy, SceneObject go)
    {
    }
}
