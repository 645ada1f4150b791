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
    /// <summary>Seconds from the start of the lesson until the panels slide out.</summary>
    private const float PanelDelay = 0.2f;

    /// <summary>
    /// Seconds from the end of the lesson until the board is told, until the player can move, and until this component
    /// is removed.
    /// </summary>
    private const float EndDelay = 0.35f,
        InputDelay = 0.5f,
        RemovalDelay = 0.5f;

    private const float FadeTime = 0.2f;

    private Lesson? lesson;

    /// <summary>Holds the darkness, the text box and the button of a step.</summary>
    private SceneObject? lessonRoot;

    private readonly LessonLight light = new();

    private readonly LitCells litCells;

    private readonly LessonHand hand;

    /// <summary>Null until the lesson has begun.</summary>
    private LessonBox? box;

    /// <summary>The lesson has ended. The component stays for a moment, until all has faded out.</summary>
    private bool isOver;

    public LessonRunner()
    {
        litCells = new LitCells(light);
        hand = new LessonHand(this);
    }

    private static Board? Board => Board.Instance;

    internal SceneObject? Hand => hand.Object;

    /// <summary>Ends the whole lesson.</summary>
    internal SceneObject? SkipButton => box == null ? null : box.SkipButton;

    protected override void OnDisable() => Abort();

    protected override void OnStart()
    {
        OrientationDetector.Instance.LockOrientation(isHard: true);
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
        lesson = Board == null ? null : Board.LessonCourse.Lesson;
        lessonRoot = MakeRoot(lesson?.Name ?? "");
        box = lessonRoot.Add<LessonBox>();
        box.Runner = this;
        ShowStep();
        CloudWait.Instance.EnableTouch();
        // The first step may have been impossible, and has ended the lesson.
        if (!isOver)
            CallLater(nameof(HidePanels), PanelDelay);
    }

    private static SceneObject MakeRoot(string name)
    {
        const float depth = -500;
        var root = new SceneObject(name, LevelScreen.Instance!.Object) { Layer = SceneLayers.Flight };
        root.AddRect();
        root.LocalPosition = new Vector3(0, 0, depth);
        // Text and button lie above the bright sweets. The darkness lies far below them, by an order of its own.
        root.Add<SortingGroup>().SortingOrder = 1;
        return root;
    }

    // ---- The end ----

    /// <summary>Ends the lesson: after its last swap, by its button, or because no step is left.</summary>
    public void FinishLesson()
    {
        if (isOver)
            return;
        // A quick swap can come before the panels have gone. But only LessonFocus, as it goes, places the chosen
        // boosts.
        HidePanels();
        RestoreScreen();
        // The clock of the level waits for the end of the lesson.
        if (Board != null)
            Board.LevelClock.StartTimer();
        HintFinder.ResumeHints();
        InputController.Instance.DisableInputFor(InputDelay);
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
            Board.LessonCourse.End();
        BannerAdController.ShowBanner();
    }

    /// <summary>Removes all that the lesson shows, and opens what it has shut.</summary>
    private void RestoreScreen()
    {
        isOver = true;
        StopAllRoutines();
        CancelCalls();
        ReleaseBoard();
        // The panels come back with this, as LessonFocus stands on this object.
        if (lessonRoot != null)
            FadeAway(lessonRoot);
        if (Board != null)
            Board.LessonCourse.StopTeaching();
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    private static void FadeAway(SceneObject part)
    {
        part.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        Destroy(part, FadeTime);
    }

    /// <summary>Slides the panels of powers and settings out. They stay active, so that they can come back.</summary>
    public void HidePanels()
    {
        if (lessonRoot == null || lessonRoot.Get<LessonFocus>() != null)
            return;
        lessonRoot.Add<LessonFocus>();
        var screen = LevelScreen.Instance!;
        if (screen.PowerPanelBottom != null)
            screen.PowerPanelBottom.SetActive(true);
        if (screen.SettingsPanel != null)
            screen.SettingsPanel.SetActive(true);
    }
}
