using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// A freeze blast with another special clears wide bands through the target. None of these pairs adds points of its
/// own.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> FreezeWithBlast(Swap swap) => ClearBands(swap, 0.5f, () => []);

    private IEnumerator<Wait> FreezeWithFreeze(Swap swap) =>
        ClearBands(swap, 0.1f, () => Board.Blasts.GetSquareMatrix(swap.Target, Blasts.LargeSquare, isBlastParticle: true, destroySelf: true));

    /// <summary>Three columns, then three rows.</summary>
    /// <param name="more">Asked last: its blast is seen with the rows.</param>
    private IEnumerator<Wait> ClearBands(Swap swap, float between, Func<List<BlockManager>> more)
    {
        BeginCombination(swap, 0);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        swap.Target._Candy!.SetKind(ObjectKind.Candy);
        StartRoutine(Board.Spotlight.BlackBgAnim());
        var sound = HasChild(swap.Target._Candy, BoardObject.Ghost) ? 1 : 0;
        Board.Blasts.powerBlastSounds(true, sound);
        Board.addToMatchedBlock(Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.ThreeColumns), matchFromSwiped: ByCombination);
        yield return Wait.Seconds(between);

        Board.Blasts.powerBlastSounds(true, sound);
        yield return StartRoutine(Blast([.. Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.ThreeRows), .. more()], ByCombination));
        Board.resetCountEntireBoard();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Sweets of the bomb's colour become wrappers and stripes by turns.</summary>
    private IEnumerator<Wait> FreezeWithBomb(Swap swap)
    {
        BeginCombination(swap, 0);
        var cell = swap.CellOf(ObjectKind.ColourBomb);
        foreach (var swapped in swap.UpdatedBlocks)
        {
            Defuse(swapped._Candy!);
            Board.affectedBlock.Add(swapped);
        }

        StartRoutine(Board.Spotlight.BlackBgAnimForButterfly());
        var like = CandiesNamed(cell._Candy!.Name, cell);
        Board.Spotlight.SpotlightOn(like, Board.HoneyJars.colorBlastContainer, Board.PretzelJars.jarContainer, Board.Counters.counterObjContainer, Board.Ovens.EMoveOpenCloseObjList, Board.KeysAndLocks.LockContainer);
        StartClip(GamePlaySounds.instance.match5TrailSound);
        for (var i = 0; i < like.Count; i++) SendTrail(like[i], TrailStart(cell), OverObjectFar(like[i]), i % 2 == 0 ? IntoWrapper : IntoStripe);
        yield return Wait.Seconds(TrailTime);
        Board.Spotlight.SpotlightOff();
        yield return StartRoutine(Blast(swap.UpdatedBlocks, ByCombination));
        Board.resetCountEntireBoard();
    }
}
