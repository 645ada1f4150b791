using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives a new board its size, and the place from where it slides in when the level starts. Later
/// <see cref="BoardLayout"/> places it.
/// </summary>
internal static class BoardStartPlace
{
    private static readonly Vector3 BesideScreen = new(15, -1.2f, 0);

    /// <summary>In a wide window, what holds the board stands beside the panels.</summary>
    private static readonly Vector3 WideHolderPlace = new(1.7f, 1.2f, 0);

    /// <param name="holder">Holds the board. It is scaled in place of the board, and moved beside the panels in a wide
    /// window.</param>
    internal static void Set(Board board, SceneObject boardRoot, SceneObject holder)
    {
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (ScaleFor(board, orientation) is { } scale)
            holder.LocalScale = new Vector3(scale, scale, 1);

        boardRoot.LocalPosition = BesideScreen;
        if (orientation == OrientationDetector.LandscapeLeft)
            holder.LocalPosition = WideHolderPlace;
    }

    /// <returns>
    /// Null if the scale stays as it is. <see cref="CandyBagExits"/> may have made the board smaller already.
    /// </returns>
    private static float? ScaleFor(Board board, int orientation)
    {
        if (orientation == OrientationDetector.Portrait)
            return BoardScale.InUprightWindow(board);
        if (orientation != OrientationDetector.LandscapeLeft)
            return null;
        var scale = BoardScale.InWideWindow(board);
        return scale < 1 ? scale : null;
    }
}
