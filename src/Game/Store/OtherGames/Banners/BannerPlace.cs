using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where a banner stands in the window, or a button on a banner: at a corner, at an edge or in the middle.
/// </summary>
/// <param name="Vertical">At the upper or lower edge, or half-way.</param>
/// <param name="Horizontal">At the left or right edge, or half-way.</param>
/// <param name="Distance">The gap to that corner or edge.</param>
public readonly record struct BannerPlace(VerticalAlignment Vertical, HorizontalAlignment Horizontal, Vector2 Distance)
{
    /// <summary>From 0,0 at the lower left to 1,1 at the upper right.</summary>
    internal Vector2 Anchor => new(AnchorX, AnchorY);

    private float AnchorX =>
        Horizontal switch
        {
            HorizontalAlignment.Left => 0,
            HorizontalAlignment.Center => 0.5f,
            _ => 1,
        };

    private float AnchorY =>
        Vertical switch
        {
            VerticalAlignment.Bottom => 0,
            VerticalAlignment.Center => 0.5f,
            _ => 1,
        };

    /// <summary>
    /// <see cref="Distance"/> as a position: from the right it counts to the left, and from above it counts down. From
    /// all other places it counts to the right and up.
    /// </summary>
    internal Vector2 InwardOffset =>
        new(
            Horizontal == HorizontalAlignment.Right ? -Distance.X : Distance.X,
            Vertical == VerticalAlignment.Top ? -Distance.Y : Distance.Y
        );

    /// <summary>Lets positions of an object count from this corner or edge of its parent.</summary>
    /// <param name="part">The object.</param>
    /// <param name="pivot">The point of the object that is put there.</param>
    internal void Pin(SceneObject part, Vector2 pivot)
    {
        var rect = part.Rect!;
        rect.AnchorMin = Anchor;
        rect.AnchorMax = Anchor;
        rect.Pivot = pivot;
    }
}
