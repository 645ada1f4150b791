using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's attention on a lesson: slides the panels out, and blocks the back key. <see cref="LessonRunner"/>
/// adds it to the object that holds the lesson. When that object goes, panels and back key return, and what has waited
/// for the end of the lesson follows: the chosen boosts, hints, and the offer of a clip.
/// </summary>
public sealed class LessonFocus : Component
{
    /// <summary>Seconds until the player can touch what the lesson shows.</summary>
    private const float InputDelay = 1;

    /// <summary>The board of the lesson. The next level has another one, and shows its panels itself.</summary>
    private Board? board;

    private IDisposable? backKeyBlock;

    protected override void OnEnable()
    {
        board = Board.Instance;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        screen.HideSettingsPanel();

        var input = InputController.Instance;
        backKeyBlock = input.BackKeyBlocks.For("lesson");
        // The lesson has shut the input. If somebody shuts it again before the delay is over, this opening is
        // cancelled.
        input.StartRoutine(nameof(InputController.EnableInputAfterDelay), InputDelay);
    }

    protected override void OnDisable()
    {
        backKeyBlock?.Dispose();
        var screen = LevelScreen.Instance;
        var hasLevelEnded = board == null;
        if (screen == null || hasLevelEnded)
            return;

        ShowPanels(screen);
        board!.Boosts.PlaceAfterLesson();
        HintFinder.ResumeHints();
        screen.ShowVideoOffer();
    }

    /// <summary>The introductory level has no panels, and levels of events have no lessons.</summary>
    private static void ShowPanels(LevelScreen screen)
    {
        var isOnRoad = !LevelScreen.IsIntroLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad)
            return;
        screen.ShowPowerPanel();
        screen.ShowSettingsPanel();
    }
}
