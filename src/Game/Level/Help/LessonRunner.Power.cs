using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Shows a step that teaches a power. First the bar of powers is bright and the hand taps a button. When the player has
/// tapped it, too, the hand shows a cell. The step ends when the power has acted.
/// </summary>
public partial class LessonRunner
{
    /// <summary>Seconds until the bar comes back, after the lesson has slid it out with the other panels.</summary>
    private const float PowerDelay = 0.3f;

    /// <summary>Seconds until the step begins anew, when the player has put the power back.</summary>
    private const float PutBackDelay = 0.6f;

    /// <summary>The hand taps on the lower part of the button, so that the player sees the power.</summary>
    private static readonly Vector3 PlaceOnButton = new(0, -20, 0);

    public void OfferPower()
    {
        if (isOver || Board == null || CurrentStep is not { Power: > 0 } step)
            return;
        var screen = LevelScreen.Instance!;
        screen.PowerBar.Unlock(step.Power);
        screen.ShowPowerPanel();
        var button = screen.PowerBar.ButtonOf(step.Power);
        light.LightPanel(screen.PowerPanelBottom);
        Board.LessonCourse.Teach(step.Power);
        if (button != null)
            hand.PointAt(button, PlaceOnButton);
    }

    /// <summary>
    /// The player has tapped the power, which now waits for a cell: removes the darkness of the step, and shows a cell.
    /// </summary>
    public void OnPowerArmed()
    {
        var step = CurrentStep!;
        RemoveStep(keepsHand: true);
        // At once: aiming a power remembers the layers of all that it lights up, and puts them back later.
        light.TurnOff();
        var cells = LessonCells.Find(step.WorkCells);
        if (cells.Count == 0)
            cells = Board.Instance!.PowerTargets.CellsFor(step.Power, isLesson: true);
        if (cells.Count > 0)
            hand.PointAt(cells[0].Tile);
    }

    /// <summary>The player has put the taught power back: the step begins anew.</summary>
    public void OnPowerPutBack()
    {
        RemoveStep();
        // If the player armed another power now, or paused the level, the lesson would never end.
        InputController.Instance.DisableInput();
        CallLater(nameof(ShowStep), PutBackDelay);
    }

    /// <summary>The player has tapped a cell, and the taught power strikes it.</summary>
    public void OnPowerUsed() => hand.Remove();
}
