using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The ways on which collected things fly to the icon of their goal. All begin with a swing, which must not leave the
/// window. In an upright window the goals are above the board, which is as wide as the window; in a wide one they are
/// beside it.
/// </summary>
internal static class GoalPaths
{
    // ---- Whole ways: a first point, from which things turn to the goal, and the last one ----

    /// <summary>Sweets swing a little aside and down, and then fly to the goal.</summary>
    internal static Vector3[] OfSweet(Vector3 start, Vector3 end)
    {
        var swing = IsPortrait ? SwingToMiddle(start) : start - new Vector3(SwingAside, SwingDown, 0);
        return [swing, end with { Z = start.Z }];
    }

    /// <summary>Small copies of things begin like sweets, but in a wide window they rise.</summary>
    internal static Vector3[] OfSmallCopy(SceneObject icon, Vector3 start)
    {
        var swing = IsPortrait ? SwingToMiddle(start) : RiseInWindow(start);
        return [swing, icon.Position with { Z = start.Z }];
    }

    /// <summary>Cakes and cookies, which are large, swing far aside and down.</summary>
    internal static Vector3[] OfCake(SceneObject icon, Vector3 start)
    {
        const float aside = 0.65f,
            down = 0.4f,
            endDepth = -1;
        var swingsRight = !IsPortrait || icon.Position.X > start.X;
        var swing = start + new Vector3(swingsRight ? aside : -aside, -down, 0);
        return [swing, icon.Position with { Z = endDepth }];
    }

    // ---- First points ----

    private const float SwingAside = 0.5f,
        SwingDown = 0.3f;

    /// <summary>Down, and towards the middle of the window: there is no room beside the board.</summary>
    private static Vector3 SwingToMiddle(Vector3 start)
    {
        var isLeftOfMiddle = start.X < Stage.Current.View.Center.X;
        return start + new Vector3(isLeftOfMiddle ? SwingAside : -SwingAside, -SwingDown, 0);
    }

    /// <summary>Up by 1, but not out of the window. What is up there already stays at its height.</summary>
    private static Vector3 RiseInWindow(Vector3 start)
    {
        const float margin = 0.4f;
        var highest = Stage.Current.View.Top - margin;
        var height = Math.Min(start.Y + 1, highest);
        return start with { Y = Math.Max(height, start.Y) };
    }
}
