using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the player extra moves during a level, which <see cref="ExtraMovesBadge"/> shows over the darkened board.
/// </summary>
public partial class LevelScreen
{
    internal const float DarkeningTime = 0.2f;

    private readonly ExtraMovesBadge movesBadge;

    /// <summary>The clock of the level stands still for so long.</summary>
    internal bool IsShowingMoves => movesBadge.IsShown;

    /// <summary>Such as "+5"; in a level against the clock, the seconds that these moves are worth.</summary>
    public static string TextOfMoves(int moves)
    {
        if (!IsTimed)
            return string.Create(CultureInfo.InvariantCulture, $"+{moves}");
        var seconds = (moves * ExtraMoves.SecondsPerMove).ToString(CultureInfo.InvariantCulture);
        return LocaleManager.Instance.GetFormattedText("txt_addedSeconds", new TextPlaceholder("###", seconds));
    }

    /// <summary>Shows the moves first, and gives them to the player when they have arrived.</summary>
    public IEnumerator<Wait> CreditExtraMoves(int movesCount)
    {
        yield return StartRoutine(movesBadge.Show(movesCount));
        var board = Board.Instance;
        if (board != null && !board.IsWon && !board.IsGameOver)
            board.ExtraMoves.Credit(movesCount);
    }

    /// <summary>Darkens the board. If it is dark already, it stays so.</summary>
    /// <param name="time">Seconds until it is dark.</param>
    /// <param name="hidesAll">True to cover also what flies above the usual darkness.</param>
    internal void Darken(float opacity = 0.75f, float time = DarkeningTime, bool hidesAll = false)
    {
        if (Board.Instance != null)
            Board.Instance.SpecialLooks.EndLifting();
        if (DarkLayer == null)
            return;
        DarkLayer.Layer = hidesAll ? SceneLayers.Lifted : SceneLayers.Board;
        DarkLayer.LocalPosition = new Vector3(0, 0, -5);
        DarkLayer.FadeInAlpha(time, opacity);
    }
}
