namespace Pelloria.Game;

/// <summary>
/// Gives the player more moves in the middle of a level: from <see cref="ExtraMoves"/>, boosts, clips and other
/// rewards.
/// </summary>
public sealed class MoveCredit : BoardPart
{
    /// <summary>
    /// In a level against the clock a move is worth so many seconds. For the boost of moves, txt_boost8Seconds
    /// says "nine", and the picture "power-8-seconds" says "+9".
    /// </summary>
    internal const int SecondsPerMove = 3;

    /// <summary>
    /// With more moves than these, the <see cref="Glow"/> is taken away. No template has it: for the warning that
    /// players get, see <see cref="LevelScreen.MovesForWarning"/>.
    /// </summary>
    private const int FewMoves = 5;

    /// <summary>The glow, below the object of the level.</summary>
    private const string Glow = "GamePlayUI/StarBar/turn activate effect Loop";

    /// <summary>In a level against the clock the player gets seconds instead.</summary>
    public void GiveMoves(int moves)
    {
        if (Board.LevelClock.IsTimed)
        {
            Board.LevelClock.AddTime(moves * SecondsPerMove);
            return;
        }

        var screen = LevelScreen.Instance;
        if (screen == null)
            return;
        screen.Moves.Add(moves);
        RaiseShownMoves(screen, moves);
        if (screen.MovesLeft > FewMoves)
            Object.ShowPart(Glow, isShown: false);
    }

    /// <summary>
    /// Adds to the number that is shown. A move that is under way is off that number already, but still among those
    /// that are left. At 0, the bar of powers and the pause button have gone, and come back now.
    /// </summary>
    private static void RaiseShownMoves(LevelScreen screen, int moves)
    {
        var shown = screen.MovesLabel.Shown;
        screen.MovesLabel.Show(shown + moves);
        if (shown == 0)
            screen.RestorePanels();
    }
}
