using System.Numerics;

namespace Pelloria.Engine;

/// <summary>What a rectangle wants to be for the layout around it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>Below 0: what the content needs.</summary>
    public float PreferredWidth { get; set; } = -1;

    /// <summary>The most that it asks for, so that a long text shrinks and not its neighbours; 0 is no limit.</summary>
    public float MaxWidth { get; set; }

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
        if (item.MaxWidth > 0)
            size.X = MathF.Min(size.X, item.MaxWidth);
        return size;
    }
}
