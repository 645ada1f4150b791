using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Begins a main screen: fits its canvas, keeps it upright or wide as it is, and starts the music.</summary>
public sealed class MainScreenCanvas : Component
{
    private const float MusicDelay = 0.5f;

    /// <summary>What the canvas shows whole: its width or its height.</summary>
    private const float MatchWidth = 0,
        MatchHeight = 1;

    protected override void OnStart()
    {
        if (!DeviceScreen.IsWide)
            FitUprightCanvas();
        // A hard lock: it stays when the input opens again.
        OrientationDetector.Instance.LockOrientation(isHard: true);
        CallLater(nameof(StartMusic), MusicDelay);
    }

    /// <summary>
    /// The whole width is shown if the window was very tall when the game began, or else the whole height.
    /// </summary>
    private void FitUprightCanvas()
    {
        if (Object.Get<Canvas>() is { } canvas)
            canvas.Match = ScreenShape.Instance.IsExtraTall ? MatchWidth : MatchHeight;
    }

    public void StartMusic() => GameUIController.Instance.PlayMenuMusic();
}
