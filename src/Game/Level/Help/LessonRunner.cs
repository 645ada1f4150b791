using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the lesson with which a level begins. Each step darkens the screen, keeps some sweets bright, and lets the
/// player touch only the cells that it needs. When the player has made the swap, the board calls
/// <see cref="FinishStep"/> or <see cref="FinishLesson"/>. However a lesson ends, <see cref="PutEverythingBack"/>
/// clears up after it.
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

    /// <summary>Holds the darkness, the text box and the button of a step.</summary>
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

    /// <summary>What the lesson has lifted above the darkness, and the layers to which it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> raised = [];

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
        Leave();
    }

    protected override void OnStart()
    {
        OrientationDetector.Instance.LockOrientation(isHard: true);
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
        var screen = LevelScreen.Instance!;
        lesson = Board == null ? null : Board!.CurrentLesson;
        lessonRoot = new SceneObject(lesson?.HelpName ?? "", screen.Object) { Layer = SceneLayers.Flight };
        lessonRoot.AddRect();
        lessonRoot.LocalPosition = new Vector3(0, 0, -500);
        // Text and button lie above the bright sweets. The darkness lies far below them, by an order of its own.
        lessonRoot.Add<SortingGroup>().SortingOrder = 1;
        ShowStep();
        CloudGateway.Instance.EnableTouch();
        // The first step may have been impossible, and has ended the lesson.
        if (!isOver)
            CallLater(nameof(HidePanels), PanelDelay);
    }

    // ---- A step ----

    /// <summary>Shows the step that the board has reached, or ends the lesson if there is none.</summary>
    public void ShowStep()
    {
        if (isOver || Board == null)
            return;
        InputController.Instance.DisableInputFor(0.1f);
        Board!.Turn.EndCascade();
        var step = lesson?._HelpContent.ElementAtOrDefault(Board.LessonStepNumber - 1);
        if (step is null || !CanBeDone(step))
        {
            FinishLesson();
            return;
        }

        CurrentStep = step;
        Board.ShowStage(lesson!);
        RaiseObjectives();
        Darken();
        Highlight(step);
        PrepareWork(step);
        if (step.isTextBox)
            StartRoutine(nameof(ShowTextBox), step._TextBox);
        if (step.isSkipButton)
            StartRoutine(nameof(AddSkipButton), step.SkpiButtonPossition);
        if (step.isHandAnim)
            StartRoutine(nameof(ShowHand));
        if (step.Power > 0)
            CallLater(nameof(OfferPower), PowerDelay);
        CallLater(nameof(RaiseStep), LayerDelay);
        // While the player reads, the window may be turned.
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    private void Darken()
    {
        if (Templates.Load("Prefabs/GamePlay/BlackBgHelp") is not { } template)
            return;
        var darkness = template.Spawn(lessonRoot);
        darkness.AnchoredPosition3 = new Vector3(darkness.AnchoredPosition, 0);
    }

    /// <summary>
    /// Lets the player touch the cells of the swap and no others, and notes where the hand will drag.
    /// </summary>
    private void PrepareWork(LessonStep step)
    {
        // A hint needs no touch. A taught power needs its button first, and Aim opens the cells.
        var needsNoCells = step.isHint || step.Power > 0;
        var work = needsNoCells ? [] : GetCellsByName(step.WorkBlocks);
        if (work.Count > 0 && work[0].Piece != null)
        {
            handParent = work[0].Piece;
            isVertical = work.Count > 1 && IsVerticalSwap(work[0], work[1]);
        }

        RestrictTouchTo(work);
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
        FadeStep();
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
        PutEverythingBack();
        // The clock of the level waits for the end of the lesson.
        if (Board != null)
            Board.LevelClock.StartTimer();
        HintFinder.ResumeHints();
        InputController.Instance.DisableInputFor(0.5f);
        Destroy(this, RemovalDelay);
        CallLater(nameof(TellEnd), EndDelay);
    }

    /// <summary>The player leaves the level in the middle of the lesson.</summary>
    public void Leave()
    {
        if (!isOver)
            PutEverythingBack();
        LowerLit();
        TellEnd();
        Destroy(this);
    }

    /// <summary>Tells the board that the lesson has ended, and shows the advertising banner.</summary>
    public void TellEnd()
    {
        if (Board != null)
            Board!.EndLesson();
        BannerAdController.ShowBanner();
    }

    /// <summary>Removes all that the lesson shows, and opens what it has shut.</summary>
    private void PutEverythingBack()
    {
        isOver = true;
        StopAllRoutines();
        CancelCalls();
        ClearStep();
        // The panels come back with this, as PanelHider stands on this object.
        if (lessonRoot != null)
            FadeAway(lessonRoot);
        if (Board != null)
            Board!.StopTeachingPower();
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    private void FadeStep(bool keepsHand = false)
    {
        ClearStep(keepsHand);
        if (lessonRoot == null)
            return;
        foreach (var part in lessonRoot.Children)
            FadeAway(part);
    }

    private static void FadeAway(SceneObject part)
    {
        part.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        Destroy(part, FadeTime);
    }

    private void ClearStep(bool keepsHand = false)
    {
        GirlCharacter.SetHidden(false);
        LowerCells();
        AllowTouchEverywhere();
        if (Hand != null && !keepsHand)
            Destroy(Hand);
        // Not earlier: what was lit would be dark for a moment, and then bright again as the darkness goes.
        CallLater(nameof(LowerLit), FadeTime);
    }

    // ---- The screen around the board ----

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

    /// <summary>Keeps the goals of the level bright, so that the player sees what the swap is good for.</summary>
    private void RaiseObjectives()
    {
        var screen = LevelScreen.Instance!;
        Raise(screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent);
        if (Board!.Goals.IsOpen(Objective.Score))
            RaiseInHead("star-panel", "score", "target");
        // The time stands on the panel itself, and is only bright together with it.
        if (LevelScreen.IsTimed)
            Raise(screen.TopPanel);
        if (!Board.Boss.IsInLevel)
            return;
        Raise(screen.BossObjectiveContainer);
        Raise(screen.BossCharacter);
        Raise(screen.TopPanel == null ? null : screen.TopPanel.Find("bossObj"));
    }

    private void RaiseInHead(params string[] parts)
    {
        var head = LevelScreen.Instance!.TopPanel;
        foreach (var part in parts)
            Raise(head == null ? null : head.Find("Main-Panel/" + part));
    }

    /// <summary>Lifts an object above the darkness, with all that belongs to it.</summary>
    private void Raise(SceneObject? panel)
    {
        if (panel == null)
            return;
        foreach (var part in panel.SelfAndBelow())
        {
            if (part.Layer == SceneLayers.Lifted)
                continue;
            raised.Add((part, part.Layer));
            part.Layer = SceneLayers.Lifted;
        }
    }

    /// <summary>Puts everything that was lifted back to its layer.</summary>
    public void LowerLit()
    {
        foreach (var (part, layer) in raised)
            if (part != null)
                part.Layer = layer;
        raised.Clear();
    }
}
