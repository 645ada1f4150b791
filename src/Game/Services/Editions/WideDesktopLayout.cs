using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The whole layout of an element in the edition that runs in a fixed wide window. What is null stays as it is. No
/// template here has this component, and only that edition calls <see cref="Apply"/>.
/// </summary>
public sealed class WideDesktopLayout : Component
{
    /// <summary>These place an element anew whenever the window's shape changes. A fixed window needs none.</summary>
    private static readonly Type[] Adapters =
    [
        typeof(OrientedLevelPart),
        typeof(OrientedWindow),
        typeof(OrientedPosition),
        typeof(OrientedSize),
        typeof(OrientedObjectPosition),
    ];

    public Vector2? AnchorMin;

    public Vector2? AnchorMax;

    public Vector2? OffsetMin;

    public Vector2? OffsetMax;

    public Vector2? Pivot;

    public Vector2? Position;

    /// <summary>The place for players who have paid to see no adverts, where it is another one.</summary>
    public Vector2? PositionWithoutAds;

    public Vector2? Size;

    public Vector3? Scale;

    public void Apply()
    {
        RemoveAdapters();
        var rect = Object.GetOrAddRect();
        rect.AnchorMin = AnchorMin ?? rect.AnchorMin;
        rect.AnchorMax = AnchorMax ?? rect.AnchorMax;
        // First, as position and size say the same in another way, and win where a template has both.
        rect.OffsetMin = OffsetMin ?? rect.OffsetMin;
        rect.OffsetMax = OffsetMax ?? rect.OffsetMax;
        rect.Pivot = Pivot ?? rect.Pivot;
        rect.AnchoredPosition = FindPosition() ?? rect.AnchoredPosition;
        rect.SizeDelta = Size ?? rect.SizeDelta;
        Object.LocalScale = Scale ?? Object.LocalScale;
    }

    private Vector2? FindPosition() => AdRemoval.IsOwned ? PositionWithoutAds ?? Position : Position;

    private void RemoveAdapters()
    {
        foreach (var type in Adapters)
            if (Object.Get(type) is { } adapter)
                Destroy(adapter);
    }
}
