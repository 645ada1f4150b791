using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The net below everything that shuts the gate: whoever forgets to open it again must not end the game for the player.
/// That it was needed is a fault, and the log names who shut it.
/// </summary>
public partial class InputController
{
    /// <summary>Half as long again as the longest show that takes no taps.</summary>
    private const float Patience = 30;

    public const string StayedShut = "The input stayed shut";

    private (string File, int Line) shutBy;
    private float shutAt;

    protected override void OnFrame()
    {
        if (_canInput || Clock.Now - shutAt < Patience || !IsForgotten) return;
        var place = $"{Path.GetFileName(shutBy.File)}:{shutBy.Line}";
        Log.Error($"{StayedShut} since {place}. Running: {string.Join(", ", Stage.Current.Waiting)}");
        EnableInput();
    }

    /// <summary>Nothing is on the screen that the player could be waiting for.</summary>
    private static bool IsForgotten =>
        !isLoading && !isHeld && !(StackManager.HasInstance && StackManager.instance.IsWindowOpen)
        && (GamePlay.instance == null || GamePlay.instance.TakesMoves);
}
