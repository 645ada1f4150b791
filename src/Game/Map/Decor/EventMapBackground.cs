using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ground of an event is square: as high as an upright window, or as wide as a wide one, where it can be scrolled.</summary>
public sealed class EventMapBackground : Component
{
    private const float Drawn = 1136;

    private Vector2 fitted;

    /// <summary>Levels, pin and treasure grow with it.</summary>
    protected override void OnFrame()
    {
        if (Object.Rect is not { } window || window.Size == fitted || Object.Require<ScrollView>().Content is not { } ground) return;
        fitted = window.Size;
        ground.LocalScale = new Vector3(MathF.Max(fitted.X, fitted.Y) / Drawn);
    }
}
