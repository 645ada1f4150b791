using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the text box of a lesson when the window is turned, and the pointer on its edge, which shows a place on the
/// board. The pointer is the part "tag" of the box, which must have one.
/// </summary>
public sealed class TextBoxPointer : OrientationAdapter
{
    /// <summary>Where the text box stands, in an upright window and in a wide one.</summary>
    public Vector2 PortraitPosition,
        LandscapePosition;

    /// <summary>Where its pointer stands, from the edge of the box on which it lies.</summary>
    public Vector2 PortraitPointerPosition,
        LandscapePointerPosition;

    /// <summary>
    /// Numbers of the levels whose lessons show a place below the text box. In others it is at the side of the box.
    /// </summary>
    public IReadOnlyList<int> PortraitLevelsWithPlaceBelow = [],
        LandscapeLevelsWithPlaceBelow = [];

    /// <summary>Levels in which a wide window leaves the pointer as it is.</summary>
    public IReadOnlyList<int> LandscapeLevelsWithFixedPointer = [];

    /// <param name="Edge">The middle of the edge on which the pointer lies, in shares of the box.</param>
    /// <param name="Angle">How far the pointer is turned.</param>
    private sealed record Pose(Vector2 Edge, float Angle);

    private static readonly Vector2 BottomEdge = new(0.5f, 0),
        RightEdge = new(1, 0.5f);

    private static readonly Pose ToPlaceBelow = new(BottomEdge, Angle: 90);

    /// <summary>To a place beside the box. In a wide window the pointer hangs below the box all the same.</summary>
    private static readonly Pose SidewaysFromRightEdge = new(RightEdge, Angle: 0),
        SidewaysFromBottomEdge = new(BottomEdge, Angle: 180);

    public override void OnOrientationChanged(Orientation orientation)
    {
        var level = UserProfile.CurrentLevel;
        if (orientation == Orientation.Landscape)
        {
            Object.AnchoredPosition = LandscapePosition;
            if (ChooseLandscapePose(level) is { } pose)
                Point(pose, LandscapePointerPosition);
        }
        else
        {
            Object.AnchoredPosition = PortraitPosition;
            var isPlaceBelow = PortraitLevelsWithPlaceBelow.Contains(level);
            Point(isPlaceBelow ? ToPlaceBelow : SidewaysFromRightEdge, PortraitPointerPosition);
        }
    }

    /// <summary>Null if the pointer stays as it is: a lesson about a power needs it at the power's button.</summary>
    private Pose? ChooseLandscapePose(int level)
    {
        var taughtPower = Board.Instance == null ? 0 : Board.Instance.LessonCourse.TaughtPower;
        if (LandscapeLevelsWithPlaceBelow.Contains(level))
            return taughtPower == 0 ? ToPlaceBelow : null;
        var isFixed = LandscapeLevelsWithFixedPointer.Contains(level) || taughtPower == PowerIds.FillTray;
        return isFixed ? null : SidewaysFromBottomEdge;
    }

    private void Point(Pose pose, Vector2 position)
    {
        var pointer = Object.Require("tag");
        var rect = pointer.GetOrAddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (pose.Edge, pose.Edge, position);
        pointer.LocalAngle = pose.Angle;
    }
}
