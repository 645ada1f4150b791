namespace Pelloria.Engine;

/// <summary>
/// Something that can be seen. Switching the component off hides the picture while the object stays active
/// and its children show.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>What the window keeps about it between two frames; a copy has its own.</summary>
    internal object? RenderCache;

    public Color Color { get; set; } = Color.White;

    /// <summary>Higher is drawn later; within one order depth decides, then the place in the tree.</summary>
    public int SortingOrder { get; set; }

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }
}

/// <summary>A nested canvas: all below it is drawn at its own sorting order.</summary>
public sealed class SortingGroup : Component
{
    public int SortingOrder { get; set; }

    /// <summary>
    /// Windows have planes of their own: all in a higher plane covers all in a lower one, whatever the layers.
    /// </summary>
    public byte Plane { get; set; }
}

/// <summary>Common opacity of all below, and whether presses reach it.</summary>
public sealed class GroupAlpha : Component
{
    public float Alpha { get; set; } = 1;

    public bool TakesTouches { get; set; } = true;
}

/// <summary>Cuts off what lies outside the object's rectangle.</summary>
public sealed class ClipArea : Component { }
