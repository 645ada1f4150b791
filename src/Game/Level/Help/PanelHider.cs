using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Slides the panels of powers and settings out, and back in when it is removed. It stands on the object that holds a
/// lesson, and so goes when the lesson has ended.
/// </summary>
public sealed class PanelHider : Component
{
    private Board? board;
    private IDisposable? backKeyBlock;

    protected override void OnEnable()
    {
        board = Board.Instance;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        screen.HideSettingsPanel();
        backKeyBlock = InputController.Instance.BackKeyBlocks.For("lesson");
        // If a move begins before that, the input stays shut.
        InputController.Instance.StartRoutine(nameof(InputController.EnableInputAfterDelay), 1f);
    }

    protected override void OnDisable()
    {
        backKeyBlock?.Dispose();
        var screen = LevelScreen.Instance;
        // If the level has ended, the next one shows the panels itself.
        if (screen == null || board == null)
            return;
        if (!LevelScreen.IsIntroLevel && UserProfile.PlayedEventName.Length == 0)
        {
            screen.ShowPowerPanel();
            screen.ShowSettingsPanel();
        }

        board.Boosts.PlaceHeldBackBoosts();
        HintFinder.ResumeHints();
        screen.ShowVideoOffer();
    }
}
