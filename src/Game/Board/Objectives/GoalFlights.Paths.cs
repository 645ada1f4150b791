using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The ways to a goal. All begin with a small swing, which must not leave the window. In an upright window the goals
/// are above the board, which is as wide as the window; in a wide one they are beside it.
/// </summary>
public sealed partial class GoalFlights
{
    /// <summary>First a little down, then to the goal.</summary>
    internal static Vector3[] PathTo(Vector3 start, Vector3 end) =>
        [IsUpright ? DownToMiddle(start) : start - new Vector3(0.5f, 0.3f, 0), end with { Z = start.Z }];

    /// <summary>First a little down, or up in a wide window, then to just below the icon.</summary>
    internal static Vector3[] PathToGoal(SceneObject flying, SceneObject icon, float below)
    {
        var start = flying.Position;
        return
        [
            IsUpright ? DownToMiddle(start) : UpWithinView(start),
            new Vector3(icon.Position.X, icon.Position.Y - below, start.Z),
        ];
    }

    /// <summary>First it swings aside.</summary>
    internal static Vector3[] BentPath(SceneObject flying, SceneObject icon, float below)
    {
        var start = flying.Position;
        var aside = !IsUpright || icon.Position.X > start.X ? 0.65f : -0.65f;
        return [start + new Vector3(aside, -0.4f, 0), new Vector3(icon.Position.X, icon.Position.Y - below, -1)];
    }

    /// <summary>
    /// Where sweets hit their goal. Upright, its number stands above it; in wide windows it stands below, and has to be
    /// seen as it counts.
    /// </summary>
    internal static Vector3 PlaceOnIcon(SceneObject icon) =>
        IsUpright ? icon.Position - new Vector3(0, 0.3f, 0) : icon.Position;

    private static Vector3 DownToMiddle(Vector3 start) =>
        start + new Vector3(start.X < Stage.Current.View.Center.X ? 0.5f : -0.5f, -0.3f, 0);

    private static Vector3 UpWithinView(Vector3 start)
    {
        const float margin = 0.4f;
        var view = Stage.Current.View;
        return start with { Y = Math.Max(Math.Min(start.Y + 1, view.Center.Y + view.HalfHeight - margin), start.Y) };
    }
}
