using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Slides the bar of powers and the pause button in and out. They step aside while something else has the player's
/// attention.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Tweens of the pause button in the screen's template.</summary>
    private const string SlideOut = "GP-0",
        SlideIn = "GP-1";

    public void HidePowerPanel()
    {
        if (PowerBarHolder != null)
            PowerBarHolder.Slide(false);
    }

    public void ShowPowerPanel()
    {
        if (!IsIntroLevel && !IsFilmed && PowerBarHolder != null)
            PowerBarHolder.Slide(true);
    }

    private PowerPanel? PowerBarHolder =>
        PowerPanelBottom == null || PowerPanelBottom.Parent is not { } holder ? null : holder.Get<PowerPanel>();

    /// <summary>The pause button is on the screen, or on its way there.</summary>
    private bool isPauseShown;

    public void HideSettingsPanel() => SlidePause(false);

    public void ShowSettingsPanel()
    {
        if (!IsIntroLevel && !IsFilmed)
            SlidePause(true);
    }

    /// <summary>
    /// The window with the goals has gone, and the level is about to begin: fills the bar of powers, and shows the
    /// panels. If the level begins with a lesson, they wait for its end.
    /// </summary>
    public void ShowPanelsAtStart()
    {
        var board = Board.Instance;
        if (board == null)
            return;
        FillPowerBar(board);
        if (board.HasLesson)
            return;
        CallLater(nameof(ShowPowerPanel), 0.5f);
        CallLater(nameof(ShowSettingsPanel), 0.5f);
    }

    /// <summary>The player can go on after all: a level that seemed lost has got more moves.</summary>
    public void RestorePanels()
    {
        ShowPowerPanel();
        ShowSettingsPanel();
        ShowVideoOffer();
    }

    /// <summary>The level is about to end: powers, pause and offers have no use any more.</summary>
    internal void HidePanels()
    {
        HidePowerPanel();
        HideSettingsPanel();
        HideOffers();
    }

    private void SlidePause(bool shown)
    {
        if (isPauseShown == shown || SettingsPanel is not { ActiveInTree: true } panel)
            return;
        isPauseShown = shown;
        Tween.RestartAll(panel, shown ? SlideIn : SlideOut);
    }
}
