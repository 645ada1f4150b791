using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the screen free for a lesson: panels, boosts and offers wait until the lesson has ended. It stands on the
/// object that holds the lesson, and brings them when that object goes.
/// </summary>
public sealed class PanelHider : Component
{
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
        backKeyBlock = InputController.Instance.BackKeyBlocks.For("lesson");
        // A move that begins before that shuts the input, and then this no longer opens it.
        InputController.Instance.EnableInputLater(InputDelay);
    }

    protected override void OnDisable()
    {
        backKeyBlock?.Dispose();
        var screen = LevelScreen.Instance;
        var hasLevelEnded = board == null;
        if (screen == null || hasLevelEnded)
            return;
        var isOnRoad = !LevelScreen.IsIntroLevel && UserProfile.PlayedEventName.Length == 0;
        if (isOnRoad)
        {
            screen.ShowPowerPanel();
            screen.ShowSettingsPanel();
        }

        board!.Boosts.PlaceAfterLesson();
        HintFinder.ResumeHints();
        screen.ShowVideoOffer();
    }
}
