using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Two wrappers that are swapped go off one after the other: the first with a large blast, the second with a small one,
/// where it has come to lie when the board is still.
/// </summary>
public sealed class TwoWrappers : Combination
{
    internal IEnumerator<Wait> Play(Swap swap)
    {
        const float timeToSeeSwelling = 0.5f,
            pauseBeforeSecond = 0.8f;

        var (first, second) = (swap.Start.Piece!, swap.Target.Piece!);
        Board.Goals.Count(OrderId.WrapperWithWrapper);
        Board.Goals.Count(OrderId.Wrapper, 2);
        Begin(swap, score: 10000);
        first.SetKind(PieceKind.Sweet);
        LevelScreen.Instance!.OnMoveBegun();
        first.Position -= Vector3.UnitZ;
        SwellUp(first, time: 0.3f);
        yield return Wait.Seconds(timeToSeeSwelling);

        yield return StartRoutine(BlastFirst(swap, second));
        yield return Wait.Frame;
        yield return Wait.Seconds(pauseBeforeSecond);
        yield return StartRoutine(BlastSecond(second));
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    /// <summary>The second wrapper outlives this blast, and falls with the others.</summary>
    private IEnumerator<Wait> BlastFirst(Swap swap, SceneObject second)
    {
        Board.BlastSounds.PlayWrapper(second);
        List<Cell> blasted =
        [
            swap.Start,
            .. Board.SquareBlast.Fire(swap.Target, SquareBlast.Large, takesMiddle: false),
        ];
        blasted.Remove(swap.Target);
        var nameOfSecond = second.Name;
        Protect(second);
        yield return StartRoutine(Blast(blasted));
        yield return StartRoutine(LetPiecesFall(finishMove: false));
        EndProtection(second, nameOfSecond);
    }

    private IEnumerator<Wait> BlastSecond(SceneObject second)
    {
        Board.BlastSounds.PlayWrapper(second);
        var restingPlace = Grid.FindCellOrFirst(second)!;
        yield return StartRoutine(Blast(Board.SquareBlast.Fire(restingPlace, SquareBlast.Small, takesMiddle: false)));
        SweetBadge.RemoveAll(Grid);
    }

    /// <summary>
    /// Lets a wrapper outlive the blast and the fall: blasts leave rocks alone, and a name that no other object has
    /// matches with nothing.
    /// </summary>
    private static void Protect(SceneObject wrapper)
    {
        wrapper.SetKind(PieceKind.Rock);
        wrapper.Name += "_Wrapper";
    }

    /// <summary>It blasts as a plain sweet: so it does not go off by itself once more.</summary>
    private static void EndProtection(SceneObject wrapper, string name)
    {
        wrapper.SetKind(PieceKind.Sweet);
        wrapper.Name = name;
    }
}
