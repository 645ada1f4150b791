namespace Pelloria.Game;

/// <summary>
/// Keeps the newest win for the windows that show its result. The board, which knew it, is removed before they open.
/// </summary>
public static class LatestWin
{
    /// <summary>
    /// Null before the player's first win since the game was started. Whoever opens such a window alone, to look at it,
    /// has none.
    /// </summary>
    [field: PerPlayer]
    public static WonLevel? Win { get; private set; }

    public static void Record(WonLevel win) => Win = win;
}
