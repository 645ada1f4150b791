using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How far the lesson of the level has come.</summary>
public partial class GamePlay
{
    /// <summary>What the board was read from: "How to play" looks there for what it has.</summary>
    internal LevelDocument? Document;

    public bool helpLevel;
    public HelpDetails? currentLevelHelpDetails;

    /// <summary>The help step on the screen, from 1.</summary>
    public int CurrentHelpStep;

    /// <summary>The power that the lesson on the screen teaches; 0 for none. Its button answers, and the use is free.</summary>
    public int TaughtPower;

    /// <summary>Powers that some goals bring along are taught on the first level with that goal. Set once that is done.</summary>
    private static readonly Dictionary<int, string> TaughtKeys = new()
    {
        [PowerIds.FillTray] = "isTrayHelpDisplayed",
        [PowerIds.CookieKid] = "isCookieManHelpDisplayed",
    };

    private bool IsNewHere(HelpDetails lesson) => lesson.LevelNo == 0 && lesson._HelpContent[0].Power switch
    {
        PowerIds.FillTray => Goals.IsOpen(Objective.Tray) && Settings.GetInt(TaughtKeys[PowerIds.FillTray]) == 0,
        PowerIds.CookieKid => shouldDidsplayCookiemanPowerHelp(),
        _ => false,
    };

    /// <summary>The taught power has acted.</summary>
    public void EndPowerLesson()
    {
        if (TaughtPower == 0) return;
        if (TaughtKeys.TryGetValue(TaughtPower, out var key)) Settings.SetInt(key, 1);
        TaughtPower = 0;
        AdvanceHelp();
    }

    /// <summary>In step 2 of their lesson the boss, the ice-cream machines and the doughnuts do what its text speaks of.</summary>
    public int helpYetiStage, helpIceFillerStage, helpDoubleCounter;

    internal const int ShownStage = 2;

    /// <param name="field">The name of the field above that the lesson sets.</param>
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
