using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's attention on a lesson: slides the panels out, and blocks the back key. <see cref="LessonRunner"/>
/// adds it to the object that holds the lesson. When that object goes, panels and back key return, and what has waited
/// for the end of the lesson follows: the chosen boosts, hints, and the offer of a clip.
/// </summary>
public sealed class LessonFocus : Component
{
    /// <summary>Seconds until the player can touch the board of the lesson.</summary>
    private const float InputDelay = 1;

    /// <summary>The board of the lesson. The next level has another one, and shows its panels itself.</summary>
    private Board? board;

    private IDisposable? backKeyBlock;

    protected override void OnEnable()
    {
        board = Board.Instance;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        screen.HidePauseButton();

        var input = InputController.Instance;
        backKeyBlock = input.BackKeyBlocks.For("lesson");
        // LessonRunner has shut the input. Whoever shuts it again before this delay is over has to open it, too.
        input.EnableInputLater(InputDelay);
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
        board.Boosts.PlaceAfterLesson();
        HintFinder.ResumeHints();
        screen.ClipButtons.Show();
    }
}
