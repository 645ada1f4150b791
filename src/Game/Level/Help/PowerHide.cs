using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>On the objects of a lesson: as long as they are there, the panels of powers and settings are away.</summary>
public sealed class PowerHide : Component
{
    public bool isSpecialMode;

    private GamePlay? board;

    protected override void OnEnable()
    {
        board = GamePlay.instance;
        var screen = GamePlayUI.instance!;
        screen.HidePowerPanel();
        screen.HideSettingPanel();
        InputController.instance.isHelpOn = true;
        // Like any timed opening, it is called off if a move begins before then.
        InputController.instance.StartRoutine(nameof(InputController.EnableInputAfterDelay), 1f);
    }

    protected override void OnDisable()
    {
        InputController.instance.isHelpOn = false;
        var screen = GamePlayUI.instance;
        // The next level may have begun in its place, and shows the panels when its goals have been told.
        if (screen == null || board == null) return;
        isSpecialMode = UserProfile.RunningEvent.Length > 0;
        if (!GamePlayUI.IsIntroLevel && !isSpecialMode)
        {
            screen.ShowPowerPanel();
            screen.ShowSettingPanel();
        }

        board.Boosts.callPlaceboostPower();
        MatchIndicator.ResumeHints();
        screen.CheckForPowerComboFromHelp();
    }
}
