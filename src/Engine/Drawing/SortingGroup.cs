namespace Pelloria.Engine;

/// <summary>A nested canvas: all below it is drawn at its own sorting order.</summary>
public sealed class SortingGroup : Component
{
    public int SortingOrder { get; set; }

    /// <summary>
    /// Windows have planes of their own: all in a higher plane covers all in a lower one, whatever the layers.
    /// </summary>
    public byte Plane { get; set; }
}
