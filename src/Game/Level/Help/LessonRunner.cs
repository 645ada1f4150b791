using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Runs the lesson of a level on its board: each step darkens the screen, lifts some sweets out of the dark, and lets
/// only its work cells be touched. The player's swap ends the step; the board calls <see cref="FinishStep"/> or
/// <see cref="FinishLesson"/>. However a lesson ends, <see cref="PutEverythingBack"/> does all the clearing up.
/// </summary>
public partial class LessonRunner : Component
{
    private const float PanelDelay = 0.2f, LayerDelay = 0.1f, StatusDelay = 0.35f, RemovalDelay = 0.5f, FadeTime = 0.2f;

    /// <summary>Seconds from a swap to the next step, where something has to be seen first.</summary>
    private static readonly Dictionary<int, float> StepDelays = new() { [321] = 3.5f, [81] = 4.5f };

    /// <summary>Holds all that a step shows.</summary>
    private SceneObject? lessonRoot;

    private SceneObject? textBox;

    internal SceneObject? OkButton { get; private set; }

    internal SceneObject? Hand { get; private set; }

    /// <summary>The sweet that the hand drags.</summary>
    private SceneObject? handParent;

    private Lesson? lesson;

    internal LessonStep? CurrentStep { get; private set; }

    /// <summary>The hand drags downwards, not to the right.</summary>
    private bool isVertical;

    private bool wasPaused;

