using System.Numerics;

namespace Pelloria.Engine;

/// <summary>What a template says about the interface rectangle of an object.</summary>
internal sealed class RectPlan
{
    internal Vector2 AnchorMin { get; set; } = new(0.5f);

    internal Vector2 AnchorMax { get; set; } = new(0.5f);

    internal Vector2 Pivot { get; set; } = new(0.5f);

    internal Vector2? Size { get; set; }

    internal Vector2 Position { get; set; }

    internal float Depth { get; set; }

    /// <summary>
    /// Room between the edges and the anchors, on the sides that stretch with the parent. There it counts instead of
    /// the <see cref="Size"/>.
    /// </summary>
    internal Margin? Margin { get; set; }

    /// <summary>Size where the template gives none: that of the picture.</summary>
    internal Vector2 NaturalSize { get; set; } = new(100);

    private bool IsStretchedAcross => AnchorMin.X != AnchorMax.X;

    private bool IsStretchedUpward => AnchorMin.Y != AnchorMax.Y;

    internal void WriteTo(RectLayout rect)
    {
        // The size of a stretched side counts from the distance of its anchors: 0 reaches from one to the other.
        var size = Size ?? new Vector2(IsStretchedAcross ? 0 : NaturalSize.X, IsStretchedUpward ? 0 : NaturalSize.Y);
        var place = Position;
        if (Margin is { } margin)
        {
            if (IsStretchedAcross)
            {
                size.X = -margin.Left - margin.Right;
                place.X += PivotWithin(margin.Left, margin.Right, Pivot.X);
            }

            if (IsStretchedUpward)
            {
                size.Y = -margin.Top - margin.Bottom;
                place.Y += PivotWithin(margin.Bottom, margin.Top, Pivot.Y);
            }
        }

        rect.Set(AnchorMin, AnchorMax, Pivot, size, place);
    }

    /// <summary>
    /// How far margins move the pivot. With 10 before and 30 behind, a pivot at the beginning (0) moves by 10, one in
    /// the middle (0.5) by -10, and one at the end (1) by -30.
    /// </summary>
    private static float PivotWithin(float before, float behind, float pivot) =>
        before - before * pivot - behind * pivot;
}

internal readonly record struct Margin(float Left, float Top, float Right, float Bottom);
