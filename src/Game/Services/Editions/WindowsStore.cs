using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Templates are shared with an edition of the game in a fixed wide window. Here these components only carry its values.

public sealed class SetAnchorPosition_WSA : Component
{
    public bool isSetPositions, isSetSize, isSetScale, isSetDelay;
    public Vector2 Position, Size;
    public Vector3 Scale;
    public float setDelay;

    public void setPosition()
    {
        if (isSetPositions) Object.AnchoredPosition = Position;
        if (isSetSize) Object.AddRect().SizeDelta = Size;
        if (isSetScale) Object.LocalScale = Scale;
    }
}

public sealed class WSA_PositionSet : Component
{
    public bool doUpdateAnchor, doUpdatePivot, doUpdatePosition, doUpdateAfterInappPosition, doUpdateSizeDelta, doUpdateOffset, doScaleObject;
    public Vector2 Anchor_min_L, Anchor_max_L, Pivot_L, Position_L, AfterInappPosition_L, size_L, offsetMax_L, offsetMin_L;
    public Vector3 setScale = Vector3.One;
    public float setDelay;

    /// <summary>Puts the element where that edition has it, and removes what would move it again.</summary>
    public void SetValueAfterDelay()
    {
        foreach (var type in (Type[])[typeof(CustomAnchorSetter), typeof(UIPopup), typeof(UIPopup_Position), typeof(UIPopup_SizeDelta), typeof(UIPopup_Position_Transform)])
            if (Object.Get(type) is { } adapter) Destroy(adapter);
        var rect = Object.AddRect();
        if (doUpdateAnchor) (rect.AnchorMin, rect.AnchorMax) = (Anchor_min_L, Anchor_max_L);
        if (doUpdateOffset) (rect.OffsetMin, rect.OffsetMax) = (offsetMin_L, offsetMax_L);
        if (doUpdatePivot) rect.Pivot = Pivot_L;
        var isWithoutAds = doUpdateAfterInappPosition && AdRemoval.IsOwned;
        if (doUpdatePosition) rect.AnchoredPosition = isWithoutAds ? AfterInappPosition_L : Position_L;
        if (doUpdateSizeDelta) rect.SizeDelta = size_L;
        if (doScaleObject) Object.LocalScale = setScale;
    }

    public void InAppPurchaseStatus(string productId, bool success)
    {
    }
}

public sealed class WSA_PositionSet_New : Component
{
}

public sealed class ChangeAnchorForWindows : Component
{
    public bool isSetDelay;

    public IEnumerator<Wait> CompleteScreenSpawn()
    {
        yield return Wait.Frame;
    }
}

public sealed class ChangeTextForWindows : Component
{
    [Names(NameOf.Nothing)]
    public string tagForWSA = "";
}

public sealed class ChangeSpriteForWindows : Component
{
    [Names(NameOf.Picture)]
    public string imgWSA = "";
}

public sealed class ChangeLoadingScreenAnchar : Component
{
}

public sealed class DisableObjectForWSA : Component
{
}

/// <summary>A mark on templates of the wide desktop layout.</summary>
public sealed class BackgroundMusic_WSA : Component
{
}

/// <summary>The buttons and the bar over a clip of that edition.</summary>
public sealed class SetDefaultPropertiesForVideo : Component
{
    public SceneObject? sp_CancelButton, sp_PlayButton, sp_BarFill, ui_CancelButton, ui_PlayButton, ui_BarFill;
}

/// <summary>The tabs of a page that only a store edition has: there they are all equally wide.</summary>
public sealed class DisconveryTab_WindowStore : Component
{
    private const float TabWidth = 370;

    /// <summary>Holds the tabs.</summary>
    public SceneObject? imgheaerbg;

    public void changeLayoutGroupForWSA()
    {
        foreach (var tab in new[] { "NewMatch-Content", "ALLPuzzle-Content", "DailyPuzzle-Content" })
            if (imgheaerbg!.Find(tab) is var part && part != null) part.GetOrAdd<LayoutItem>().PreferredWidth = TabWidth;
    }
}
