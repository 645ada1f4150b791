using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>On the objects of a lesson: as long as they are there, the panels of powers and settings are away.</summary>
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
        // Like any timed opening, it is called off if a move begins before then.
        InputController.Instance.StartRoutine(nameof(InputController.EnableInputAfterDelay), 1f);
    }

    protected override void OnDisable()
    {
        backKeyBlock?.Dispose();
        var screen = LevelScreen.Instance;
        // The next level may have begun in its place, and shows the panels when its goals have been told.
        if (screen == null || board == null) return;
        if (!LevelScreen.IsIntroLevel && UserProfile.PlayedEventName.Length == 0)
        {
            screen.ShowPowerPanel();
            screen.ShowSettingsPanel();
        }

        board.Boosts.PlaceHeldBackBoosts();
        HintFinder.ResumeHints();
        screen.OfferVideosAfterLesson();
    }
}
