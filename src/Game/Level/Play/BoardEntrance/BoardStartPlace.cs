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
    private static readonly Vector3 LandscapeHolderPlace = new(1.7f, 1.2f, 0);

    /// <param name="holder">Holds the board. It is scaled in place of the board, and moved beside the panels in a wide
    /// window.</param>
    internal static void Set(Board board, SceneObject boardRoot, SceneObject holder)
    {
        boardRoot.LocalPosition = BesideScreen;
        if (!OrientationDetector.IsLandscape)
        {
            SetScale(holder, BoardScale.InPortrait(board));
            return;
        }

        holder.LocalPosition = LandscapeHolderPlace;
        // CandyBagExits may have made the holder smaller already. A board that fits at full size keeps that scale.
        var scale = BoardScale.InLandscape(board);
        if (scale < 1)
            SetScale(holder, scale);
    }

    private static void SetScale(SceneObject holder, float scale) => holder.LocalScale = new Vector3(scale, scale, 1);
}
