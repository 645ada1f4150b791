using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the ground of a tournament to the window. The ground is square: as high as an upright window, or as wide as a
/// wide one, in which it can be scrolled. Levels, pin and treasure lie on it, and grow with it.
/// </summary>
public sealed class EventMapBackground : Component
{
    /// <summary>Side of the ground before it is scaled.</summary>
    private const float GroundSize = 1136;

    /// <summary>Size of the window that the ground fits now.</summary>
    private Vector2 fittedSize;

    protected override void OnFrame()
    {
        if (Object.Rect is not { } window || window.Size == fittedSize)
            return;
        var view = Object.Require<ScrollView>();
        if (view.Content is not { } ground)
            return;
        fittedSize = window.Size;
        ground.LocalScale = new Vector3(MathF.Max(fittedSize.X, fittedSize.Y) / GroundSize);
        // The view would let it spring back within its edges: for half a second nothing would be seen beside it.
        view.VerticalPosition = Math.Clamp(view.VerticalPosition, 0, 1);
    }
}
