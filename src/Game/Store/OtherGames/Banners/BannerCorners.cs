using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Places something at a corner, at an edge or in the middle of its parent.</summary>
internal static class BannerCorners
{
    /// <summary>The anchor of that place, from 0,0 at the lower left to 1,1 at the upper right.</summary>
    internal static Vector2 AnchorOf(VerticalAlignment vertical, HorizontalAlignment horizontal) =>
        new((int)horizontal / 2f, 1 - (int)vertical / 2f);

    internal static void Pin(this SceneObject part, Vector2 anchor, Vector2 pivot)
    {
        var rect = part.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchor, anchor, pivot);
    }
}
