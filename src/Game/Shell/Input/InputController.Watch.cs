using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the gate when somebody has shut it and forgotten to open it again: that must not end the game for the player.
/// It is a fault nevertheless, and the log names who shut it.
/// </summary>
public partial class InputController
{
    /// <summary>Seconds; half as long again as the longest show that takes no taps.</summary>
    private const float Timeout = 30;

    /// <summary>The line in the log begins so. Every test looks for it.</summary>
    public const string StayedShut = "The input stayed shut";

    private (string File, int Line) shutBy = ("", 0);

    /// <summary>Game time.</summary>
    private float shutAt;

    /// <summary>The place in the code that shut the gate last.</summary>
    internal string ShutBy => $"{Path.GetFileName(shutBy.File)}:{shutBy.Line}";

    protected override void OnFrame()
    {
        var busy = Board.Instance == null ? null : Board.Instance.Busy;
        if (IsGateOpen && busy is not { Any: true })
            return;
        var lastShutAt = MathF.Max(shutAt, busy?.Since ?? 0);
        if (Clock.Now - lastShutAt < Timeout || !IsForgotten)
            return;
        Log.Error(
            $"{StayedShut} since {ShutBy}. The board is held by: {busy}. Running: {string.Join(", ", Stage.Current.Waiting)}"
        );
        busy?.TakeAllBack();
        EnableInput();
    }

    /// <summary>Nothing is on the screen that the player could be waiting for.</summary>
    private static bool IsForgotten =>
        !IsLoading
        && !(ScreenStack.HasInstance && ScreenStack.Instance.IsWindowOpen)
        && (Board.Instance == null || !Board.Instance.IsWon);
}
