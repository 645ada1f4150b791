using System.Numerics;
using Pelloria.Engine;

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

    private static bool CanUsePower(LessonStep step) =>
        step.Power > 0
        && LevelScreen.Instance!.ButtonOf(step.Power) != null
        && Board.Instance!.PowerUse.CellsFor(step.Power, isLesson: true).Count > 0;

    public void OfferPower()
    {
        if (isOver || Board == null || CurrentStep is not { Power: > 0 } step)
            return;
        var screen = LevelScreen.Instance!;
        var button = screen.Teach(step.Power);
        Raise(screen.PowerPanelBottom);
        Board!.TeachPower(step.Power);
        if (button != null)
            Point(button, new Vector3(0, -20, 0));
    }

    /// <summary>
    /// The player has tapped the power, which now waits for a cell: removes the darkness of the step, and shows a cell.
    /// </summary>
    public void Aim()
    {
        var step = CurrentStep!;
        FadeStep(keepsHand: true);
        // At once: aiming a power remembers the layers of all that it lights up, and puts them back later.
        LowerLit();
        var cells = GetCellsByName(step.WorkBlocks);
        if (cells.Count == 0)
            cells = Board.Instance!.PowerUse.CellsFor(step.Power, isLesson: true);
        if (cells.Count > 0)
            Point(cells[0].Tile);
    }

    /// <summary>The player has put the taught power back: the step begins anew.</summary>
    public void AimAgain()
    {
        FadeStep();
        // If the player armed another power now, or paused the level, the lesson would never end.
        InputController.Instance.DisableInput();
        CallLater(nameof(ShowStep), PutBackDelay);
    }

    /// <summary>The taught power is on its way.</summary>
    public void StopPointing()
    {
        if (Hand != null)
            Destroy(Hand);
    }

    /// <summary>Hangs the hand onto an object and lets it tap there.</summary>
    private void Point(SceneObject at, Vector3 offset = default)
    {
        if (Hand == null)
            return;
        Hand!.SetActive(true);
        HandPictures.Prepare(Hand, textBox == null ? "" : textBox.Require<LessonTextBox>().HandDownSprite);
        Hand.SetParent(at);
        Hand.AnchoredPosition3 = offset;
        Hand.GetOrAdd<SortingGroup>().SortingOrder = HandOrder;
        Hand.SetLayer(SceneLayers.Lifted, withChildren: true);
        StopRoutine(nameof(TapWithHand));
        StartRoutine(nameof(TapWithHand));
    }

    public IEnumerator<Wait> TapWithHand()
    {
        while (Hand != null)
        {
            HandPictures.Press(Hand!, true);
            yield return Wait.Seconds(0.35f);
            if (Hand == null)
                yield break;
            HandPictures.Press(Hand!, false);
            yield return Wait.Seconds(0.5f);
        }
    }
}
