using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the text box of a lesson, and the pointer with which it shows a place on the board. Only the lessons of other
/// editions call this. In this one <see cref="LessonRunner"/> places the text box, and a hand shows the place.
/// </summary>
public sealed partial class LessonDarkness
{
    /// <summary>Where the text box stands, in an upright window and in a wide one.</summary>
    public Vector2 PortraitPosition,
        LandscapePosition;

    /// <summary>Where its pointer ("tag") stands.</summary>
    public Vector2 PortraitTagPosition,
        LandscapeTagPosition;

    /// <summary>The edge of the text box from which the pointer's place is measured.</summary>
    private static readonly Vector2 BottomEdge = new(0.5f, 0),
        RightEdge = new(1, 0.5f);

    /// <summary>Levels in which the pointer stands upright in an upright window.</summary>
    private static readonly int[] UprightPointerLevels = [4, 9, 41, 1221, 1401];

    /// <summary>Levels in which the pointer stands upright in a wide window.</summary>
    private static readonly int[] WideUprightPointerLevels =
    [
        3, 4, 5, 9, 10, 11, 16, 18, 21, 27, 31, 36, 41, 51, 81, 121, 161, 301, 381, 441, 581, 801, 1021, 1101, 1221,
        1401, 2301,
    ];

    /// <summary>The one level in which the pointer stays as it is in a wide window.</summary>
    private const int FixedPointerLevel = 1;

    public void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.LocalAngle = isWide ? 90 : 0;
        var box = Object.Parent == null ? null : Object.Parent.Find("HelpBox1(Clone)");
        if (box == null)
            return;
        box.AnchoredPosition = isWide ? LandscapePosition : PortraitPosition;
        var pointer = box.Find("tag");
        if (pointer == null || Board.Instance == null)
            return;
        if (isWide)
            PlaceInWideWindow(pointer, Board.Instance.LessonCourse.TaughtPower);
        else
            PlaceInUprightWindow(pointer);
    }

    private void PlaceInUprightWindow(SceneObject pointer)
    {
        if (UprightPointerLevels.Contains(UserProfile.CurrentLevel))
            Place(pointer, BottomEdge, PortraitTagPosition, angle: 90);
        else
            Place(pointer, RightEdge, PortraitTagPosition, angle: 0);
    }

    /// <param name="taughtPower">The power that the lesson teaches now; 0 for none.</param>
    private void PlaceInWideWindow(SceneObject pointer, int taughtPower)
    {
        var level = UserProfile.CurrentLevel;
        if (WideUprightPointerLevels.Contains(level))
        {
            if (taughtPower == 0)
                Place(pointer, BottomEdge, LandscapeTagPosition, angle: 90);
            return;
        }

        if (level != FixedPointerLevel && taughtPower != PowerIds.FillTray)
            Place(pointer, BottomEdge, LandscapeTagPosition, angle: 180);
    }

    private static void Place(SceneObject pointer, Vector2 edge, Vector2 place, float angle)
    {
        var rect = pointer.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (edge, edge, place);
        pointer.LocalAngle = angle;
    }
}
