using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a step of a lesson: darkens the screen, keeps bright what the step is about, and brings a text, a button and a
/// hand. The player can touch only the cells that the step needs.
/// </summary>
internal sealed class LessonView
{
    /// <summary>LessonRunner.FadingTime is a little longer.</summary>
    private const float FadeTime = 0.2f;

    /// <summary>Seconds from a tap on the button that skips the lesson until the lesson ends.</summary>
    private const float SkipDelay = 0.3f;

    /// <summary>In front of everything on the board.</summary>
    private const float Depth = -500;

    private readonly LessonRunner runner;

    /// <summary>Holds the darkness, the text box and the button of a step.</summary>
    private readonly SceneObject root;

    private readonly LessonBox box;

    private readonly LessonLight light = new();

    /// <param name="name">A name for the object that holds the lesson.</param>
    internal LessonView(LessonRunner runner, string name)
    {
        this.runner = runner;
        Hand = new LessonHand(runner);
        root = new SceneObject(name, LevelScreen.Instance!.Object) { Layer = SceneLayers.Flight };
        root.GetOrAddRect();
        root.LocalPosition = new Vector3(0, 0, Depth);
        // Text and button lie above the bright sweets. The darkness lies far below them, by an order of its own.
        root.Add<SortingGroup>().SortingOrder = 1;
        root.Add<LessonFocus>();
        box = root.Add<LessonBox>();
        box.Skipped += () => runner.CallLater(nameof(runner.FinishLesson), SkipDelay);
    }

    internal LessonHand Hand { get; }

    internal SceneObject? SkipButton => box.SkipButton;

    internal void ShowStep(LessonStep step, Board board)
    {
        Templates.Load("Prefabs/GamePlay/BlackBgHelp")?.Spawn(root);
        light.LightGoals(LevelScreen.Instance!, board);
        light.LightCells(step, board);

        // A hint needs no touch. A taught power needs its button first, and arming it opens the cells.
        var needsNoCells = step.IsHint || step.Power > 0;
        var cellsToSwap = needsNoCells ? [] : LessonCells.Find(step.WorkCells);
        LessonCells.RestrictTouchTo(cellsToSwap);

        box.Show(step, Hand);
        if (step.HasHand)
            runner.StartRoutine(Hand.ShowSwap(cellsToSwap));
    }

    /// <summary>The player needs this panel for the step, so it is bright, too.</summary>
    internal void Light(SceneObject? panel) => light.Light(panel);

    // ---- The end of a step ----

    /// <summary>The step is over, or begins anew.</summary>
    internal void RemoveStep()
    {
        Hand.Remove();
        FadeOutAndUnlockBoard(root.Children);
    }

    /// <summary>
    /// The taught power is armed. That darkens the board in its own way, and lights the cells that the power fits.
    /// </summary>
    internal void ClearForAiming()
    {
        FadeOutAndUnlockBoard(root.Children);
        // At once: the aim remembers the layers of all that it lights, and puts them back later.
        light.TurnOff();
    }

    /// <summary>The lesson has ended.</summary>
    internal void Remove()
    {
        Hand.Remove();
        FadeOutAndUnlockBoard([root]);
    }

    /// <summary>Fades out the darkness with all that lies on it, and gives the board back to the player.</summary>
    private void FadeOutAndUnlockBoard(IEnumerable<SceneObject> parts)
    {
        GirlCharacter.SetHidden(false);
        LessonCells.AllowTouchEverywhere();
        // Not earlier: what was lit would be dark for a moment, and then bright again as the darkness goes.
        runner.CallLater(nameof(runner.TurnOffLight), FadeTime);
        foreach (var part in parts)
        {
            part.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
            EngineObject.Destroy(part, FadeTime);
        }
    }

    /// <summary>Called by <see cref="LessonRunner.TurnOffLight"/>, as only a component can wait.</summary>
    internal void TurnOffLight() => light.TurnOff();
}
