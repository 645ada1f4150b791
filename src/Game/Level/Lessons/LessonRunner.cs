using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads the player through the lesson with which a level begins. <see cref="LessonView"/> shows each step. Once the
/// player has done what it asks for, <see cref="LessonCourse"/> calls <see cref="FinishStep"/>, and the next step comes
/// after the move. After the last one it calls <see cref="FinishLesson"/>.
/// </summary>
public sealed class LessonRunner : Component
{
    /// <summary>Seconds without input at the beginning of a step, while its parts come in.</summary>
    private const float StepOpeningTime = 0.1f;

    /// <summary>
    /// Seconds after the lesson until the player can move, and until all that it showed has faded out.
    /// </summary>
    private const float InputDelay = 0.5f,
        FadingTime = 0.35f;

    private Lesson? lesson;

    /// <summary>Null until the first frame.</summary>
    private LessonView? view;

    /// <summary>The lesson has ended, and only fades out.</summary>
    private bool isOver;

    private static Board? Board => Board.Instance;

    /// <summary>The step that the player sees; null before the first one.</summary>
    internal LessonStep? ShownStep { get; private set; }

    /// <summary>The number of <see cref="ShownStep"/>, from 1.</summary>
    internal int ShownStepNumber { get; private set; }

    /// <summary>Null unless the shown step teaches a power.</summary>
    internal PowerLesson? PowerLesson { get; private set; }

    /// <summary>It shows the player what to do.</summary>
    internal SceneObject? Hand => view?.Hand.Object;

    /// <summary>Ends the whole lesson.</summary>
    internal SceneObject? SkipButton => view?.SkipButton;

    protected override void OnStart()
    {
        OrientationDetector.Instance.LockOrientation(isHard: true);
        BlockPlayerInput();
        lesson = Board == null ? null : Board.LessonCourse.Lesson;
        view = new LessonView(this, lesson?.Name ?? "");
        ShowStep();
    }

    // ---- The steps ----

    /// <summary>Shows the step that the board has reached, or ends the lesson if there is none.</summary>
    public void ShowStep()
    {
        if (isOver || view is null || Board == null)
            return;
        InputController.Instance.DisableInputFor(StepOpeningTime);
        Board.Cascade.End();
        var number = Board.LessonCourse.StepNumber;
        var step = lesson?.Steps.ElementAtOrDefault(number - 1);
        if (step is null || !LessonCheck.CanBeDone(step))
        {
            FinishLesson();
            return;
        }

        (ShownStep, ShownStepNumber) = (step, number);
        view.ShowStep(step, Board);
        PowerLesson = step.Power > 0 ? new PowerLesson(this, view, step) : null;
        if (PowerLesson is not null)
            StartRoutine(PowerLesson.OfferPower());
        // While the player reads, the window may be turned.
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>
    /// The player has done what a step asks for, and another one follows. A swap that makes no match counts twice, as
    /// the sweets also go back: a step is then left out.
    /// </summary>
    public void FinishStep()
    {
        if (isOver)
            return;
        OrientationDetector.Instance.LockOrientation(isHard: true);
        InputController.Instance.DisableInput();
        view?.RemoveStep();
        StopRoutine(nameof(StartNextStep));
        StartRoutine(nameof(StartNextStep));
    }

    private IEnumerator<Wait> StartNextStep()
    {
        var earliest = Clock.GameTime + lesson!.StepDelay;
        // The end of the move opens the input.
        yield return Wait.Frame;
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (Board == null || Board.IsGameOver || Board.IsWon)
        {
            FinishLesson();
            yield break;
        }

        BlockPlayerInput();
        while (Clock.GameTime < earliest)
            yield return Wait.Frame;
        ShowStep();
    }

    /// <summary>Until the next step is there, the player can touch nothing, and no hint shows a move.</summary>
    private static void BlockPlayerInput()
    {
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
    }

    // ---- The end ----

    /// <summary>
    /// The lesson is over, and the level goes on. Called after the last step, when the player skips the rest, or if a
    /// step cannot be done or the level has ended.
    /// </summary>
    public void FinishLesson()
    {
        if (isOver)
            return;
        StopTeaching();
        // Both have waited for the end of the lesson.
        if (Board != null)
            Board.LevelClock.StartTimer();
        HintFinder.ResumeHints();
        InputController.Instance.DisableInputFor(InputDelay);
        // OnDisable does the rest then.
        Destroy(this, FadingTime);
    }

    /// <summary>
    /// Comes last, however the lesson ends: a moment after <see cref="FinishLesson"/>, or without it, if the player
    /// leaves the level in the middle of the lesson.
    /// </summary>
    protected override void OnDisable()
    {
        if (!isOver)
            StopTeaching();
        TurnOffLight();
        if (Board != null)
            Board.LessonCourse.End();
        BannerAdController.ShowBanner();
        // Where the lesson was only switched off, the next level must not find it.
        Destroy(this);
    }

    /// <summary>Lets all fade out that the lesson shows, and opens what it has shut.</summary>
    private void StopTeaching()
    {
        isOver = true;
        StopAllRoutines();
        CancelCalls();
        view?.Remove();
        if (Board != null)
            Board.LessonCourse.StopTeaching();
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>
    /// Puts back what a step has lifted above its darkness. <see cref="LessonView"/> has this called a moment later,
    /// when the darkness has faded out.
    /// </summary>
    public void TurnOffLight() => view?.TurnOffLight();
}
