using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>On a cell under whose covers a part of a hidden object lies.</summary>
public sealed class HiddenObjectCell : Component
{
    /// <summary>Covers still on this cell.</summary>
    public int CoversLeft = 2;

    /// <summary>The first cell of the object, which carries its picture.</summary>
    public Cell? FirstCell;

    /// <summary>This cell's place in the object.</summary>
    public int Index;

    /// <summary>All cells of the object; they share the list.</summary>
    public List<Cell> AllCells = [];
}
