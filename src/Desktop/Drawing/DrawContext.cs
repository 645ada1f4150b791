using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>How one visible thing is drawn: its place in the window and what dims it.</summary>
internal readonly struct DrawContext
{
    private readonly float alpha;
    private readonly float brightness;

    internal DrawContext(in Matrix3x2 transform, float alpha, float brightness)
    {
        Transform = transform;
        this.alpha = alpha;
        this.brightness = brightness;
        Scale = MathF.Sqrt(
            MathF.Max(
                transform.M11 * transform.M11 + transform.M12 * transform.M12,
                transform.M21 * transform.M21 + transform.M22 * transform.M22
            )
        );
    }

    /// <summary>From local units to window pixels, y downward.</summary>
    internal readonly Matrix3x2 Transform;

    /// <summary>Window pixels of one local unit; if it is stretched, in the direction that has more of them.</summary>
    internal readonly float Scale;

    /// <summary>
    /// The colour as the graphics card blends it: premultiplied, and with an alpha of 0 when it only adds light.
    /// </summary>
    internal Xna.Color Premultiply(Color color, bool glow = false)
    {
        var opacity = Math.Clamp(color.A * alpha, 0, 1);
        var light = opacity * brightness * 255;
        return new Xna.Color(
            (byte)(Math.Clamp(color.R, 0, 1) * light + 0.5f),
            (byte)(Math.Clamp(color.G, 0, 1) * light + 0.5f),
            (byte)(Math.Clamp(color.B, 0, 1) * light + 0.5f),
            glow ? (byte)0 : (byte)(opacity * 255 + 0.5f)
        );
    }
}
