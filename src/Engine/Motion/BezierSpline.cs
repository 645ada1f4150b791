using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A way drawn into a template: a chain of cubic curves that share their end points.</summary>
public sealed class BezierSpline : Component
{
    /// <summary>Local points: an end, two handles, the next end, and so on.</summary>
    public List<Vector3> Points { get; set; } = [];

    /// <summary>World place at a share of the whole chain, 0 to 1; each curve has an equal part of it.</summary>
    public Vector3 GetPoint(float share)
    {
        var curves = (Points.Count - 1) / 3;
        if (curves < 1)
            return Object.ToWorld(Points.Count > 0 ? Points[0] : Vector3.Zero);
        var place = Math.Clamp(share, 0, 1) * curves;
        var curve = Math.Min((int)place, curves - 1);
        var t = place - curve;
        // The formula of cubic Bézier curves.
        var rest = 1 - t;
        var first = curve * 3;
        return Object.ToWorld(
            rest * rest * rest * Points[first]
                + 3 * rest * rest * t * Points[first + 1]
                + 3 * rest * t * t * Points[first + 2]
                + t * t * t * Points[first + 3]
        );
    }
}
