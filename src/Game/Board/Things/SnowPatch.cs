using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>On a piece of snow.</summary>
public sealed class SnowPatch : Component
{
    public const int Column = 1;
    public const int Row = 0;
    public const int AllSides = -1;

    /// <summary>The code of the cell under the snow.</summary>
    public int FormerCode = CellCode.Plain;

    /// <summary>Hits still needed.</summary>
    public int LayersLeft = 1;

    /// <summary>The neighbours with which it grows together.</summary>
    public int Direction = AllSides;
}
