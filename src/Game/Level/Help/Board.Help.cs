using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How far the lesson of the level has come.</summary>
public partial class Board
{
    /// <summary>What the board was read from: "How to play" looks there for what it has.</summary>
    internal LevelDocument? Document;

    public bool HasLesson;
    public Lesson? CurrentLesson;

    /// <summary>The help step on the screen, from 1.</summary>
    public int LessonStepNumber;

    /// <summary>The power that the lesson on the screen teaches; 0 for none. Its button answers, and the use is free.</summary>
    public int TaughtPower;

    /// <summary>Powers that some goals bring along are taught on the first level with that goal. Set once that is done.</summary>
    private static readonly Dictionary<int, string> TaughtKeys = new()
    {
        [PowerIds.FillTray] = "isTrayHelpDisplayed",
        [PowerIds.WateringCan] = "isCookieManHelpDisplayed",
    };

    private bool IsNewHere(Lesson lesson) => lesson.LevelNo == 0 && lesson._HelpContent[0].Power switch
    {
        PowerIds.FillTray => Goals.IsOpen(Objective.Tray) && Settings.GetInt(TaughtKeys[PowerIds.FillTray]) == 0,
        PowerIds.WateringCan => NeedsWateringCanLesson(),
        _ => false,
    };

    /// <summary>The taught power has acted.</summary>
    public void EndPowerLesson()
    {
        if (TaughtPower == 0) return;
        if (TaughtKeys.TryGetValue(TaughtPower, out var key)) Settings.SetInt(key, 1);
        TaughtPower = 0;
        AdvanceLesson();
    }

    /// <summary>In step 2 of their lesson the boss, the ice-cream machines and the doughnuts do what its text speaks of.</summary>
    public int BossLessonStep, IceCreamMachineLessonStep, DoughnutLessonStep;

    internal const int ShownStage = 2;

    /// <param name="field">The lesson's word for one of the fields above.</param>
    public void NoteStage(string field, int step)
    {
        if (field == "helpYetiStage") BossLessonStep = step;
        else if (field == "helpIceFillerStage") IceCreamMachineLessonStep = step;
        else if (field == "helpDoubleCounter") DoughnutLessonStep = step;
    }

    private void AdvanceLesson()
    {
        if (!Constants.ShowsLessons || CurrentLesson is null || LessonStepNumber <= 0) return;
        var help = Object.Get<LessonRunner>();
        if (LessonStepNumber < CurrentLesson.Step)
        {
            LessonStepNumber++;
            if (help != null) help.FinishStep();
        }
        else if (help != null) help.FinishLesson();
    }
}