    private readonly List<(SceneObject Part, int Layer)> raised = [];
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
        Leave();
    }

    protected override void OnStart()
    {
        OrientationDetector.Instance.LockOrientation(true);
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
        var screen = LevelScreen.Instance!;
        lesson = Board == null ? null : Board!.CurrentLesson;
        lessonRoot = new SceneObject(lesson?.HelpName ?? "", screen.Object) { Layer = SceneLayers.Flight };
        lessonRoot.AddRect();
        lessonRoot.LocalPosition = new Vector3(0, 0, -500);
        // Above the sweets that are lifted out of the dark; the dark itself lies far below them.
        lessonRoot.Add<SortingGroup>().SortingOrder = 1;
        ShowStep();
        CloudGateway.Instance.EnableTouch();
        if (!isOver) CallLater(nameof(HidePanels), PanelDelay);
    }

    // ---- A step ----

    /// <summary>Shows the step that the board stands at.</summary>
    public void ShowStep()
    {
        if (isOver || Board == null) return;
        InputController.Instance.DisableInputFor(0.1f);
        Board!.Turn.EndCascade();
        var step = lesson?._HelpContent.ElementAtOrDefault(Board.LessonStepNumber - 1);
        if (step is null || !CanBeDone(step))
        {
            FinishLesson();
            return;
        }

        CurrentStep = step;
        Board.NoteStage(lesson!.Stage, Board.LessonStepNumber);
        RaiseObjectives();
        if (Templates.Load("Prefabs/GamePlay/BlackBgHelp") is { } darkness)
        {
            var dark = darkness.Spawn(lessonRoot);
            dark.AnchoredPosition3 = new Vector3(dark.AnchoredPosition, 0);
        }

        Highlight(step);
        var work = step.isHint || step.Power > 0 ? [] : GetCellsByName(step.WorkBlocks);
        if (work.Count > 0 && work[0].Piece != null)
        {
            handParent = work[0].Piece;
            isVertical = work.Count > 1 && IsVerticalSwap(work[0], work[1]);
        }

        RestrictTouchTo(work);
        if (step.isTextBox) StartRoutine(nameof(ShowTextBox), step._TextBox);
        if (step.isSkipButton) StartRoutine(nameof(AddSkipButton), step.SkpiButtonPossition);
        if (step.isHandAnim) StartRoutine(nameof(ShowHand));
        if (step.Power > 0) CallLater(nameof(OfferPower), PowerDelay);
        CallLater(nameof(SetLayer), LayerDelay);
        // While the player reads, the window may be turned.
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    /// <summary>The player has made the swap of a step that is not the last.</summary>
    public void FinishStep()
    {
        if (isOver) return;
        OrientationDetector.Instance.LockOrientation(true);
        InputController.Instance.DisableInput();
        FadeStep();
        // A swap without a match comes twice, there and back.
        StopRoutine(nameof(StartNextStep));
        StartRoutine(nameof(StartNextStep), StepDelays.GetValueOrDefault(UserProfile.CurrentLevel, 1.7f));
    }

    /// <summary>Not before the move has ended: the next step's sweets may still be falling.</summary>
    private IEnumerator<Wait> StartNextStep(float delay)
    {
        var due = Clock.Now + delay;
        yield return Wait.Frame;
        while (!InputController.IsInputEnabled) yield return Wait.Frame;
        if (Board == null || Board.IsGameOver || Board.IsWon)
        {
            FinishLesson();
            yield break;
        }

        InputController.Instance.DisableInput();
        HintFinder.PauseHints();
        while (Clock.Now < due) yield return Wait.Frame;
        ShowStep();
    }

    // ---- The end ----

    /// <summary>Ends the lesson: after its last swap, by its button, or because no step is left.</summary>
    public void FinishLesson()
    {
        if (isOver) return;
        // PanelHider brings the panels and chosen boosts back when it goes. A quick swap is made before it has been added.
        if (lessonRoot != null && lessonRoot.Get<PanelHider>() == null) HidePanels();
        PutEverythingBack();
        // The clock of the level waits for the end of the lesson.
        if (Board != null) Board.LevelClock.StartTimer();
        HintFinder.ResumeHints();
        InputController.Instance.DisableInputFor(0.5f);
        Destroy(this, RemovalDelay);
        CallLater(nameof(ResetLessonState), StatusDelay);
    }

    /// <summary>The player leaves the level in the middle of the lesson.</summary>
    public void Leave()
    {
        if (!isOver) PutEverythingBack();
        LowerLit();
        ResetLessonState();
        Destroy(this);
    }

    public void ResetLessonState()
    {
        if (Board != null)
        {
            (Board!.LessonStepNumber, Board.CurrentLesson) = (0, null);
            Board.NoteStage(lesson?.Stage ?? "", 0);
        }

        BannerAdController.ShowBanner();
    }

    /// <summary>The one clean-up of every way out.</summary>
    private void PutEverythingBack()
    {
        isOver = true;
        StopAllRoutines();
        CancelCalls();
        ClearStep();
        // The panels come back when it is gone: PanelHider goes with it.
        if (lessonRoot != null) FadeAway(lessonRoot);

        if (Board != null) Board!.TaughtPower = 0;
        if (LevelScreen.Instance != null) LevelScreen.Instance.EndHelp();
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    private void FadeStep()
    {
        ClearStep();
        if (lessonRoot == null) return;
        foreach (var part in lessonRoot.Children) FadeAway(part);
    }

    private static void FadeAway(SceneObject part)
    {
        part.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        Destroy(part, FadeTime);
    }

    private void ClearStep()
    {
        GirlCharacter.SetHidden(false);
        LowerCells();
        AllowTouchEverywhere();
        if (Hand != null) Destroy(Hand);
        // Before that it would be as dark as the rest, and then bright again.
        CallLater(nameof(LowerLit), FadeTime);
    }

    // ---- The screen around the board ----

    public void SetLayer()
    {
        if (lessonRoot != null) lessonRoot.SetLayer(SceneLayers.Flight, true);
    }

    public void HidePanels()
    {
        if (lessonRoot == null) return;
        lessonRoot.Add<PanelHider>();
        var screen = LevelScreen.Instance!;
        if (screen.PowerPanelBottom != null) screen.PowerPanelBottom.SetActive(true);
        if (screen.SettingsPanel != null) screen.SettingsPanel.SetActive(true);
    }

    /// <summary>The player should see what all this is for.</summary>
    private void RaiseObjectives()
    {
        var screen = LevelScreen.Instance!;
        Raise(screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent);
        if (Board!.Goals.IsOpen(Objective.Score)) RaiseInHead("star-panel", "score", "target");
        // "Time" is as dark as what it stands on, so that has to be lit, too.
        if (LevelScreen.IsTimed) Raise(screen.TopPanel);
        if (!Board.Boss.IsInLevel) return;
        Raise(screen.BossObjectiveContainer);
        Raise(screen.BossCharacter);
        Raise(screen.TopPanel == null ? null : screen.TopPanel.Find("bossObj"));
    }

    private void RaiseInHead(params string[] parts)
    {
        var head = LevelScreen.Instance!.TopPanel;
        foreach (var part in parts) Raise(head == null ? null : head.Find("Main-Panel/" + part));
    }

    private void Raise(SceneObject? panel)
    {
        if (panel == null) return;
        foreach (var part in panel.SelfAndBelow())
        {
            if (part.Layer == SceneLayers.Lifted) continue;
            raised.Add((part, part.Layer));
            part.Layer = SceneLayers.Lifted;
        }
    }

    public void LowerLit()
    {
        foreach (var (part, layer) in raised)
            if (part != null) part.Layer = layer;
        raised.Clear();
    }
}
