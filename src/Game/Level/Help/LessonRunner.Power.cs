using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A step that teaches a power: first the bar stands above the darkness and the hand taps a button, then the board is
/// aimed at as always and the hand shows a cell. The step ends when the power has acted.
/// </summary>
public partial class LessonRunner
{
    /// <summary>The bar comes when the panels have made room for the lesson.</summary>
    private const float PowerDelay = 0.3f, PutBackDelay = 0.6f;

    private static bool CanUsePower(LessonStep step) =>
        step.Power > 0 && LevelScreen.Instance!.ButtonOf(step.Power) != null && Board.Instance!.PowerUse.CellsFor(step.Power, true).Count > 0;

    public void OfferPower()
    {
        if (isOver || Board == null || CurrentStep is not { Power: > 0 } step) return;
        var screen = LevelScreen.Instance!;
        var button = screen.Teach(step.Power);
        Raise(screen.PowerPanelBottom);
        Board!.TaughtPower = step.Power;
        if (button != null) Point(button, new Vector3(0, -20, 0));
    }

    /// <summary>The taught power waits for its cell.</summary>
    public void Aim()
    {
        var (pointer, step) = (Hand, CurrentStep!);
        Hand = null;
        FadeStep();
        // The aim notes on which layers it finds things.
        LowerLit();
        Hand = pointer;
        var cells = GetCellsByName(step.WorkBlocks);
        if (cells.Count == 0) cells = Board.Instance!.PowerUse.CellsFor(step.Power, true);
        if (cells.Count > 0) Point(cells[0].Tile);
    }

    /// <summary>The player has put the taught power back: the step begins anew.</summary>
    public void AimAgain()
    {
        FadeStep();
        // Between two steps nothing marks the lesson: another power, or a pause, would keep it from ever ending.
        InputController.Instance.DisableInput();
        CallLater(nameof(ShowStep), PutBackDelay);
    }

    /// <summary>The taught power is on its way.</summary>
    public void StopPointing()
    {
        if (Hand != null) Destroy(Hand);
    }

    private void Point(SceneObject at, Vector3 offset = default)
    {
        if (Hand == null) return;
        Hand!.SetActive(true);
        HandPictures.Prepare(Hand, textBox == null ? "" : textBox.Require<LessonTextBox>().HandDownSprite);
        Hand.SetParent(at);
        Hand.AnchoredPosition3 = offset;
        Hand.GetOrAdd<SortingGroup>().SortingOrder = HandOrder;
        Hand.SetLayer(SceneLayers.Lifted, true);
        StopRoutine(nameof(TapWithHand));
        StartRoutine(nameof(TapWithHand));
    }

    public IEnumerator<Wait> TapWithHand()
    {
        while (Hand != null)
        {
            HandPictures.Press(Hand!, true);
            yield return Wait.Seconds(0.35f);
            if (Hand == null) yield break;
            HandPictures.Press(Hand!, false);
            yield return Wait.Seconds(0.5f);
        }
    }
}
