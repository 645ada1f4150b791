namespace Pelloria.Game;

/// <summary>
/// Keeps how far the lesson has come with which a level begins. It is chosen when the level opens, begins when the
/// board rests, and goes on with each move. <see cref="LessonRunner"/> shows its steps.
/// </summary>
public sealed class LessonCourse : BoardPart
{
    /// <summary>The level begins with a lesson. This stays true when the lesson is over.</summary>
    public bool IsInLevel { get; private set; }

    /// <summary>Null once the lesson is over.</summary>
    public Lesson? Lesson { get; private set; }

    /// <summary>
    /// The step of the lesson that the player is at, from 1; 0 before the lesson and after it. It rises as soon as the
    /// player moves. The text of the next step comes when the move has ended, and
    /// <see cref="LessonRunner.ShownStepNumber"/> rises then.
    /// </summary>
    public int StepNumber { get; private set; }

    /// <summary>
    /// The power that the present step teaches; 0 for none. Its button answers, and using it costs nothing.
    /// </summary>
    public int TaughtPower { get; private set; }

    /// <summary>Shows the steps; null while no lesson is shown.</summary>
    private LessonRunner? Runner => Object.Get<LessonRunner>();

    /// <summary>Decides whether the level begins with a lesson, and with which.</summary>
    public void Choose()
    {
        Lesson = LessonChoice.ChooseLesson(Board);
        IsInLevel = Lesson is not null;
    }

    /// <summary>The board does not fit its lesson, so the level opens as any other.</summary>
    internal void Cancel() => (IsInLevel, Lesson) = (false, null);

    internal void Start(Lesson lesson) => (Lesson, StepNumber) = (lesson, 1);

    /// <summary>The player has made a swap, or used the taught power: the next step follows, or the end.</summary>
    internal void Advance()
    {
        if (!GameSwitches.ShowsLessons || Lesson is null || StepNumber <= 0)
            return;
        var isLastStep = StepNumber >= Lesson.StepCount;
        if (!isLastStep)
            StepNumber++;

        var runner = Runner;
        if (runner == null)
            return;
        if (isLastStep)
            runner.FinishLesson();
        else
            runner.FinishStep();
    }

    /// <summary>Called when the lesson has faded out, or when the player leaves the level.</summary>
    internal void End() => (Lesson, StepNumber) = (null, 0);

    // ---- A power that is taught ----

    /// <summary>Shows the present step, if that teaches a power; otherwise null.</summary>
    internal PowerLesson? PowerLesson => Runner == null ? null : Runner.PowerLesson;

    /// <summary>The player can use this power now, and nothing else.</summary>
    internal void StartTeaching(int power) => TaughtPower = power;

    internal void StopTeaching() => TaughtPower = 0;

    /// <summary>A power has acted. If it was the one that is taught, the lesson goes on.</summary>
    internal void OnPowerUsed()
    {
        if (TaughtPower == 0)
            return;
        LessonChoice.MarkTaught(TaughtPower);
        TaughtPower = 0;
        Advance();
    }

    /// <summary>The lesson is at the step in which this thing has to act as the text says.</summary>
    /// <param name="thing">From <see cref="LessonActor"/>.</param>
    internal bool AsksToAct(string thing)
    {
        var isActor = Lesson is { } lesson && lesson.Actor == thing;
        // What the player has read counts, not StepNumber: that has risen already.
        return isActor && Runner != null && Runner.ShownStepNumber == LessonActor.ActingStep;
    }
}
