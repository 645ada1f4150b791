using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on the tile of each cell under whose paper a part of a hidden object lies. <see cref="HiddenObjectPlaces"/>
/// adds it, and <see cref="HiddenObjects"/> counts its layers down.
/// </summary>
public sealed class HiddenObjectCell : Component
{
    /// <summary>
    /// Layers of paper that this cell still has. Below 1 it lies open. help_hidden_object says "twice", and the picture
    /// has two layers.
    /// </summary>
    public int CoversLeft = 2;

    /// <summary>All cells of the object; they share the list.</summary>
    public List<Cell> AllCells = [];

    /// <summary>The tile of this cell carries the picture of the object.</summary>
    public Cell FirstCell => AllCells[0];

    /// <summary>This cell's place in the picture, from 0 on. It names the piece of paper that lies here.</summary>
    public int Index;
}
