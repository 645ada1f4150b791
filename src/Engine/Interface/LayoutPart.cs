using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Something that places or sizes rectangles by itself. It acts in the layout turn of a step in which it was shown or
/// in which anything it depends on changed. Places that code gives in between stay; while switched off it changes
/// nothing.
/// </summary>
public abstract class LayoutPart : Component
{
    /// <summary>The <see cref="StateNow"/> when it acted last.</summary>
    private int lastState;

    /// <summary>It has been shown since it acted last.</summary>
    private bool isNewlyShown = true;

    /// <summary>Acts now instead of in the layout turn.</summary>
    public void Rebuild()
    {
        if (Object.Rect is null)
            return;
        Arrange();
        isNewlyShown = false;
        lastState = StateNow();
    }

    /// <returns>Whether anything had to be done.</returns>
    internal bool Refresh()
    {
        if (!isNewlyShown && lastState == StateNow())
            return false;
        Rebuild();
        return true;
    }

    protected override void OnEnable()
    {
        isNewlyShown = true;
        Stage.Current.Service<LayoutService>().Add(this);
    }

    protected override void OnDisable() => Stage.Current.Service<LayoutService>().Remove(this);

    protected abstract void Arrange();

    /// <summary>Adds everything that the result depends on.</summary>
    protected abstract void Describe(ref HashCode state);

    /// <summary>All that the result depends on, as one number: it changes when any of it does.</summary>
    private int StateNow()
    {
        if (Object.Rect is not { } rect)
            return 0;
        var state = new HashCode();
        state.Add(rect.Size);
        Describe(ref state);
        return state.ToHashCode();
    }
}

/// <summary>What a rectangle wants to be for the layout around it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>Below 0: what the content needs.</summary>
    public float PreferredWidth { get; set; } = -1;

    /// <summary>
    /// A longer text shrinks, and all that stands beside it keeps its size; 0: it may be as wide as it needs.
    /// </summary>
    public float LargestWidth { get; set; }

    /// <summary>The layout leaves it where it is.</summary>
    public bool Ignore { get; set; }

    /// <summary>
    /// The size that an object asks for: its own wish, else that of its layout, text or picture, else the size it has.
    /// </summary>
    public static Vector2 PreferredSize(SceneObject of)
    {
        var size = of.Rect is { } rect ? rect.Size : Vector2.Zero;
        if (of.Get<LayoutGroup>() is { IsActiveAndEnabled: true } group)
            size = group.PreferredSize;
        else if (of.Get<TextView>() is { } text)
            size = text.PreferredSize;
        else if (of.Get<ImageView>() is { NativeSize: { } native })
            size = native;
        if (of.Get<LayoutItem>() is not { } item)
            return size;
        if (item.PreferredWidth >= 0)
            size.X = item.PreferredWidth;
        return item.LargestWidth > 0 ? size with { X = MathF.Min(size.X, item.LargestWidth) } : size;
    }
}

/// <summary>Draws its object smaller where there is less room than it needs.</summary>
public sealed class ShrinkToWidth : LayoutPart
{
    public float Width { get; set; }

    protected override void Arrange() => Object.LocalScale = new Vector3(Math.Min(1, Object.Rect!.Size.X / Width));

    protected override void Describe(ref HashCode state) => state.Add(Width);
}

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

    protected override void Describe(ref HashCode state)
    {
        state.Add(Width);
        state.Add(Height);
        state.Add(LayoutItem.PreferredSize(Object));
    }
}
