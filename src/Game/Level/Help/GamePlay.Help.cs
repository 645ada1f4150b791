namespace Pelloria.Game;

/// <summary>How far the lesson of the level has come.</summary>
public partial class GamePlay
{
    public bool helpLevel;
    public HelpDetails? currentLevelHelpDetails;

    /// <summary>The help step on the screen, from 1.</summary>
    public int CurrentHelpStep;

    /// <summary>The power that the lesson on the screen teaches; 0 for none. Its button answers, and the use is free.</summary>
    public int TaughtPower;

    /// <summary>The taught power is used: the darkness makes room for it.</summary>
    public void EndPowerLesson()
    {
        if (TaughtPower == 0) return;
        TaughtPower = 0;
        AdvanceHelp();
    }

    /// <summary>In step 2 of their lesson the boss, the ice-cream machines and the doughnuts do what its text speaks of.</summary>
    public int helpYetiStage, helpIceFillerStage, helpDoubleCounter;

    private const int ShownStage = 2;

    /// <param name="field">Which of the stages above the lesson counts.</param>
    public void NoteStage(string field, int step)
    {
        if (field == nameof(helpYetiStage)) helpYetiStage = step;
        else if (field == nameof(helpIceFillerStage)) helpIceFillerStage = step;
        else if (field == nameof(helpDoubleCounter)) helpDoubleCounter = step;
    }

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
