using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks every half second whether a telephone's status bar covers the game. That happens on very long screens only,
/// and never in a window.
/// </summary>
public sealed class StatusBarWatcher : Component
{
    /// <summary>The longer side of the screen by the shorter one.</summary>
    private const float VeryLong = 2.05f;

    private const float Period = 0.5f;

    protected override void OnStart()
    {
        if (DeviceScreen.AspectRatio > VeryLong)
            CallRepeating(nameof(ObserveStatusBar), Period, Period);
    }

    /// <summary>Does nothing here: a window has no status bar.</summary>
    public void ObserveStatusBar() { }
}
