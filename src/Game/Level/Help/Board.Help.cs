using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps how far the lesson has come with which a level begins. <see cref="LessonRunner"/> shows its steps.
/// </summary>
public partial class Board
{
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

    /// <summary>Decides whether the level begins with a lesson, and with which.</summary>
    public void ChooseLesson()
    {
        CurrentLesson = LessonChoice.For(this);
        HasLesson = CurrentLesson is not null;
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
        LessonChoice.NoteTaught(TaughtPower);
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
        actingStage = "";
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
    /// The thing that has to act now; empty for none. Not before its step is on the screen: the last move may still run
    /// when <see cref="LessonStepNumber"/> rises.
    /// </summary>
    private string actingStage = "";

    internal void NoteStepShown(Lesson lesson) => actingStage = LessonStepNumber == ActingStep ? lesson.Stage : "";

    internal bool ActsForLesson(string stage) => stage == actingStage;
}
