using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows very long screens, whose status bar may cover the game.</summary>
public sealed class ScreenManager : Component
{
    private const float VeryLong = 2.05f, Period = 0.5f;

    public bool doObserverStatusBar;

    protected override void OnStart()
    {
        if (OrientationDetector.instance.screenAspectRatio <= VeryLong) return;
        doObserverStatusBar = true;
        CallRepeating(nameof(ObserveStatuBar), Period, Period);
    }

    /// <summary>Nothing covers a window.</summary>
    public void ObserveStatuBar()
    {
    }
}
