using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads the player through the lesson with which a level begins. <see cref="LessonView"/> shows each step. When the
/// player has done what it asks for, the board calls <see cref="FinishStep"/>, or <see cref="FinishLesson"/> after the
/// last one.
/// </summary>
public sealed class LessonRunner : Component
{
    /// <summary>Seconds without input at the beginning of a step, while its parts come in.</summary>
    private const float StepOpening = 0.1f;

    /// <summary>Seconds after the lesson until the player can move, and until this component is removed.</summary>
    private const float InputDelay = 0.5f,
        RemovalDelay = 0.35f;

    private Lesson? lesson;

    /// <summary>Null until the first frame.</summary>
    private LessonView? view;

    /// <summary>The lesson has ended. The component stays for a moment, until all has faded out.</summary>
    private bool isOver;

    private static Board? Board => Board.Instance;

    internal LessonStep? CurrentStep { get; private set; }

    /// <summary>Null unless the current step teaches a power.</summary>
    internal PowerLesson? PowerLesson { get; private set; }

    /// <summary>It shows the player what to do.</summary>
    internal SceneObject? Hand => view?.Hand.Object;

    /// <summary>Ends the whole lesson.</summary>
    internal SceneObject? SkipButton => view?.SkipButton;

    protected override void OnStart()
    {
        OrientationDetector.Instance.LockOrientation(isHard: true);
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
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
        InputController.Instance.DisableInputFor(StepOpening);
        Board.Cascade.End();
        var step = lesson?.Steps.ElementAtOrDefault(Board.LessonCourse.StepNumber - 1);
        if (step is null || !LessonCheck.CanBeDone(step))
        {
            FinishLesson();
            return;
        }

        CurrentStep = step;
        view.ShowStep(step, Board);
        PowerLesson = step.Power > 0 ? new PowerLesson(this, view, step) : null;
        if (PowerLesson is not null)
            StartRoutine(PowerLesson.OfferPower());
        // While the player reads, the window may be turned.
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>The player has done what a step asks for, and another one follows.</summary>
    public void FinishStep()
    {
        if (isOver)
            return;
        OrientationDetector.Instance.LockOrientation(isHard: true);
        InputController.Instance.DisableInput();
        view?.RemoveStep();
        // A swap without a match finishes the step once more when the sweets have come back. That second time counts.
        StopRoutine(nameof(StartNextStep));
        StartRoutine(nameof(StartNextStep));
    }

    /// <summary>Waits for the end of the move: the sweets of the next step may still be falling.</summary>
    private IEnumerator<Wait> StartNextStep()
    {
        var earliest = Clock.Now + lesson!.StepDelay;
        yield return Wait.Frame;
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (Board == null || Board.IsGameOver || Board.IsWon)
        {
            FinishLesson();
            yield break;
        }

        InputController.Instance.DisableInput();
        HintFinder.PauseHints();
        while (Clock.Now < earliest)
            yield return Wait.Frame;
        ShowStep();
    }

    // ---- The end ----

    /// <summary>
    /// The lesson is over, and the level goes on. Called after the last step, when the player skips the rest, or if a
    /// step cannot be done.
    /// </summary>
    public void FinishLesson()
    {
        if (isOver)
            return;
        EndTeaching();
        // Both have waited for the end of the lesson.
        if (Board != null)
            Board.LevelClock.StartTimer();
        HintFinder.ResumeHints();
        InputController.Instance.DisableInputFor(InputDelay);
        Destroy(this, RemovalDelay);
    }

    /// <summary>
    /// The last thing that happens to a lesson, however it ends. If the player leaves the level in the middle of it, it
    /// is switched off at once.
    /// </summary>
    protected override void OnDisable()
    {
        EndTeaching();
        TurnOffLight();
        if (Board != null)
            Board.LessonCourse.End();
        BannerAdController.ShowBanner();
        Destroy(this);
    }

    /// <summary>Removes all that the lesson shows, and opens what it has shut.</summary>
    private void EndTeaching()
    {
        if (isOver)
            return;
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

    /// <summary>Called when the darkness of a step has faded out.</summary>
    public void TurnOffLight() => view?.TurnOffLight();
}
