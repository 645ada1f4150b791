using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The place, size and scale of an element in the edition that runs in a fixed wide window. What is null stays as it
/// is. All editions share these templates, but only that one calls <see cref="Apply"/>.
/// </summary>
public sealed class WideDesktopRect : Component
{
    public Vector2? Position;

    public Vector2? Size;

    public Vector3? Scale;

    public void Apply()
    {
        if (Position is { } position)
            Object.AnchoredPosition = position;
        if (Size is { } size)
            Object.AddRect().SizeDelta = size;
        if (Scale is { } scale)
            Object.LocalScale = scale;
    }
}
