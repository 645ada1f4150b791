using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A step that teaches a power: first the bar stands above the darkness and the hand taps a button, then the board is
/// aimed at as always and the hand shows a cell. The step ends when the power has acted.
/// </summary>
public partial class ReadHelp
{
    /// <summary>The bar comes when the panels have made room for the lesson.</summary>
    private const float PowerDelay = 0.3f, PutBackDelay = 0.6f;

    private static bool CanUsePower(HelpContent step) =>
        step.Power > 0 && GamePlayUI.instance!.ButtonOf(step.Power) != null && GamePlay.instance!.PowerUse.CellsFor(step.Power, true).Count > 0;

    public void OfferPower()
    {
        if (isOver || Board == null || CurrentStep is not { Power: > 0 } step) return;
        var screen = GamePlayUI.instance!;
        var button = screen.Teach(step.Power);
        Raise(screen.PowerPanelBottom);
        Board!.TaughtPower = step.Power;
        if (button != null) Point(button, new Vector3(0, -20, 0));
    }

    /// <summary>The taught power waits for its cell.</summary>
    public void Aim()
    {
        var (pointer, step) = (hand, CurrentStep!);
        hand = null;
        FadeStep();
        // The aim notes on which layers it finds things.
        LowerLit();
        hand = pointer;
        var cells = GetBlocksFromBoard(step.WorkBlocks);
        if (cells.Count == 0) cells = GamePlay.instance!.PowerUse.CellsFor(step.Power, true);
        if (cells.Count > 0) Point(cells[0]._Block);
    }

    /// <summary>The player has put the taught power back: the step begins anew.</summary>
    public void AimAgain()
    {
        FadeStep();
        // Between two steps nothing marks the lesson: another power, or a pause, would keep it from ever ending.
        InputController.instance.DisableInput();
        CallLater(nameof(StartHelp), PutBackDelay);
    }

    /// <summary>The taught power is on its way.</summary>
    public void StopPointing()
    {
        if (hand != null) Destroy(hand);
    }

    private void Point(SceneObject at, Vector3 offset = default)
    {
        if (hand == null) return;
        hand!.SetActive(true);
        HandPictures.Prepare(hand, helpDialog == null ? "" : helpDialog.Require<helpBox>().handDownSprite);
        hand.SetParent(at);
        hand.AnchoredPosition3 = offset;
        hand.GetOrAdd<SortingGroup>().SortingOrder = HandOrder;
        hand.SetLayer(SceneLayers.Lifted, true);
        StopRoutine(nameof(TapWithHand));
        StartRoutine(nameof(TapWithHand));
    }

    public IEnumerator<Wait> TapWithHand()
    {
        while (hand != null)
        {
            HandPictures.Press(hand!, true);
            yield return Wait.Seconds(0.35f);
            if (hand == null) yield break;
            HandPictures.Press(hand!, false);
            yield return Wait.Seconds(0.5f);
        }
    }
}
