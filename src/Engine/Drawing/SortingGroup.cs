namespace Pelloria.Engine;

/// <summary>Draws its object, and all below that, at a sorting order of their own.</summary>
public sealed class SortingGroup : Component
{
    public int SortingOrder { get; set; }

    /// <summary>
    /// Windows have planes of their own: all in a higher plane covers all in a lower one, whatever the layers.
    /// </summary>
    public byte Plane { get; set; }
}
