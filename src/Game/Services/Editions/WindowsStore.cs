using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Templates are shared with an edition of the game in a fixed wide window. Here these components only carry its values.

public sealed class WideDesktopRect : Component
{
    public bool SetsPosition, SetsSize, SetsScale, HasDelay;
    public Vector2 Position, Size;
    public Vector3 Scale;
    public float Delay;

    public void Apply()
    {
        if (SetsPosition) Object.AnchoredPosition = Position;
        if (SetsSize) Object.AddRect().SizeDelta = Size;
        if (SetsScale) Object.LocalScale = Scale;
    }
}

public sealed class WideDesktopPlace : Component
{
    public bool SetsAnchor, SetsPivot, SetsPosition, HasPositionWithoutAds, SetsSize, SetsOffset, SetsScale;
    public Vector2 AnchorMin, AnchorMax, Pivot, Position, PositionWithoutAds, Size, OffsetMax, OffsetMin;
    public Vector3 Scale = Vector3.One;
    public float Delay;

    /// <summary>Puts the element where that edition has it, and removes what would move it again.</summary>
    public void Apply()
    {
        foreach (var type in (Type[])[typeof(OrientedLevelPart), typeof(OrientedWindow), typeof(OrientedPosition), typeof(OrientedSize), typeof(OrientedObjectPosition)])
            if (Object.Get(type) is { } adapter) Destroy(adapter);
        var rect = Object.AddRect();
        if (SetsAnchor) (rect.AnchorMin, rect.AnchorMax) = (AnchorMin, AnchorMax);
        if (SetsOffset) (rect.OffsetMin, rect.OffsetMax) = (OffsetMin, OffsetMax);
        if (SetsPivot) rect.Pivot = Pivot;
        var isWithoutAds = HasPositionWithoutAds && AdRemoval.IsOwned;
        if (SetsPosition) rect.AnchoredPosition = isWithoutAds ? PositionWithoutAds : Position;
        if (SetsSize) rect.SizeDelta = Size;
        if (SetsScale) Object.LocalScale = Scale;
    }

    public void InAppPurchaseStatus()
    {
    }
}

public sealed class WideDesktopPlaceMarker : Component
{
}

public sealed class WideDesktopAnchor : Component
{
    public bool HasDelay;

    public IEnumerator<Wait> CompleteScreenSpawn()
    {
        yield return Wait.Frame;
    }
}

public sealed class WideDesktopText : Component
{
    [Names(NameOf.Nothing)]
    public string TextTag = "";
}

public sealed class WideDesktopSprite : Component
{
    [Names(NameOf.Picture)]
    public string Sprite = "";
}

public sealed class WideDesktopLoadingAnchor : Component
{
}

public sealed class HiddenOnWideDesktop : Component
{
}

/// <summary>A mark on templates of the wide desktop layout.</summary>
public sealed class WideDesktopMusic : Component
{
}

/// <summary>The buttons and the bar over a clip of that edition.</summary>
public sealed class WideDesktopVideoControls : Component
{
    public SceneObject? SpriteCancelButton, SpritePlayButton, SpriteBarFill, CancelButton, PlayButton, BarFill;
}

/// <summary>The tabs of a page that only a store edition has: there they are all equally wide.</summary>
public sealed class StoreDiscoveryTabs : Component
{
    private const float TabWidth = 370;

    /// <summary>Holds the tabs.</summary>
    public SceneObject? TabBar;

    public void SetTabWidths()
    {
        foreach (var tab in new[] { "NewMatch-Content", "ALLPuzzle-Content", "DailyPuzzle-Content" })
            if (TabBar!.Find(tab) is var part && part != null) part.GetOrAdd<LayoutItem>().PreferredWidth = TabWidth;
    }
}
