using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the lesson with which a level begins. Each step darkens the screen, keeps some sweets bright, and lets the
/// player touch only the cells that it needs. When the player has made the swap, the board calls
/// <see cref="FinishStep"/> or <see cref="FinishLesson"/>. However a lesson ends, <see cref="RestoreScreen"/> clears up
/// after it.
/// </summary>
public partial class LessonRunner : Component
{
    private const float PanelDelay = 0.2f,
        LayerDelay = 0.1f,
        EndDelay = 0.35f,
        RemovalDelay = 0.5f,
        FadeTime = 0.2f;

    /// <summary>
    /// Seconds from a swap to the next step. Some levels have longer ones, by their number: there the player has to see
    /// what the swap does.
    /// </summary>
    private const float StepDelay = 1.7f;
    private static readonly Dictionary<int, float> LongStepDelays = new() { [321] = 3.5f, [81] = 4.5f };

    private Lesson? lesson;

    internal LessonStep? CurrentStep { get; private set; }

    /// <summary>Holds the darkness, the text box and the button of a step.</summary>
    private SceneObject? lessonRoot;

    private readonly LessonLight light = new();

    /// <summary>The lesson has ended. The component stays for a moment, until all has faded out.</summary>
    private bool isOver;

    private static Board? Board => Board.Instance;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OrientationDetector.OnAppPauseChanged += OnPauseChanged;
        Touches.Up += OnTouchUp;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        OrientationDetector.OnAppPauseChanged -= OnPauseChanged;
        Touches.Up -= OnTouchUp;
        Abort();
    }

    protected override void OnStart()
    {
        OrientationDetector.Instance.LockOrientation(isHard: true);
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
        lesson = Board == null ? null : Board.CurrentLesson;
        lessonRoot = MakeRoot(lesson?.HelpName ?? "");
        ShowStep();
        CloudGateway.Instance.EnableTouch();
        // The first step may have been impossible, and has ended the lesson.
        if (!isOver)
            CallLater(nameof(HidePanels), PanelDelay);
    }

    private static SceneObject MakeRoot(string name)
    {
        var root = new SceneObject(name, LevelScreen.Instance!.Object) { Layer = SceneLayers.Flight };
        root.AddRect();
        root.LocalPosition = new Vector3(0, 0, -500);
        // Text and button lie above the bright sweets. The darkness lies far below them, by an order of its own.
        root.Add<SortingGroup>().SortingOrder = 1;
        return root;
    }

    // ---- A step ----

    /// <summary>Shows the step that the board has reached, or ends the lesson if there is none.</summary>
    public void ShowStep()
    {
        if (isOver || Board == null)
            return;
        InputController.Instance.DisableInputFor(0.1f);
        Board.Turn.EndCascade();
        var step = lesson?._HelpContent.ElementAtOrDefault(Board.LessonStepNumber - 1);
        if (step is null || !CanBeDone(step))
        {
            FinishLesson();
            return;
        }

        CurrentStep = step;
        Board.NoteStepShown(lesson!);
        light.LightGoals(LevelScreen.Instance!, Board);
        Darken();
        light.LightCells(step, Board);
        PrepareSwap(step);
        StartParts(step);
        // While the player reads, the window may be turned.
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>
    /// A step that has neither a button nor two neighbours to swap would lock the player in: the board may have changed
    /// since the lesson was written.
    /// </summary>
    private static bool CanBeDone(LessonStep step)
    {
        if (step.isSkipButton || CanUsePower(step))
            return true;
        var needsNoSwap = step.isHint || step.Mode == LessonMode.tap;
        var cells = needsNoSwap ? [] : LessonCells.Find(step.WorkBlocks);
        if (
            cells.Exists(cell => cell.Neighbours.Exists(next => cells.Contains(next) && BoardInput.CanSwap(cell, next)))
        )
            return true;
        Log.Warn($"The lesson of level {UserProfile.CurrentLevel} has a step that cannot be done; it ends");
        return false;
    }

    internal static bool CanBegin(Lesson? lesson) =>
        lesson?._HelpContent.FirstOrDefault() is { } first && CanBeDone(first);

    private void Darken()
    {
        if (Templates.Load("Prefabs/GamePlay/BlackBgHelp") is not { } template)
            return;
        var darkness = template.Spawn(lessonRoot);
        darkness.AnchoredPosition3 = new Vector3(darkness.AnchoredPosition, 0);
    }

    /// <summary>Lets the player touch the cells of the swap and no others.</summary>
    private void PrepareSwap(LessonStep step)
    {
        // A hint needs no touch. A taught power needs its button first, and Aim opens the cells.
        var needsNoCells = step.isHint || step.Power > 0;
        var cells = needsNoCells ? [] : LessonCells.Find(step.WorkBlocks);
        ChooseDrag(cells);
        LessonCells.RestrictTouchTo(cells);
    }

    /// <summary>Text, buttons and hand come one after the other.</summary>
    private void StartParts(LessonStep step)
    {
        if (step.isTextBox)
            StartRoutine(nameof(ShowTextBox), step._TextBox);
        if (step.isSkipButton)
            StartRoutine(nameof(AddSkipButton), step.SkpiButtonPossition);
        if (step.isHandAnim)
            StartRoutine(nameof(ShowHand));
        if (step.Power > 0)
            CallLater(nameof(OfferPower), PowerDelay);
        CallLater(nameof(RaiseStep), LayerDelay);
    }

    /// <summary>
    /// The text box comes a moment later than the rest of the step, and has to be above the board, too.
    /// </summary>
    public void RaiseStep()
    {
        if (lessonRoot != null)
            lessonRoot.SetLayer(SceneLayers.Flight, withChildren: true);
    }

    /// <summary>The player has made the swap of a step that is not the last.</summary>
    public void FinishStep()
    {
        if (isOver)
            return;
        OrientationDetector.Instance.LockOrientation(isHard: true);
        InputController.Instance.DisableInput();
        RemoveStep();
        // This is called twice after a swap without a match, as the sweets swap back.
        StopRoutine(nameof(StartNextStep));
        StartRoutine(nameof(StartNextStep), LongStepDelays.GetValueOrDefault(UserProfile.CurrentLevel, StepDelay));
    }

    /// <summary>Waits for the end of the move: the sweets of the next step may still be falling.</summary>
    private IEnumerator<Wait> StartNextStep(float delay)
    {
        var due = Clock.Now + delay;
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
        while (Clock.Now < due)
            yield return Wait.Frame;
        ShowStep();
    }

    /// <summary>Fades out what the step shows, and gives the board back to the player.</summary>
    private void RemoveStep(bool keepsHand = false)
    {
        ReleaseBoard(keepsHand);
        if (lessonRoot == null)
            return;
        foreach (var part in lessonRoot.Children)
            FadeAway(part);
    }

    private void ReleaseBoard(bool keepsHand = false)
    {
        GirlCharacter.SetHidden(false);
        light.LowerCells(Board);
        LessonCells.AllowTouchEverywhere();
        if (!keepsHand)
            RemoveHand();
        // Not earlier: what was lit would be dark for a moment, and then bright again as the darkness goes.
        CallLater(nameof(TurnOffLight), FadeTime);
    }

    public void TurnOffLight() => light.TurnOff();

    private static void FadeAway(SceneObject part)
    {
        part.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        Destroy(part, FadeTime);
    }

    // ---- The end ----

    /// <summary>Ends the lesson: after its last swap, by its button, or because no step is left.</summary>
    public void FinishLesson()
    {
        if (isOver)
            return;
        // When PanelHider is removed, it brings back the panels and places the chosen boosts. After a quick swap it has
        // not been added yet.
        if (lessonRoot != null && lessonRoot.Get<PanelHider>() == null)
            HidePanels();
        RestoreScreen();
        // The clock of the level waits for the end of the lesson.
        if (Board != null)
            Board.LevelClock.StartTimer();
        HintFinder.ResumeHints();
        InputController.Instance.DisableInputFor(0.5f);
        Destroy(this, RemovalDelay);
        CallLater(nameof(ReportEnd), EndDelay);
    }

    /// <summary>The player leaves the level in the middle of the lesson.</summary>
    public void Abort()
    {
        if (!isOver)
            RestoreScreen();
        light.TurnOff();
        ReportEnd();
        Destroy(this);
    }

    /// <summary>Tells the board that the lesson has ended, and shows the advertising banner.</summary>
    public void ReportEnd()
    {
        if (Board != null)
            Board.EndLesson();
        BannerAdController.ShowBanner();
    }

    /// <summary>Removes all that the lesson shows, and opens what it has shut.</summary>
    private void RestoreScreen()
    {
        isOver = true;
        StopAllRoutines();
        CancelCalls();
        ReleaseBoard();
        // The panels come back with this, as PanelHider stands on this object.
        if (lessonRoot != null)
            FadeAway(lessonRoot);
        if (Board != null)
            Board.StopTeachingPower();
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>Slides the panels of powers and settings out. They stay active, so that they can come back.</summary>
    public void HidePanels()
    {
        if (lessonRoot == null)
            return;
        lessonRoot.Add<PanelHider>();
        var screen = LevelScreen.Instance!;
        if (screen.PowerPanelBottom != null)
            screen.PowerPanelBottom.SetActive(true);
        if (screen.SettingsPanel != null)
            screen.SettingsPanel.SetActive(true);
    }
}
