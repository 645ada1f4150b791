using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the pause button shrink away and grow back. It goes while something else has the player's attention. What it
/// opens is the <see cref="LevelSettingsPanel"/>.
/// </summary>
internal sealed class PauseButton(LevelScreen screen)
{
    /// <summary>Tweens of the button in the screen's template.</summary>
    private const string ShrinkTween = "GP-0",
        GrowTween = "GP-1";

    /// <summary>It is on the screen, or on its way there.</summary>
    internal bool IsShown { get; private set; }

    internal void Show() => SetShown(true);

    internal void Hide() => SetShown(false);

    /// <summary>
    /// Makes it invisible for a whole level that is filmed. A lesson would activate it again, so it loses its size.
    /// </summary>
    internal void HideForFilm()
    {
        if (screen.SettingsPanel != null)
            screen.SettingsPanel.LocalScale = default;
        IsShown = false;
    }

    private void SetShown(bool shown)
    {
        if (IsShown == shown || screen.SettingsPanel is not { ActiveInTree: true } panel)
            return;
        IsShown = shown;
        // The way in takes longer than the way out. If both ran, the button would stay.
        Tween.Stop(panel);
        Tween.RestartAll(panel, shown ? GrowTween : ShrinkTween);
    }
}
