/*
 * Adapts scale, place, size, turn and grid count of objects to an upright or a wide window. Most
 * values are written only if their switch is on and Choose gives one for the orientation. Size and
 * grid count have no switch: they follow a change after a delay, but are set at once when the
 * object is shown. UIPopup_Position runs as a routine, because it may have to wait before it
 * measures the window.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Scale and place of a window.</summary>
public sealed class UIPopup : OrientationAdapter
{
    public bool doUpdateScale;
    public Vector3 LandscapeScale = Vector3.One, PortraitScale = Vector3.One;
    public bool doUpdatePosition;
    public Vector3 LandscapePosition = Vector3.One, PortraitPosition = Vector3.One;

    public override void OnOrientationChanged(int orientation)
    {
        if (doUpdateScale && Choose(orientation, PortraitScale, LandscapeScale) is { } scale) Object.LocalScale = scale;
        if (doUpdatePosition && Choose(orientation, PortraitPosition, LandscapePosition) is { } place) Object.AnchoredPosition3 = place;
    }
}

/// <summary>Place of an element, with others for very long and for nearly square windows.</summary>
public sealed class UIPopup_Position : OrientationAdapter
{
    private const float ExtraTallRatio = 1.9f, SquareRatio = 1.65f, Delay = 0.2f;

    public bool doUpdatePosition;
    public Vector2 LandscapePosition, PortraitPostion;
    public bool doUpdatePositionExtraTall;
    /// <summary>
    /// Used in place of the common values when the longer side is more than 1.9 times the shorter
    /// one, in either orientation.
    /// </summary>
    public Vector2 LandscapePositionExtraTall, PortraitPostionExtraTall;
    public bool doUpdatePositionSquare;
    public Vector2 LandscapePositionSquare, PortraitPostionSquare;
    public bool shouldCallWithDelay;

    /// <summary>
    /// The routine keeps the orientation it was given here, even if it waits before it places the
    /// element.
    /// </summary>
    public override void OnOrientationChanged(int orientation) => StartRoutine(Apply(orientation, shouldCallWithDelay));

    protected override void OnShown() => StartRoutine(Apply(Current, false));

    private IEnumerator<Wait> Apply(int orientation, bool isDelayed)
    {
        if (isDelayed) yield return Wait.Seconds(Delay);
        var size = Stage.Current.View.Pixels;
        // Longer side by shorter one, so turning the window doesn't change it: 2400 by 1080 and
        // 1080 by 2400 both give 2.22.
        var ratio = MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        // The order matters, as a later place overwrites an earlier one. At 2.22 the extra tall
        // place wins over the common one, at 1.33 the square one does, and at 1.78 the common one
        // stays. The two special cases exclude each other.
        if (doUpdatePosition) Place(PortraitPostion, LandscapePosition);
        if (doUpdatePositionExtraTall && ratio > ExtraTallRatio) Place(PortraitPostionExtraTall, LandscapePositionExtraTall);
        if (doUpdatePositionSquare && ratio <= SquareRatio) Place(PortraitPostionSquare, LandscapePositionSquare);

        void Place(Vector2 upright, Vector2 wide)
        {
            if (Choose(orientation, upright, wide) is { } place) Object.AnchoredPosition = place;
        }
    }
}

/// <summary>Place of an object that is no interface element.</summary>
public sealed class UIPopup_Position_Transform : OrientationAdapter
{
    public bool doUpdatePosition;
    public Vector3 LandscapePosition, PortraitPostion;

    /// <summary>
    /// Writes LocalPosition and not an anchored place, so the object needs no rect.
    /// </summary>
    public override void OnOrientationChanged(int orientation)
    {
        if (doUpdatePosition && Choose(orientation, PortraitPostion, LandscapePosition) is { } place) Object.LocalPosition = place;
    }
}

/// <summary>Size of an element; follows a moment after a change.</summary>
public sealed class UIPopup_SizeDelta : OrientationAdapter
{
    public Vector2 LandscapeSize, PortraitSize;
    public float delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(ChangSize), delay);

    /// <summary>
    /// Reads Current when it runs, so after a delay the latest orientation counts. Anything but
    /// Portrait gets the wide size.
    /// </summary>
    public void ChangSize() =>
        Object.AddRect().SizeDelta = Current == OrientationDetector.Portrait ? PortraitSize : LandscapeSize;

    /// <summary>
    /// No delay here, or the element would be seen in its old size first.
    /// </summary>
    protected override void OnShown() => ChangSize();
}

/// <summary>Turn of an element, in degrees.</summary>
public sealed class UIPopup_Rotation : OrientationAdapter
{
    public bool doUpdateRotation;
    public Vector3 LandscapeRotation, PortraitRotation;

    public override void OnOrientationChanged(int orientation)
    {
        if (doUpdateRotation && Choose(orientation, PortraitRotation, LandscapeRotation) is { } angles) Object.LocalAngles = angles;
    }
}

/// <summary>Columns or rows of a grid; follows a moment after a change.</summary>
public sealed class UIPopup_Constraints : OrientationAdapter
{
    /// <summary>
    /// With 1 as default, a grid whose template sets neither value gets a single column or row.
    /// </summary>
    public int LandscapeConstraint = 1, PortraitConstraint = 1;
    public float delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(ChangSize), delay);

    /// <summary>
    /// Needs a GridLayout on the same object. IsWide is asked when the delayed call runs, not when
    /// the change was told.
    /// </summary>
    public void ChangSize() => Object.Require<GridLayout>().Count = IsWide ? LandscapeConstraint : PortraitConstraint;

    protected override void OnShown() => ChangSize();
}
