using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Runs the lesson of a level on its board: each step darkens the screen, lifts some sweets out of the dark, and lets
/// only its work cells be touched. The player's swap ends the step; the board calls <see cref="finishAndStartNext"/> or
/// <see cref="finishThisHelp"/>. However a lesson ends, <see cref="PutEverythingBack"/> does all the clearing up.
/// </summary>
public partial class ReadHelp : Component
{
    private const float PanelDelay = 0.2f, LayerDelay = 0.1f, StatusDelay = 0.35f, RemovalDelay = 0.5f, FadeTime = 0.2f;

    /// <summary>Seconds from a swap to the next step, where something has to be seen first.</summary>
    private static readonly Dictionary<int, float> StepDelays = new() { [321] = 3.5f, [81] = 4.5f };

    public SceneObject? helpRoot, hand, okBtn, helpDialog, HandParent;
    public HelpDetails? currentLevelHelpDetails;
    public HelpContent? CurrentStep;
    public bool isHintLevel, isVerDir, PauseCalled;

    private readonly List<(SceneObject Part, int Layer)> raised = [];
    private bool isOver;

    private static GamePlay? Board => GamePlay.instance;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChangedEvent;
        OrientationDetector.OnAppPauseResumeHandle += CallFromPause;
        Touches.Up += OnTouchUpEvent;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChangedEvent;
        OrientationDetector.OnAppPauseResumeHandle -= CallFromPause;
        Touches.Up -= OnTouchUpEvent;
        Leave();
    }

    protected override void OnStart()
    {
        OrientationDetector.instance.LockOrientation(true);
        MatchIndicator.PauseHints();
        InputController.instance.DisableInput();
        var screen = GamePlayUI.instance!;
        currentLevelHelpDetails = Board == null ? null : Board!.currentLevelHelpDetails;
        helpRoot = new SceneObject(currentLevelHelpDetails?.HelpName ?? "", screen.Object) { Layer = SceneLayers.Flight };
        helpRoot.AddRect();
        helpRoot.LocalPosition = new Vector3(0, 0, -500);
        // Above the sweets that are lifted out of the dark; the dark itself lies far below them.
        helpRoot.Add<SortingGroup>().SortingOrder = 1;
        StartHelp();
        DataBaseManager.instance.EnableAllowTouch();
        if (!isOver) CallLater(nameof(AddHidePower), PanelDelay);
    }

    // ---- A step ----

    /// <summary>Shows the step that the board stands at.</summary>
    public void StartHelp()
    {
        if (isOver || Board == null) return;
        InputController.instance.DisableInputForDelay(0.1f);
        Board!.isAutoMatchOn = false;
        var step = currentLevelHelpDetails?._HelpContent.ElementAtOrDefault(Board.CurrentHelpStep - 1);
        if (step is null || !CanBeDone(step))
        {
            finishThisHelp();
            return;
        }

        (CurrentStep, isHintLevel) = (step, step.isHint);
        Board.NoteStage(currentLevelHelpDetails!.Stage, Board.CurrentHelpStep);
        RaiseObjectives();
        if (Templates.Load("Prefabs/GamePlay/BlackBgHelp") is { } darkness)
        {
            var dark = darkness.Spawn(helpRoot);
            dark.AnchoredPosition3 = new Vector3(dark.AnchoredPosition, 0);
        }

        Highlight(step);
        var work = step.isHint || step.Power > 0 ? [] : GetBlocksFromBoard(step.WorkBlocks);
        if (work.Count > 0 && work[0]._Candy != null)
        {
            HandParent = work[0]._Candy;
            isVerDir = work.Count > 1 && isVerticleDirection(work[0], work[1]);
        }

        DisableCollider(work);
        if (step.isTextBox) StartRoutine(nameof(SetHelpTextBox), step._TextBox);
        if (step.isSkipButton) StartRoutine(nameof(GenerateSkipBtn), step.SkpiButtonPossition);
        if (step.isHandAnim) StartRoutine(nameof(SetHandAnim));
        if (step.Power > 0) CallLater(nameof(OfferPower), PowerDelay);
        CallLater(nameof(setLayer), LayerDelay);
        // While the player reads, the window may be turned.
        OrientationDetector.instance.UnlockOrientation(true);
    }

    /// <summary>The player has made the swap of a step that is not the last.</summary>
    public void finishAndStartNext()
    {
        if (isOver) return;
        OrientationDetector.instance.LockOrientation(true);
        InputController.instance.DisableInput();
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
        while (!InputController.canInput) yield return Wait.Frame;
        if (Board == null || Board.gameOver || Board.gameComplete)
        {
            finishThisHelp();
            yield break;
        }

        InputController.instance.DisableInput();
        MatchIndicator.PauseHints();
        while (Clock.Now < due) yield return Wait.Frame;
        StartHelp();
    }

    // ---- The end ----

    /// <summary>Ends the lesson: after its last swap, by its button, or because no step is left.</summary>
    public void finishThisHelp()
    {
        if (isOver) return;
        // PowerHide brings the panels and chosen boosts back when it goes. A quick swap is made before it has been added.
        if (helpRoot != null && helpRoot.Get<PowerHide>() == null) AddHidePower();
        PutEverythingBack();
        // The clock of the level waits for the end of the lesson.
        if (Board != null) Board.LevelClock.startTimer();
        MatchIndicator.ResumeHints();
        InputController.instance.DisableInputForDelay(0.5f);
        Destroy(this, RemovalDelay);
        CallLater(nameof(ResetHelpStatus), StatusDelay);
    }

    /// <summary>The player leaves the level in the middle of the lesson.</summary>
    public void Leave()
    {
        if (!isOver) PutEverythingBack();
        LowerLit();
        ResetHelpStatus();
        Destroy(this);
    }

    public void ResetHelpStatus()
    {
        if (Board != null)
        {
            (Board!.CurrentHelpStep, Board.currentLevelHelpDetails) = (0, null);
            Board.NoteStage(currentLevelHelpDetails?.Stage ?? "", 0);
        }

        if (GamePlayInput.instance != null) GamePlayInput.instance.isHelpOnScreen = false;
        BannerAdController.LoadBannerAd();
    }

    /// <summary>The one clean-up of every way out.</summary>
    private void PutEverythingBack()
    {
        isOver = true;
        StopAllRoutines();
        CancelCalls();
        ClearStep();
        // The panels come back when it is gone: PowerHide goes with it.
        if (helpRoot != null) FadeAway(helpRoot);

        if (Board != null) Board!.TaughtPower = 0;
        if (GamePlayUI.instance != null) GamePlayUI.instance.isHelpOnScreen = false;
        OrientationDetector.instance.UnlockOrientation(true);
    }

    private void FadeStep()
    {
        ClearStep();
        if (helpRoot == null) return;
        foreach (var part in helpRoot.Children) FadeAway(part);
    }

    private static void FadeAway(SceneObject part)
    {
        part.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        Destroy(part, FadeTime);
    }

    private void ClearStep()
    {
        Girl_Character.SetHidden(false);
        NoramlBlocks();
        EnableCollider();
        if (hand != null) Destroy(hand);
        // Before that it would be as dark as the rest, and then bright again.
        CallLater(nameof(LowerLit), FadeTime);
    }

    // ---- The screen around the board ----

    public void setLayer()
    {
        if (helpRoot != null) helpRoot.SetLayer(SceneLayers.Flight, true);
    }

    public void AddHidePower()
    {
        if (helpRoot == null) return;
        helpRoot.Add<PowerHide>();
        var screen = GamePlayUI.instance!;
        if (screen.PowerPanelBottom != null) screen.PowerPanelBottom.SetActive(true);
        if (screen.SettingsPanel != null) screen.SettingsPanel.SetActive(true);
    }

    /// <summary>The player should see what all this is for.</summary>
    private void RaiseObjectives()
    {
        var screen = GamePlayUI.instance!;
        Raise(screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent);
        if (Board!.Goals.IsOpen(Objective.Score)) RaiseInHead("star-panel", "score", "target");
        // "Time" is as dark as what it stands on, so that has to be lit, too.
        if (GamePlayUI.IsTimed) Raise(screen.TopPanel);
        if (!screen.isBossLevel) return;
        Raise(screen.BossObjectiveContainer);
        Raise(screen.BossCharacter);
        Raise(screen.TopPanel == null ? null : screen.TopPanel.Find("bossObj"));
    }

    private void RaiseInHead(params string[] parts)
    {
        var head = GamePlayUI.instance!.TopPanel;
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
