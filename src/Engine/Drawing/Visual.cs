namespace Pelloria.Engine;

/// <summary>
/// Something that can be seen. Switching the component off hides the picture while the object stays active
/// and its children show.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>What the window keeps about it between two frames. Copies of the object do not take it over.</summary>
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
