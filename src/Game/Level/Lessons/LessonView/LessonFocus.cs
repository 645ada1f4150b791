using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's attention on a lesson: hides the bar of powers and the pause button, and blocks the back key.
/// <see cref="LessonView"/> adds it to the object that holds the lesson. When that object goes, the level goes on.
/// </summary>
public sealed class LessonFocus : Component
{
    /// <summary>The board of the lesson. The next level has another one, and shows its panels itself.</summary>
    private Board? board;

    private IDisposable? backKeyBlock;

    protected override void OnEnable()
    {
        board = Board.Instance;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        screen.HidePauseButton();
        // They stay active, so that they can come back.
        screen.PowerPanelBottom.SetShown(true);
        screen.SettingsPanel.SetShown(true);
        backKeyBlock = InputController.Instance.BackKeyBlocks.For("lesson");
    }

    protected override void OnDisable()
    {
        backKeyBlock?.Dispose();
        var screen = LevelScreen.Instance;
        // Without its board, the level has ended together with the lesson.
        if (screen == null || board == null)
            return;

        screen.ShowPowerPanel();
        screen.ShowPauseButton();
        ResumePostponed(screen, board);
    }

    /// <summary>Boosts, hints and the offer of a clip would have disturbed the lesson.</summary>
    private static void ResumePostponed(LevelScreen screen, Board board)
    {
        board.Boosts.PlaceAfterLesson();
        HintFinder.ResumeHints();
        screen.ClipButtons.Show();
    }
}
