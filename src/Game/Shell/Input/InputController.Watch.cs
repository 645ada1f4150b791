using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the gate when somebody has shut it and forgotten to open it again: that must not end the game for the player.
/// The same goes for a board that somebody has kept busy. The log reports it as a fault, and names who it was.
/// </summary>
public partial class InputController
{
    /// <summary>Seconds; half as long again as the longest show that takes no taps.</summary>
    private const float Timeout = 30;

    /// <summary>The line in the log begins so. Every test looks for it.</summary>
    public const string StayedShut = "The input stayed shut";

    /// <summary>The place in the code that shut the gate last.</summary>
    internal string ShutBy => lastShutting.Place;

    protected override void OnFrame()
    {
        var boardHolds = Board.Instance == null ? null : Board.Instance.Busy;
        var mayPlay = IsGateOpen && boardHolds is not { Any: true };
        if (mayPlay)
            return;

        var shutSince = MathF.Max(lastShutting.Time, boardHolds?.Since ?? 0);
        var isForgotten = Clock.Now - shutSince >= Timeout && !HasReasonToWait;
        if (!isForgotten)
            return;

        var running = string.Join(", ", Stage.Current.Waiting);
        Log.Error($"{StayedShut} since {ShutBy}. The board is held by: {boardHolds}. Running: {running}");
        boardHolds?.TakeAllBack();
        EnableInput();
    }

    /// <summary>
    /// The player sees why no tap acts: something loads, a window is open, or a won board celebrates.
    /// </summary>
    private static bool HasReasonToWait =>
        IsLoading
        || (ScreenStack.HasInstance && ScreenStack.Instance.IsWindowOpen)
        || (Board.Instance != null && Board.Instance.IsWon);
}
