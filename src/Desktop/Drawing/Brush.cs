using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>How one visible thing is drawn: its place in the window and what dims it.</summary>
internal readonly struct Brush
{
    private readonly float alpha;
    private readonly float shade;

    internal Brush(in Matrix3x2 place, float alpha, float shade)
    {
        Place = place;
        this.alpha = alpha;
        this.shade = shade;
        Scale = MathF.Sqrt(MathF.Max(place.M11 * place.M11 + place.M12 * place.M12, place.M21 * place.M21 + place.M22 * place.M22));
    }

    /// <summary>From local units to window pixels, y downward.</summary>
    internal readonly Matrix3x2 Place;

    /// <summary>Window pixels of one local unit.</summary>
    internal readonly float Scale;

    /// <summary>The colour as the graphics card mixes it: premultiplied, or without cover when it only adds light.</summary>
    internal Xna.Color Mix(Color color, bool glow = false)
    {
        var cover = Math.Clamp(color.A * alpha, 0, 1);
        var light = cover * shade * 255;
        return new Xna.Color((byte)(Math.Clamp(color.R, 0, 1) * light + 0.5f), (byte)(Math.Clamp(color.G, 0, 1) * light + 0.5f),
            (byte)(Math.Clamp(color.B, 0, 1) * light + 0.5f), glow ? (byte)0 : (byte)(cover * 255 + 0.5f));
    }
}
