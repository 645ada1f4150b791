using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the gate when somebody has shut it and forgotten to open it again: that must not end the game for the player.
/// The log reports it as a fault, and names who shut the gate.
/// </summary>
public partial class InputController
{
    /// <summary>Seconds; half as long again as the longest show that takes no taps.</summary>
    private const float Timeout = 30;

    /// <summary>The line in the log begins so. Every test looks for it.</summary>
    public const string StayedShut = "The input stayed shut";

    /// <summary>The place in the code that shut the gate last.</summary>
    internal string ShutBy => $"{Path.GetFileName(lastShutting.File)}:{lastShutting.Line}";

    protected override void OnFrame()
    {
        var boardHolds = Board.Instance == null ? null : Board.Instance.Busy;
        var isBoardHeld = boardHolds is { Any: true };
        if (IsGateOpen && !isBoardHeld)
            return;
        var shutSince = MathF.Max(lastShutting.Time, boardHolds?.Since ?? 0);
        if (Clock.Now - shutSince < Timeout || !IsForgotten)
            return;
        var running = string.Join(", ", Stage.Current.Waiting);
        Log.Error($"{StayedShut} since {ShutBy}. The board is held by: {boardHolds}. Running: {running}");
        boardHolds?.TakeAllBack();
        EnableInput();
    }

    /// <summary>Nothing is on the screen that the player could be waiting for.</summary>
    private static bool IsForgotten =>
        !IsLoading
        && !(ScreenStack.HasInstance && ScreenStack.Instance.IsWindowOpen)
        && (Board.Instance == null || !Board.Instance.IsWon);
}
