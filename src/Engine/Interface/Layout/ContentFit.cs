using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Makes its own rectangle as large as its content.</summary>
public sealed class ContentFit : LayoutPart
{
    public bool Width { get; set; }

    public bool Height { get; set; }

    protected override void Arrange()
    {
        var rect = Object.Rect!;
        var wanted = LayoutItem.PreferredSize(Object);
        var size = new Vector2(Width ? wanted.X : rect.Size.X, Height ? wanted.Y : rect.Size.Y);
        if (size == rect.Size)
            return;
        rect.SetSize(size);
        // Text that wraps needs its height for the new width.
        if (Width && Height)
            rect.SetSize(size with { Y = LayoutItem.PreferredSize(Object).Y });
    }

    protected override void AddToStateHash(ref HashCode state)
    {
        state.Add(Width);
        state.Add(Height);
        state.Add(LayoutItem.PreferredSize(Object));
    }
}
