namespace Pelloria.Game;

/// <summary>How far the lesson of the level has come.</summary>
public partial class GamePlay
{
    public bool helpLevel;
    public HelpDetails? currentLevelHelpDetails;

    /// <summary>The help step on the screen, from 1.</summary>
    public int CurrentHelpStep;

    /// <summary>How far the lesson of each kind has come.</summary>
    public int helpBossStage, helpBombPowerStage, helpSwapPowerStage, helpIceCubePowerStage,
        helpCookieBreakerPowerStage, helpCountPowerStage;

    private void AdvanceHelp()
    {
        if (!Constants.showHelp || currentLevelHelpDetails is null || CurrentHelpStep <= 0) return;
        var help = Object.Get<ReadHelp>();
        if (CurrentHelpStep < currentLevelHelpDetails.Step)
        {
            CurrentHelpStep++;
            if (help != null) help.finishAndStartNext();
        }
        else if (help != null) help.finishThisHelp();
    }
}
