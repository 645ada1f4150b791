using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A freeze blast with another special clears wide bands through the target. None of these pairs adds points of its own.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> FreezeWithBlast(Swap swap) => ClearBands(swap, 0.5f, () => []);

    private IEnumerator<Wait> FreezeWithFreeze(Swap swap) =>
        ClearBands(swap, 0.1f, () => GetSquareMatrix(swap.Target, LargeSquare, isBlastParticle: true, destroySelf: true));

    /// <summary>Three columns, then three rows.</summary>
    /// <param name="more">Asked last: its blast is seen with the rows.</param>
    private IEnumerator<Wait> ClearBands(Swap swap, float between, Func<List<BlockManager>> more)
    {
        BeginCombination(swap, 0);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        swap.Target._Candy!.SetKind(ObjectKind.Candy);
        StartRoutine(BlackBgAnim());
        var sound = HasChild(swap.Target._Candy, BoardObject.Ghost) ? 1 : 0;
        powerBlastSounds(true, sound);
        addToMatchedBlock(GetEntireLineByBlock(swap.Target, BlastLine.ThreeColumns), matchFromSwiped: ByCombination);
        yield return Wait.Seconds(between);

        powerBlastSounds(true, sound);
        yield return StartRoutine(Blast([.. GetEntireLineByBlock(swap.Target, BlastLine.ThreeRows), .. more()], ByCombination));
        resetCountEntireBoard();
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
            affectedBlock.Add(swapped);
        }

        StartRoutine(BlackBgAnimForButterfly());
        var like = CandiesNamed(cell._Candy!.Name, cell);
        SpotlightOn(like, HoneyJars.colorBlastContainer, PretzelJars.jarContainer, Counters.counterObjContainer, Ovens.EMoveOpenCloseObjList, KeysAndLocks.LockContainer);
        StartClip(GamePlaySounds.instance.match5TrailSound);
        for (var i = 0; i < like.Count; i++) SendTrail(like[i], TrailStart(cell), OverObjectFar(like[i]), i % 2 == 0 ? IntoWrapper : IntoStripe);
        yield return Wait.Seconds(TrailTime);
        SpotlightOff();
        yield return StartRoutine(Blast(swap.UpdatedBlocks, ByCombination));
        resetCountEntireBoard();
    }
}
