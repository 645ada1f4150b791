using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Teaches a power, as one step of a lesson. First the bar of powers is bright, and the hand taps a button. When the
/// player has tapped it, too, the hand shows a cell. The step ends when the power has acted.
/// </summary>
internal sealed class PowerLesson(LessonRunner runner, LessonView view, LessonStep step)
{
    /// <summary>Seconds until the bar comes back, after the lesson has slid it out with the other panels.</summary>
    private const float BarDelay = PowerPanel.SlideTime;

    /// <summary>Seconds until the step begins anew, when the player has put the power back.</summary>
    private const float DisarmDelay = 0.6f;

    /// <summary>The hand taps on the lower part of the button, so that the player sees the power.</summary>
    private static readonly Vector3 PlaceOnButton = new(0, -20, 0);

    internal IEnumerator<Wait> OfferPower()
    {
        yield return Wait.Seconds(BarDelay);
        var screen = LevelScreen.Instance!;
        screen.PowerBar.Unlock(step.Power);
        screen.ShowPowerPanel();
        view.Light(screen.PowerPanelBottom);
        Board.Instance!.LessonCourse.StartTeaching(step.Power);
        if (screen.PowerBar.ButtonOf(step.Power) is { } button)
            view.Hand.PointAt(button, PlaceOnButton);
    }

    /// <summary>The player has tapped the power, which now waits for a cell.</summary>
    internal void OnArmed()
    {
        view.ClearForAiming();
        var cells = LessonCells.Find(step.WorkCells);
        if (cells.Count == 0)
            cells = Board.Instance!.PowerTargets.CellsFor(step.Power, isLesson: true);
        if (cells.Count > 0)
            view.Hand.PointAt(cells[0].Tile);
    }

    /// <summary>The player has put the power back: the step begins anew.</summary>
    internal void OnDisarmed()
    {
        view.RemoveStep();
        // If the player armed another power now, or paused the level, the lesson would never end. ShowStep opens the
        // input again.
        InputController.Instance.DisableInput();
        runner.CallLater(nameof(runner.ShowStep), DisarmDelay);
    }

    /// <summary>The player has tapped a cell. When the power has struck it, the board finishes the step.</summary>
    internal void OnUsed() => view.Hand.Remove();
}
