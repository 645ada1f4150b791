using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the steps of a lesson one after the other. Each one ends when the player has made its swap, and the board
/// calls <see cref="FinishStep"/>.
/// </summary>
public partial class LessonRunner
{
    /// <summary>Seconds until the text box of a step is there, which comes a moment later than the rest.</summary>
    private const float TextBoxTime = 0.1f;

    /// <summary>Seconds without input at the beginning of a step, while its parts come in.</summary>
    private const float NoInputTime = 0.1f;

    /// <summary>Seconds from a swap to the next step.</summary>
    private const float StepDelay = 1.7f;

    /// <summary>
    /// The same for levels that need longer, by their numbers: there the player has to see what the swap does.
    /// </summary>
    private static readonly Dictionary<int, float> LongStepDelays = new() { [81] = 4.5f, [321] = 3.5f };

    internal LessonStep? CurrentStep { get; private set; }

    /// <summary>Shows the step that the board has reached, or ends the lesson if there is none.</summary>
    public void ShowStep()
    {
        if (isOver || Board == null)
            return;
        InputController.Instance.DisableInputFor(NoInputTime);
        Board.Cascade.End();
        var step = lesson?.Steps.ElementAtOrDefault(Board.LessonCourse.StepNumber - 1);
        if (step is null || !LessonCheck.CanBeDone(step))
        {
            FinishLesson();
            return;
        }

        CurrentStep = step;
        Board.LessonCourse.NoteStepShown(lesson!);
        light.LightGoals(LevelScreen.Instance!, Board);
        Darken();
        litCells.Light(step, Board);
        var swap = FindSwap(step);
        LessonCells.RestrictTouchTo(swap);
        StartParts(step, swap);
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

    /// <summary>The cells that the player may touch, so that there is only this swap.</summary>
    private static List<Cell> FindSwap(LessonStep step)
    {
        // A hint needs no touch. A taught power needs its button first, and OnPowerArmed opens the cells.
        var needsNoCells = step.IsHint || step.Power > 0;
        return needsNoCells ? [] : LessonCells.Find(step.WorkCells);
    }

    /// <summary>Text, buttons and hand come one after the other.</summary>
    private void StartParts(LessonStep step, List<Cell> swap)
    {
        if (step.HasTextBox)
            StartRoutine(box!.ShowText(step.TextBox, hand));
        if (step.HasSkipButton)
            StartRoutine(box!.AddSkipButton(step));
        if (step.HasHand)
            StartRoutine(hand.ShowSwap(swap));
        if (step.Power > 0)
            CallLater(nameof(OfferPower), PowerDelay);
        CallLater(nameof(RaiseStep), TextBoxTime);
    }

    /// <summary>Lifts all parts of the step above the board, now that the text box is among them.</summary>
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
        litCells.Lower();
        LessonCells.AllowTouchEverywhere();
        if (!keepsHand)
            hand.Remove();
        // Not earlier: what was lit would be dark for a moment, and then bright again as the darkness goes.
        CallLater(nameof(TurnOffLight), FadeTime);
    }

    public void TurnOffLight() => light.TurnOff();
}
