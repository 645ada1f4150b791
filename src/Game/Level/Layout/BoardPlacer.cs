using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sizes and places the board in an upright or a wide window. In a wide one, goals, board, powers and the girl stand
/// side by side.
/// </summary>
internal static class BoardPlacer
{
    /// <summary>
    /// The part of the level's screen that holds the board. It is scaled and moved in place of the board.
    /// </summary>
    private const string Holder = "SafeArea/GamePlayContent/GamePlay";

    /// <summary>Where the board stands on its holder, once it has slid in.</summary>
    internal static readonly Vector3 BoardPlace = new(0, -1.3f, 0);

    /// <summary>
    /// How far above the middle of an upright window the holder stands: as a rule, and with a banner at the lower edge.
    /// </summary>
    private const float PortraitHeight = 0.6f,
        HeightOverBanner = 1;

    /// <param name="hasBanner">An advertising banner lies at the lower edge, and the board stands higher.</param>
    internal static void LayOutPortrait(SceneObject screen, bool hasBanner)
    {
        var holder = screen.Find(Holder);
        if (holder == null)
            return;
        var board = LevelScreen.BuiltBoard;
        if (board != null)
        {
            var scale = BoardScale.InPortrait(board);
            holder.LocalScale = new Vector3(scale, scale, 1);
            BoardCompanions.Place(isLandscape: false, board);
        }

        holder.LocalPosition = new Vector3(0, hasBanner ? HeightOverBanner : PortraitHeight, 0);
        BoardCompanions.SetGirlVisible(true);
        PlaceBoardOn(holder);
    }

    internal static void LayOutLandscape(SceneObject screen)
    {
        var holder = screen.Find(Holder);
        var board = LevelScreen.BuiltBoard;
        if (holder == null || board == null)
            return;
        LandscapeBoardFit.Fit(screen, holder, board);
        PlaceBoardOn(holder);
        BoardCompanions.Place(isLandscape: true, board);
    }

    private static void PlaceBoardOn(SceneObject holder)
    {
        var board = holder.Find("Board");
        // Until the board has slid in, it waits beside the screen.
        if (board != null && LevelScreen.Instance!.HasBoardEntered)
            board.LocalPosition = BoardPlace;
    }
}
