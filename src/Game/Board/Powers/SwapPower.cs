using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The swap power exchanges any two sweets, neighbours or not, whether they match then or not.</summary>
public sealed class SwapPower : BoardPart
{
    private const float CrossTime = 1;

    /// <summary>One sweet passes above the middle, the other below.</summary>
    private const float BendUp = 1,
        BendDown = -1;

    internal static bool Fits(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && Trait.Swappable.Has(cell.Piece.Kind());

    /// <summary>The cell of the sweet that the player has picked first; null before that.</summary>
    private Cell? firstCell;

    internal bool IsFirstCell(Cell cell) => cell == firstCell;

    /// <summary>The player has picked one sweet, and not yet the other.</summary>
    internal bool WaitsForSecond => firstCell is not null;

    /// <summary>The player picks a sweet.</summary>
    /// <returns>The cells of both, once there are two; null before that.</returns>
    internal (Cell First, Cell Second)? PickUp(Cell cell)
    {
        ShowHand(cell, number: firstCell is null ? 1 : 2);
        if (firstCell is not { } first)
        {
            firstCell = cell;
            return null;
        }

        firstCell = null;
        return (first, cell);
    }

    /// <summary>A hand takes hold of a picked sweet.</summary>
    /// <param name="number">1 or 2.</param>
    private static void ShowHand(Cell cell, int number)
    {
        const float depth = -9.5f,
            fadeTime = 0.1f;

        var hand = Templates.Load("Prefabs/GamePlay/swap-power-in-gameplay")?.Spawn(cell.Tile);
        if (hand == null)
            return;
        hand.Name = HandName(number);
        hand.LocalPosition = new Vector3(0, 0, depth);
        var picture = hand.Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
        picture.DoFade(1, fadeTime).SetEase(Ease.Linear);
    }

    /// <summary>By which the swap finds the hand on the tile of its cell.</summary>
    private static string HandName(int number) => "hand" + FormatNumber(number);

    internal IEnumerator<Wait> Swap(Cell start, Cell end)
    {
        const float pauseBeforeMatches = 0.7f;

        InputController.Instance.DisableInput();
        var (first, second) = (start.Piece!, end.Piece!);
        Tween.Stop(first);
        Tween.Stop(second);
        yield return Wait.Frame;
        yield return StartRoutine(ShowCrossing(start, end));

        (start.Piece, end.Piece) = (second, first);
        foreach (var piece in (SceneObject[])[first, second])
            piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        yield return Wait.Frame;

        StartRoutine(Board.Aim.StopAiming());
        Board.LessonCourse.OnPowerUsed();
        // If that has ended a lesson, the input is open again.
        InputController.Instance.DisableInput();
        // EndPower then looks for matches around both.
        MarkChanged(start);
        MarkChanged(end);
        yield return Wait.Seconds(pauseBeforeMatches);
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    /// <summary>The hands carry the two sweets past each other, and let go of them.</summary>
    private static IEnumerator<Wait> ShowCrossing(Cell start, Cell end)
    {
        const float restAfterCrossing = 0.5f;

        var (first, second) = (start.Piece!, end.Piece!);
        var (firstHand, secondHand) = (start.Tile.Find(HandName(1)), end.Tile.Find(HandName(2)));
        Cross(first, second.Position, BendUp);
        Cross(second, first.Position, BendDown);
        if (firstHand != null)
            Cross(firstHand, end.Tile.Position, BendUp);
        if (secondHand != null)
            Cross(secondHand, start.Tile.Position, BendDown);
        yield return Wait.Seconds(CrossTime + restAfterCrossing);

        Destroy(firstHand);
        Destroy(secondHand);
    }

    /// <summary>Moves a sweet or a hand in a bow, so that the two sweets pass each other.</summary>
    private static void Cross(SceneObject part, Vector3 to, float bend)
    {
        var depth = part.Position.Z;
        var middle = (part.Position + to) / 2 + new Vector3(0, bend, 0);
        part.DoPath([middle with { Z = depth }, to with { Z = depth }], CrossTime)
            .SetEase(Ease.OutSine)
            .SetIgnoreTimeScale(ignoreTimeScale: true);
    }
}
