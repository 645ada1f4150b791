using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player go on when somebody has shut the input or kept the board busy, and forgotten to end that. The log
/// reports it as a fault, and names who it was.
/// </summary>
public static class StuckInputGuard
{
    /// <summary>Seconds; half as long again as the longest show that takes no taps.</summary>
    private const float Timeout = 30;

    /// <summary>The line in the log begins so. Every test looks for it.</summary>
    public const string StayedShut = "The input stayed shut";

    /// <summary>Called once a frame.</summary>
    internal static void EnableIfStuck(DisableInputCall lastShutting)
    {
        var boardHolds = Board.Instance == null ? null : Board.Instance.Busy;
        var mayPlay = InputController.IsGateOpen && boardHolds is not { Any: true };
        if (mayPlay)
            return;

        var waitsSince = MathF.Max(lastShutting.Time, boardHolds?.Since ?? 0);
        var hasWaitedLong = Clock.GameTime - waitsSince >= Timeout;
        if (!hasWaitedLong || HasReasonToWait)
            return;

        var running = string.Join(", ", Stage.Current.Waiting);
        Log.Error($"{StayedShut} since {lastShutting.Place}. The board is held by: {boardHolds}. Running: {running}");
        boardHolds?.ReleaseAll();
        InputController.Instance.EnableInput();
    }

    /// <summary>
    /// The player sees why no tap acts: something loads, a window is open, or a won board celebrates.
    /// </summary>
    private static bool HasReasonToWait =>
        InputController.IsLoading
        || (ScreenStack.HasInstance && ScreenStack.Instance.IsWindowOpen)
        || (Board.Instance != null && Board.Instance.IsWon);
}
