using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// One edition of the game runs in a fixed wide window. It shares its templates with all others, and these components in
// them say where elements lie there. Nothing in this edition applies them.

/// <summary>The place, size and scale that an element has in the wide window.</summary>
public sealed class WideDesktopRect : Component
{
    public bool SetsPosition,
        SetsSize,
        SetsScale,
        HasDelay;
    public Vector2 Position,
        Size;
    public Vector3 Scale;

    /// <summary>Seconds until it is placed.</summary>
    public float Delay;

    public void Apply()
    {
        if (SetsPosition)
            Object.AnchoredPosition = Position;
        if (SetsSize)
            Object.AddRect().SizeDelta = Size;
        if (SetsScale)
            Object.LocalScale = Scale;
    }
}

/// <summary>All of an element's layout in the wide window, also for players who have paid to see no adverts.</summary>
public sealed class WideDesktopPlace : Component
{
    public bool SetsAnchor,
        SetsPivot,
        SetsPosition,
        HasPositionWithoutAds,
        SetsSize,
        SetsOffset,
        SetsScale;
    public Vector2 AnchorMin,
        AnchorMax,
        Pivot,
        Position,
        PositionWithoutAds,
        Size,
        OffsetMax,
        OffsetMin;
    public Vector3 Scale = Vector3.One;
    public float Delay;

    /// <summary>These place an element anew whenever the window's shape changes.</summary>
    private static readonly Type[] Adapters =
    [
        typeof(OrientedLevelPart),
        typeof(OrientedWindow),
        typeof(OrientedPosition),
        typeof(OrientedSize),
        typeof(OrientedObjectPosition),
    ];

    public void Apply()
    {
        RemoveAdapters();
        var rect = Object.AddRect();
        if (SetsAnchor)
            (rect.AnchorMin, rect.AnchorMax) = (AnchorMin, AnchorMax);
        if (SetsOffset)
            (rect.OffsetMin, rect.OffsetMax) = (OffsetMin, OffsetMax);
        if (SetsPivot)
            rect.Pivot = Pivot;
        if (SetsPosition)
            rect.AnchoredPosition = HasPositionWithoutAds && AdRemoval.IsOwned ? PositionWithoutAds : Position;
        if (SetsSize)
            rect.SizeDelta = Size;
        if (SetsScale)
            Object.LocalScale = Scale;
    }

    private void RemoveAdapters()
    {
        foreach (var type in Adapters)
            if (Object.Get(type) is { } adapter)
                Destroy(adapter);
    }

    /// <summary>Called by its name after a purchase; that edition then places the element anew.</summary>
    public void InAppPurchaseStatus() { }
}
