using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// The camera that sees the whole scene: its half height is usually 3 world units, and its width follows the window's
/// shape.
/// </summary>
public sealed class Viewport
{
    /// <summary>Window size in pixels.</summary>
    public Vector2 Pixels { get; private set; } = new(640, 1136);

    public Vector2 Center { get; set; }

    public float HalfHeight { get; set; } = 3;

    /// <summary>Height of the upper edge, in world units.</summary>
    public float Top => Center.Y + HalfHeight;

    /// <summary>
    /// The last frame that the window has drawn with nothing missing. Without a window there is nothing to wait for.
    /// </summary>
    public long LastCompleteFrame { get; set; } = long.MaxValue;

    public bool IsPortrait => Pixels.Y >= Pixels.X;

    public float Aspect => Pixels.X / Pixels.Y;

    public float PixelsPerUnit => Pixels.Y / (HalfHeight * 2);

    public event Action? Resized;

    public void Resize(int width, int height)
    {
        var size = new Vector2(Math.Max(width, 1), Math.Max(height, 1));
        if (size == Pixels)
            return;
        Pixels = size;
        Listeners.Call(Resized);
    }

    /// <summary>Pixels count from the lower left corner, y upward.</summary>
    public Vector2 ToWorld(Vector2 pixel) => Center + (pixel - Pixels / 2) / PixelsPerUnit;

    public Vector2 ToPixel(Vector2 world) => (world - Center) * PixelsPerUnit + Pixels / 2;
}
