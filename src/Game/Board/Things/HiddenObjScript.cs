using Pelloria.Engine;

namespace Pelloria.Game;

public enum HiddenObjectType
{
    Horizontal,
    Verticle,
}

/// <summary>On a cell under whose covers a part of a hidden object lies.</summary>
public sealed class HiddenObjScript : Component
{
    /// <summary>Covers still on this cell.</summary>
    public int layer = 2;

    /// <summary>The first cell of the object, which carries its picture.</summary>
    public BlockManager? baseBlock;

    public HiddenObjectType hiddenObjectType;

    /// <summary>This cell's place in the object, and the cell.</summary>
    public int selfIndex;

    public BlockManager? selfBlock;

    /// <summary>All cells of the object; they share the list.</summary>
    public List<BlockManager> AllBlocks = [];
}
