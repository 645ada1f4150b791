using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the bar of powers, the pause button and the offers come and go together. They step aside while something else
/// has the player's attention.
/// </summary>
public partial class LevelScreen
{
    /// <summary>The pause button, and what it opens.</summary>
    public SceneObject? SettingsPanel;

    /// <summary>The bar of powers. It slides in and out with the panel that holds it.</summary>
    public SceneObject? PowerPanelBottom;

    public SceneObject? Girl;

    internal PauseButton PauseButton => field ??= new PauseButton(this);

    private PowerPanel? SlidingPowerPanel =>
        PowerPanelBottom == null || PowerPanelBottom.Parent is not { } holder ? null : holder.Get<PowerPanel>();

    public void HidePowerPanel()
    {
        if (SlidingPowerPanel != null)
            SlidingPowerPanel.Slide(false);
    }

    /// <summary>
    /// Does nothing between two levels: some windows that call this as they close may also be open on the map.
    /// </summary>
    public void ShowPowerPanel()
    {
        if (IsLevelRunning && !IsIntroLevel && !FilmMode.IsOn && SlidingPowerPanel != null)
            SlidingPowerPanel.Slide(true);
    }

    public void HidePauseButton() => PauseButton.Hide();

    public void ShowPauseButton()
    {
        if (!IsIntroLevel && !FilmMode.IsOn)
            PauseButton.Show();
    }

    /// <summary>
    /// The window with the goals has gone, and the level is about to begin: fills the bar of powers, and shows the
    /// panels. If the level begins with a lesson, they wait for its end.
    /// </summary>
    public void ShowPanelsAtStart()
    {
        const float delay = 0.5f;
        var board = Board.Instance;
        if (board == null)
            return;
        PowerBar.Fill(board);
        if (board.LessonCourse.IsInLevel)
            return;
        CallLater(nameof(ShowPowerPanel), delay);
        CallLater(nameof(ShowPauseButton), delay);
    }

    /// <summary>The player can go on after all: a level that seemed lost has got more moves.</summary>
    public void RestorePanels()
    {
        ShowPowerPanel();
        ShowPauseButton();
        ClipButtons.Show();
    }

    /// <summary>Hides the girl and the box of the leagues' tournament.</summary>
    internal void HideCompanions()
    {
        Girl.SetShown(false);
        ShowLeagueBox(false);
    }

    /// <summary>The level is about to end: powers, pause and offers have no use any more.</summary>
    internal void HidePanels()
    {
        HidePowerPanel();
        HidePauseButton();
        ClipButtons.Hide();
    }
}
