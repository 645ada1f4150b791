/*
 * Swaps the sweets of two cells in two stages. A pick leaves a hand, named by its number, on the
 * block of the cell; the swap later finds both hands by these names, so the start cell must be
 * picked as 1 and the end cell as 2. The swap itself ends by running EndPower, which settles the
 * board.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The swap power exchanges any two sweets, neighbours or not, whether they match then or not.</summary>
public sealed partial class PowerEffects
{
    private const string Hand = "hand";

    /// <summary>
    /// The swap relies on this check, since it takes the candy of both cells as not null.
    /// </summary>
    internal static bool TakesSwapPower(BlockManager cell) =>
        cell.IsPlayable && cell._Candy != null && Trait.Swappable.Has(cell._Candy.Kind());

    /// <summary>A hand takes hold of a picked sweet.</summary>
    /// <param name="number">1 or 2.</param>
    internal void PickUp(BlockManager cell, int number)
    {
        var hand = Templates.Load("Prefabs/GamePlay/swap-power-in-gameplay")?.Spawn(cell._Block);
        if (hand == null) return;
        hand.Name = Hand + Digits(number);
        hand.LocalPosition = new Vector3(0, 0, -9.5f);
        var picture = hand.Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
        picture.DoFade(1, 0.1f).SetEase(Ease.Linear);
    }

    internal IEnumerator<Wait> ReplaceTheseCandiesBySwapPower(BlockManager startBlock, BlockManager endBlock)
    {
        InputController.instance.DisableInput();
        var (first, second) = (startBlock._Candy!, endBlock._Candy!);
        Tween.Stop(first);
        Tween.Stop(second);
        yield return Wait.Frame;
        var (hand, otherHand) = (startBlock._Block.Find(Hand + "1"), endBlock._Block.Find(Hand + "2"));
        Cross(first, second.Position, 1);
        Cross(second, first.Position, -1);
        if (hand != null) Cross(hand, endBlock._Block.Position, 1);
        if (otherHand != null) Cross(otherHand, startBlock._Block.Position, -1);
        // The crossing takes 1 second, so the sweets rest for 0.5 before the hands go.
        yield return Wait.Seconds(1.5f);

        Destroy(hand);
        Destroy(otherHand);
        (startBlock._Candy, endBlock._Candy) = (second, first);
        // Cross kept the depth of each sweet, so it is reset only here.
        foreach (var candy in (SceneObject[])[first, second]) candy.LocalPosition = candy.LocalPosition with { Z = 0 };
        yield return Wait.Frame;
        StartRoutine(Board.Aim.endTapToGeneratePowerAnim());
        Board.EndPowerLesson();
        // Repeated in case the end of a lesson has opened the input: it must stay shut while the
        // board settles.
        InputController.instance.DisableInput();
        NoteChanged(startBlock);
        NoteChanged(endBlock);
        yield return Wait.Seconds(0.7f);
        yield return StartRoutine(EndPower());
    }

    /// <summary>One passes above the middle, the other below.</summary>
    private static void Cross(SceneObject part, Vector3 to, float bend)
    {
        // From (0, 0) to (4, 0) with bend 1, the path leads through (2, 1).
        var middle = (part.Position + to) / 2 + new Vector3(0, bend, 0);
        part.DoPath([middle with { Z = part.Position.Z }, to with { Z = part.Position.Z }], 1).SetEase(Ease.OutSine).SetUpdate(true);
    }
}
