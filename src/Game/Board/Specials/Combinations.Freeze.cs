using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A freeze blast with another special clears wide bands through the target. None of these pairs adds points of its
/// own.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> FreezeWithBlast(Swap swap) => ClearBands(swap, 0.5f, () => []);

    private IEnumerator<Wait> FreezeWithFreeze(Swap swap) =>
        ClearBands(swap, 0.1f, () => Board.Blasts.GetSquare(swap.Target, Blasts.LargeSquare, showsBlast: true, takesMiddle: true));

    /// <summary>Three columns, then three rows.</summary>
    /// <param name="more">Asked last: its blast is seen with the rows.</param>
    private IEnumerator<Wait> ClearBands(Swap swap, float between, Func<List<Cell>> more)
    {
        BeginCombination(swap, 0);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        StartRoutine(Board.Spotlight.DimForLine());
        var sound = HasChild(swap.Target.Piece, PieceNames.Ghost) ? 1 : 0;
        Board.Blasts.PlayBlastSound(true, sound);
        Board.HitAndQueue(Board.Blasts.GetLines(swap.Target, BlastLine.ThreeColumns), cause: ByCombination);
        yield return Wait.Seconds(between);

        Board.Blasts.PlayBlastSound(true, sound);
        yield return StartRoutine(Blast([.. Board.Blasts.GetLines(swap.Target, BlastLine.ThreeRows), .. more()], ByCombination));
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Sweets of the bomb's colour become wrappers and stripes by turns.</summary>
    private IEnumerator<Wait> FreezeWithBomb(Swap swap)
    {
        BeginCombination(swap, 0);
        var cell = swap.CellOf(PieceKind.ColourBomb);
        foreach (var swapped in swap.Cells)
        {
            Defuse(swapped.Piece!);
            Board.Unsettled.AddLanded(swapped);
        }

        StartRoutine(Board.Spotlight.DimForColourBomb());
        var like = SweetsNamed(cell.Piece!.Name, cell);
        Board.Spotlight.SpotlightOn(like, Board.HoneyJars.HoneyJarsOnBoard, Board.PretzelJars.PretzelJarsOnBoard, Board.Counters.CountersOnBoard, Board.Ovens.OvensOnBoard, Board.KeysAndLocks.LocksOnBoard);
        StartClip(BoardClips.Instance.ColourBombTrails);
        for (var i = 0; i < like.Count; i++) SendTrail(like[i], TrailStart(cell), OverPieceFar(like[i]), i % 2 == 0 ? IntoWrapper : IntoStripe);
        yield return Wait.Seconds(TrailTime);
        Board.Spotlight.SpotlightOff();
        yield return StartRoutine(Blast(swap.Cells, ByCombination));
        Board.RemoveCountBadges();
    }
}
