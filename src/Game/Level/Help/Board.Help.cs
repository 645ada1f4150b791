using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the lesson with which a level begins, and keeps how far it has come. <see cref="LessonRunner"/> shows its
/// steps.
/// </summary>
public partial class Board
{
    /// <summary>
    /// The document that the board was read from. "How to play" looks there for the things that it has.
    /// </summary>
    internal LevelDocument? Document;

    /// <summary>The level begins with a lesson. This stays true when the lesson is over.</summary>
    public bool HasLesson { get; private set; }

    /// <summary>Null once the lesson is over.</summary>
    public Lesson? CurrentLesson { get; private set; }

    /// <summary>The step of the lesson that the player is at, from 1; 0 before the lesson and after it.</summary>
    public int LessonStepNumber { get; private set; }

    /// <summary>
    /// The power that the present step teaches; 0 for none. Its button answers, and using it costs nothing.
    /// </summary>
    public int TaughtPower { get; private set; }

    /// <summary>
    /// Settings keys that are 1 once a power has been taught. These powers come with some goals, and are taught in the
    /// first level that has such a goal, whichever that is.
    /// </summary>
    private static readonly Dictionary<int, string> TaughtKeys = new()
    {
        [PowerIds.FillTray] = "isTrayHelpDisplayed",
        [PowerIds.WateringCan] = "isCookieManHelpDisplayed",
    };

    // ---- Which lesson ----

    /// <summary>Decides whether the level begins with a lesson, and with which.</summary>
    public void ChooseLesson()
    {
        HasLesson = false;
        if (IsThemed || !Constants.ShowsLessons || UserProfile.PlayedEventName.Length > 0)
            return;
        // Levels that are made for an event have numbers of the road, but not the lessons that belong to these numbers.
        if (GameEditor.IsMakingLevels && EditedLevel.Form == EditedLevel.EventForm)
            return;
        var lessons = LevelScreen.Instance!.Lessons.All;
        var lessonOfLevel = LevelReader.IsForeignLevel
            ? null
            : lessons.Find(lesson => lesson.LevelNo == UserProfile.CurrentLevel);
        CurrentLesson = lessonOfLevel ?? lessons.Find(TeachesNewPower);
        HasLesson = CurrentLesson is not null;
    }

    /// <summary>The lesson teaches a power that this level needs, and the player does not know it yet.</summary>
    private bool TeachesNewPower(Lesson lesson)
    {
        var belongsToOneLevel = lesson.LevelNo != 0;
        if (belongsToOneLevel)
            return false;
        var power = lesson.Steps[0].Power;
        return TaughtKeys.ContainsKey(power) && !HasBeenTaught(power) && NeedsPower(power);
    }

    private bool NeedsPower(int power) =>
        power switch
        {
            PowerIds.FillTray => Goals.IsOpen(Objective.Tray),
            PowerIds.WateringCan => Goals.IsOpen(Objective.Flowers)
                && UserProfile.CurrentLevel != Power.LevelWithoutWateringCan
                && Grid.FirstCell(HasFreeFlower) is not null,
            _ => false,
        };

    private static bool HasBeenTaught(int power) => Settings.GetInt(TaughtKeys[power]) != 0;

    /// <summary>Neither wire nor a web holds the flower.</summary>
    private static bool HasFreeFlower(Cell cell)
    {
        var isPlainOrJelly = cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain;
        return isPlainOrJelly && HoldsKind(cell, PieceKind.Flower);
    }

    // ---- Its course ----

    internal void BeginLesson(Lesson lesson) => (CurrentLesson, LessonStepNumber) = (lesson, 1);

    /// <summary>The player can use this power now, and nothing else.</summary>
    internal void TeachPower(int power) => TaughtPower = power;

    internal void StopTeachingPower() => TaughtPower = 0;

    /// <summary>A power has acted. If it was the one that is taught, the lesson goes on.</summary>
    public void EndPowerLesson()
    {
        if (TaughtPower == 0)
            return;
        if (TaughtKeys.TryGetValue(TaughtPower, out var key))
            Settings.SetInt(key, 1);
        TaughtPower = 0;
        AdvanceLesson();
    }

    private void AdvanceLesson()
    {
        if (!Constants.ShowsLessons || CurrentLesson is null || LessonStepNumber <= 0)
            return;
        var runner = Object.Get<LessonRunner>();
        if (LessonStepNumber < CurrentLesson.StepCount)
        {
            LessonStepNumber++;
            if (runner != null)
                runner.FinishStep();
        }
        else if (runner != null)
            runner.FinishLesson();
    }

    internal void EndLesson()
    {
        (CurrentLesson, LessonStepNumber) = (null, 0);
        shownStep = ("", 0);
    }

    /// <summary>The board does not fit its lesson, so the level opens as any other.</summary>
    private void DropLesson() => (HasLesson, CurrentLesson) = (false, null);

    // ---- Things that act for a lesson ----

    /// <summary>
    /// What <see cref="Lesson.Stage"/> calls the boss, the ice-cream machines and the doughnuts. Usually they act by
    /// chance; in such a lesson they do at once what its text speaks of.
    /// </summary>
    internal const string BossStage = "helpYetiStage",
        IceCreamMachineStage = "helpIceFillerStage",
        DoughnutStage = "helpDoubleCounter";

    /// <summary>The step in which they do so.</summary>
    private const int ActingStep = 2;

    /// <summary>
    /// The step that is on the screen. <see cref="LessonStepNumber"/> rises earlier, while the last move still runs.
    /// </summary>
    private (string Stage, int Number) shownStep = ("", 0);

    internal void NoteStepShown(Lesson lesson) => shownStep = (lesson.Stage, LessonStepNumber);

    internal bool ActsForLesson(string stage) => shownStep == (stage, ActingStep);
}
