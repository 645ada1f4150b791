using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a square picture cover its parent. In an upright window it stands on the lower edge, in a wide one its upper
/// and lower ends are cut off alike.
/// </summary>
public sealed class UIBackground : OrientationAdapter
{
    /// <summary>Seconds after which the picture is fitted, once it is shown or the layout has changed.</summary>
    private const float Delay = 0.25f;

    protected override void OnShown() => CallLater(nameof(Apply), Delay);

    public override void OnOrientationChanged(Orientation orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        if (Object.Rect is not { } rect || Object.Parent is not { Rect: { } frame })
            return;
        var anchor = IsLandscape ? new Vector2(0.5f) : new Vector2(0.5f, 0);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchor, anchor, anchor);
        var longerSide = IsLandscape ? frame.Size.X : frame.Size.Y;
        rect.SetSize(new Vector2(longerSide));
        Object.AnchoredPosition3 = Vector3.Zero;
    }
}
