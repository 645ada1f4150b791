using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>The part of the window in which things are seen that lie below a <see cref="ClipArea"/>.</summary>
internal sealed class VisiblePart(GraphicsDevice device, QuadBatch batch)
{
    /// <summary>The innermost area that cuts off what is being drawn; none for the whole window.</summary>
    private SceneObject? clip;

    /// <summary>What it leaves of the window, in pixels.</summary>
    private Xna.Rectangle part;

    /// <summary>A new frame begins with the whole window.</summary>
    internal void Begin() => clip = null;

    /// <summary>From now on only what lies within this area, and within those around it, is seen.</summary>
    internal void ClipTo(SceneObject? area, in Matrix3x2 toWindow)
    {
        if (ReferenceEquals(area, clip))
            return;
        clip = area;
        part = device.Viewport.Bounds;
        for (var above = area; above is not null; above = above.Parent)
            if (above.Rect is { } rect && above.Get<ClipArea>() is { IsActiveAndEnabled: true })
                part = Xna.Rectangle.Intersect(part, PixelsOf(rect, above.WorldMatrix * toWindow));
        batch.Clip(part);
    }

    private static Xna.Rectangle PixelsOf(RectLayout rect, in Matrix3x2 toWindow)
    {
        var (min, max) = BoundsOf(rect, toWindow);
        var (left, top) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));
        return new Xna.Rectangle(left, top, (int)MathF.Round(max.X) - left, (int)MathF.Round(max.Y) - top);
    }

    /// <summary>
    /// How far something clipped lies outside the visible part, if that is more than half a window. Such pictures are
    /// made ready one after the other while there is nothing else to do, and nearer ones at once.
    /// </summary>
    /// <returns>In pixels; none for what is seen or nearly so.</returns>
    internal float? FarDistanceOf(in DrawItem item, in Matrix3x2 toWindow)
    {
        if (clip is null)
            return null;
        if (item.Visual is not (ImageView or TextView) || item.Visual.Object.Rect is not { } rect)
            return null;
        var (min, max) = BoundsOf(rect, item.World * toWindow);
        var sideways = MathF.Max(part.Left - max.X, min.X - part.Right);
        var upOrDown = MathF.Max(part.Top - max.Y, min.Y - part.Bottom);
        var isFar = sideways > device.Viewport.Width / 2f || upOrDown > device.Viewport.Height / 2f;
        return isFar ? MathF.Max(sideways, upOrDown) : null;
    }

    /// <summary>The part of the window that a rectangle takes, turned or not.</summary>
    private static (Vector2 Min, Vector2 Max) BoundsOf(RectLayout rect, in Matrix3x2 toWindow)
    {
        var lowerLeft = Vector2.Transform(rect.Min, toWindow);
        var upperRight = Vector2.Transform(rect.Max, toWindow);
        var lowerRight = Vector2.Transform(new Vector2(rect.Max.X, rect.Min.Y), toWindow);
        var upperLeft = Vector2.Transform(new Vector2(rect.Min.X, rect.Max.Y), toWindow);
        return (
            Vector2.Min(Vector2.Min(lowerLeft, upperRight), Vector2.Min(lowerRight, upperLeft)),
            Vector2.Max(Vector2.Max(lowerLeft, upperRight), Vector2.Max(lowerRight, upperLeft))
        );
    }
}
