using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What a freeze blast does when it is swapped with another special: it clears three columns and three rows through the
/// target. Only with a colour bomb it turns sweets into specials.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> FreezeWithBlast(Swap swap) => ClearBands(swap, between: 0.5f, fireExtraBlast: () => []);

    private IEnumerator<Wait> FreezeWithFreeze(Swap swap) =>
        ClearBands(swap, between: 0.1f, fireExtraBlast: () =>
            Board.Blasts.BlastSquare(swap.Target, Blasts.LargeSquare, showsBlast: true, takesMiddle: true)
        );

    /// <summary>Clears three columns, then three rows.</summary>
    /// <param name="between">Seconds between the two.</param>
    /// <param name="fireExtraBlast">Shows a further blast together with the rows, and gives the cells that it
    /// takes.</param>
    private IEnumerator<Wait> ClearBands(Swap swap, float between, Func<List<Cell>> fireExtraBlast)
    {
        BeginCombination(swap);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        StartRoutine(Board.Spotlight.DimForLine());
        var isGhost = HasChild(swap.Target.Piece, PieceNames.Ghost);
        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        Board.HitAndQueue(Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeColumns), bySwipe: true);
        yield return Wait.Seconds(between);

        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        yield return StartRoutine(
            Blast([.. Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeRows), .. fireExtraBlast()])
        );
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Sweets of the bomb's colour become wrappers and stripes by turns.</summary>
    private IEnumerator<Wait> FreezeWithBomb(Swap swap)
    {
        BeginCombination(swap);
        var cell = swap.CellOf(PieceKind.ColourBomb);
        foreach (var swapped in swap.Cells)
        {
            Defuse(swapped.Piece!);
            Board.Unsettled.AddLanded(swapped);
        }

        StartRoutine(Board.Spotlight.DimForColourBomb());
        var like = SweetsNamed(cell.Piece!.Name, cell);
        SpotlightOn(like, Board.HoneyJars.HoneyJarsOnBoard);
        StartClip(BoardClips.Instance.ColourBombTrails);
        for (var i = 0; i < like.Count; i++)
            SendTrail(like[i], TrailStart(cell), OverPieceFar(like[i]), i % 2 == 0 ? Gift.Wrapper : Gift.Stripe);
        yield return Wait.Seconds(TrailTime);
        Board.Spotlight.SpotlightOff();
        yield return StartRoutine(Blast(swap.Cells));
        Board.RemoveCountBadges();
    }
}
