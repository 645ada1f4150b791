using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The ways on which collected things fly to the icon of their goal. All begin with a small swing, which must not leave
/// the window. In an upright window the goals are above the board, which is as wide as the window; in a wide one they
/// are beside it.
/// </summary>
internal static class GoalPaths
{
    /// <summary>How far things swing to the side and down, before they turn to the goal.</summary>
    private const float SwingAside = 0.5f,
        SwingDown = 0.3f;

    /// <summary>How far below the middle of an icon sweets land in an upright window.</summary>
    private const float BelowNumber = 0.3f;

    /// <summary>Sweets swing a little aside and down, and then fly to the goal.</summary>
    internal static Vector3[] OfSweet(Vector3 start, Vector3 end)
    {
        var swing = IsUpright ? DownToMiddle(start) : start - new Vector3(SwingAside, SwingDown, 0);
        return [swing, end with { Z = start.Z }];
    }

    /// <summary>
    /// Small copies of things begin like sweets, but in a wide window they rise. They land just below the icon.
    /// </summary>
    /// <param name="below">How far below its middle.</param>
    internal static Vector3[] OfSmallCopy(SceneObject icon, Vector3 start, float below)
    {
        var swing = IsUpright ? DownToMiddle(start) : UpWithinView(start);
        return [swing, Below(icon, below, start.Z)];
    }

    /// <summary>Cakes and cookies, which are large, swing far aside and down. They land just below the icon.</summary>
    /// <param name="below">How far below its middle.</param>
    internal static Vector3[] OfCake(SceneObject icon, Vector3 start, float below)
    {
        const float aside = 0.65f,
            down = 0.4f,
            endDepth = -1;
        var swingsRight = !IsUpright || icon.Position.X > start.X;
        var swing = start + new Vector3(swingsRight ? aside : -aside, -down, 0);
        return [swing, Below(icon, below, endDepth)];
    }

    /// <summary>
    /// Where sweets hit their goal. Upright, its number stands above it; in wide windows it stands below, and has to be
    /// seen as it counts.
    /// </summary>
    internal static Vector3 PlaceOnIcon(SceneObject icon) =>
        IsUpright ? icon.Position - new Vector3(0, BelowNumber, 0) : icon.Position;

    private static Vector3 Below(SceneObject icon, float distance, float depth) =>
        new(icon.Position.X, icon.Position.Y - distance, depth);

    private static Vector3 DownToMiddle(Vector3 start)
    {
        var isLeftOfMiddle = start.X < Stage.Current.View.Center.X;
        return start + new Vector3(isLeftOfMiddle ? SwingAside : -SwingAside, -SwingDown, 0);
    }

    /// <summary>Up by 1, but not out of the window. What is up there already stays at its height.</summary>
    private static Vector3 UpWithinView(Vector3 start)
    {
        const float margin = 0.4f;
        var view = Stage.Current.View;
        var highest = view.Center.Y + view.HalfHeight - margin;
        var height = Math.Min(start.Y + 1, highest);
        return start with { Y = Math.Max(height, start.Y) };
    }
}
