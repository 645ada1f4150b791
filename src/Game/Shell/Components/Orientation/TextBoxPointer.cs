using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the text box of a lesson when the window is turned, and the pointer with which the box shows a place on the
/// board. Boxes without a pointer have a hand that does so.
/// </summary>
public sealed class TextBoxPointer : Component
{
    /// <summary>Where the text box stands, in an upright window and in a wide one.</summary>
    public Vector2 PortraitPosition,
        LandscapePosition;

    /// <summary>Where its pointer stands, from the edge of the box on which it lies.</summary>
    public Vector2 PortraitPointerPosition,
        LandscapePointerPosition;

    private static readonly Vector2 BottomEdge = new(0.5f, 0),
        RightEdge = new(1, 0.5f);

    /// <summary>
    /// Levels whose lessons show a place below the text box; in others it is at the side of the box.
    /// </summary>
    private static readonly int[] LevelsWithPlaceBelow = [4, 9, 41, 1221, 1401];

    /// <summary>The same for a wide window.</summary>
    private static readonly int[] LevelsWithPlaceBelowInLandscape =
    [
        3, 4, 5, 9, 10, 11, 16, 18, 21, 27, 31, 36, 41, 51, 81, 121, 161, 301, 381, 441, 581, 801, 1021, 1101, 1221,
        1401, 2301,
    ];

    /// <summary>In a wide window the pointer of this level stays as the template has it.</summary>
    private const int LevelWithFixedPointer = 1;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Place;
        Place(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Place;

    private void Place(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.AnchoredPosition = isWide ? LandscapePosition : PortraitPosition;
        if (isWide)
            PointInLandscape(UserProfile.CurrentLevel);
        else if (LevelsWithPlaceBelow.Contains(UserProfile.CurrentLevel))
            Point(BottomEdge, PortraitPointerPosition, angle: 90);
        else
            Point(RightEdge, PortraitPointerPosition, angle: 0);
    }

    private void PointInLandscape(int level)
    {
        // A lesson about a power shows its button first, and the pointer stays where that needs it.
        var taughtPower = Board.Instance == null ? 0 : Board.Instance.LessonCourse.TaughtPower;
        if (LevelsWithPlaceBelowInLandscape.Contains(level))
        {
            if (taughtPower == 0)
                Point(BottomEdge, LandscapePointerPosition, angle: 90);
        }
        else if (level != LevelWithFixedPointer && taughtPower != PowerIds.FillTray)
        {
            Point(BottomEdge, LandscapePointerPosition, angle: 180);
        }
    }

    private void Point(Vector2 edge, Vector2 position, float angle)
    {
        var pointer = Object.Require("tag");
        var rect = pointer.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (edge, edge, position);
        pointer.LocalAngle = angle;
    }
}
