using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Two wrappers that are swapped go off one after the other: the first with a large blast, the second with a small one,
/// where it has come to lie when the board is still.
/// </summary>
public sealed class TwoWrappers : Combination
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int Points = 10_000;

    internal IEnumerator<Wait> Play(Swap swap)
    {
        const float pauseBeforeSecond = 0.8f;

        Board.Goals.CountCollected(OrderId.WrapperWithWrapper);
        Board.Goals.CountCollected(OrderId.Wrapper, 2);
        BeginCombination(swap, Points);
        var (first, second) = (swap.Start.Piece!, swap.Target.Piece!);
        yield return StartRoutine(ShowSwelling(first));
        yield return StartRoutine(BlastFirst(swap, second));
        yield return Wait.Frame;
        yield return Wait.Seconds(pauseBeforeSecond);
        yield return StartRoutine(BlastSecond(second));
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    private IEnumerator<Wait> ShowSwelling(SceneObject first)
    {
        const float swellingTime = 0.3f,
            timeToSeeSwelling = 0.5f;

        // It goes off here, and not once more when it is cleared.
        first.SetKind(PieceKind.Sweet);
        LevelScreen.Instance!.OnMoveStarted();
        first.Position -= Vector3.UnitZ;
        SwellUp(first, swellingTime);
        yield return Wait.Seconds(timeToSeeSwelling);
    }

    /// <summary>
    /// The first blast takes all around the second wrapper, which has to outlive it, and falls with the others.
    /// </summary>
    private IEnumerator<Wait> BlastFirst(Swap swap, SceneObject second)
    {
        Board.BlastSounds.PlayWrapper(second);
        var blasted = Board.SquareBlast.Fire(swap.Target, SquareBlast.Large, takesMiddle: false);

        var ownName = second.Name;
        DisguiseAsRock(second);
        yield return StartRoutine(Blast([swap.Start, .. blasted]));
        yield return StartRoutine(LetPiecesFall(finishMove: false));

        second.SetKind(PieceKind.Sweet);
        second.Name = ownName;
    }

    /// <summary>
    /// The blast has listed the second wrapper with the cells to clear, but nothing clears a rock. And no other piece
    /// has this name, so it matches with none.
    /// </summary>
    private static void DisguiseAsRock(SceneObject wrapper)
    {
        wrapper.SetKind(PieceKind.Rock);
        wrapper.Name += "_Wrapper";
    }

    private IEnumerator<Wait> BlastSecond(SceneObject second)
    {
        Board.BlastSounds.PlayWrapper(second);
        var restingPlace = Grid.FindCellOrFirst(second)!;
        yield return StartRoutine(Blast(Board.SquareBlast.Fire(restingPlace, SquareBlast.Small, takesMiddle: false)));
        EndCombination();
    }
}
