using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>A colour bomb with another special: the candies of that colour become specials of the same kind.</summary>
public sealed partial class Combinations
{
    private const float BlastTime = 2;

    private IEnumerator<Wait> BombWithStripe(Swap swap)
    {
        var stripe = swap.Other(swap.CellOf(ObjectKind.ColourBomb));
        if (HasChild(stripe._Candy, BoardObject.Ghost)) yield break;
        Board.Goals.Count(OrderId.StripeWithColourBomb);
        Board.Goals.Count(OrderId.Stripe);
        BeginCombination(swap, 1500);
        yield return StartRoutine(ConvertLike(stripe, swap, IntoStripe, []));
    }

    private IEnumerator<Wait> BombWithWrapper(Swap swap)
    {
        var wrapper = swap.CellOf(ObjectKind.Wrapper);
        if (HasChild(wrapper._Candy, BoardObject.WrapperGhost)) yield break;
        Board.Goals.Count(OrderId.WrapperWithColourBomb);
        Board.Goals.Count(OrderId.Wrapper);
        BeginCombination(swap, 1500);
        yield return StartRoutine(ConvertLike(wrapper, swap, IntoWrapper, []));
    }

    private IEnumerator<Wait> BombWithWrapperPlus(Swap swap)
    {
        var wrapper = swap.CellOf(ObjectKind.WrapperPlus);
        if (HasChild(wrapper._Candy, BoardObject.Ghost)) yield break;
        Board.Goals.Count(OrderId.Wrapper);
        BeginCombination(swap, 0);
        yield return StartRoutine(ConvertLike(wrapper, swap, IntoWrapperPlus, Board.HoneyJars.colorBlastContainer));
    }

    /// <summary>The new rocket squares go off half a second after the two that were swapped.</summary>
    private IEnumerator<Wait> BombWithRockets(Swap swap)
    {
        var partner = swap.CellOf(ObjectKind.RocketSquare);
        var cell = swap.Other(partner);
        BeginCombination(swap, 5000);
        yield return StartRoutine(OpenBomb(cell, partner));

        var like = CandiesNamed(partner._Candy!.Name, cell);
        Board.Spotlight.SpotlightOn(like, Board.PretzelJars.jarContainer, Board.Counters.counterObjContainer, Board.Ovens.EMoveOpenCloseObjList, Board.KeysAndLocks.LockContainer);
        partner._Candy!.SetKind(ObjectKind.Candy);
        yield return StartRoutine(SendTrails(like, TrailStart(cell), OverObjectFar, IntoRockets));
        Board.Spotlight.SpotlightOff();

        yield return StartRoutine(Blast(swap.UpdatedBlocks, ByCombination));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Blast([.. like], ByMatch));
        Board.resetCountEntireBoard();
    }

    /// <summary>
    /// Turns the candies of the partner's colour, and of the bomb's own if it has one, into specials. Only the bomb is
    /// cleared; the partner and the new specials stay for the matches that follow.
    /// </summary>
    private IEnumerator<Wait> ConvertLike(BlockManager partner, Swap swap, string power, List<SceneObject> alsoShown)
    {
        var cell = swap.Other(partner);
        var bomb = cell._Candy!;
        swap.UpdatedBlocks.Remove(partner);
        yield return StartRoutine(OpenBomb(cell, partner));

        var like = CandiesNamed(partner._Candy!.Name, cell);
        List<BlockManager> own = [];
        if (HasOwnColour(bomb))
        {
            NoteOwnColour();
            own = [.. CandiesNamed(bomb.Name, cell).Except(like)];
        }

        List<BlockManager> all = [.. like, .. own];
        Board.Spotlight.SpotlightOn(all, alsoShown, Board.PretzelJars.jarContainer, Board.Counters.counterObjContainer, Board.Ovens.EMoveOpenCloseObjList, Board.KeysAndLocks.LockContainer);
        yield return StartRoutine(SendTrails(like, TrailStart(cell), OverObjectFar, power));
        yield return StartRoutine(SendTrails(own, TrailStart(cell), OverObjectFar, power));
        Board.Spotlight.LightUp();

        yield return StartRoutine(Blast(swap.UpdatedBlocks, ByCombination));
        Board.resetCountEntireBoard();
    }

    /// <summary>The bomb swells and bursts; the board goes dark.</summary>
    private IEnumerator<Wait> OpenBomb(BlockManager cell, BlockManager partner)
    {
        var bomb = cell._Candy!;
        Board.Goals.Count(OrderId.ColourBomb);
        Defuse(bomb);
        Board.affectedBlock.Add(partner);
        Board.affectedBlock.Add(cell);
        bomb.Position = bomb.Position with { Z = TrailDepth };
        SwellUp(bomb, 0.2f);
        yield return Wait.Seconds(0.6f);

        var blast = bomb.Find(Specials.BombBlast);
        if (blast != null)
        {
            var distortion = blast.Find("distort");
            if (distortion != null) distortion.SetActive(false);
            // The bomb itself is hidden by the spotlight.
            blast.SetParent(bomb.Parent);
            blast.SetActive(true);
            Destroy(blast, BlastTime);
        }

        bomb.Require<SpriteView>().Enabled = false;
        StartRoutine(Board.Spotlight.BlackBgAnimForButterfly());
    }

    /// <summary>Plain candies of a name, in board order.</summary>
    private List<BlockManager> CandiesNamed(string name, BlockManager except) =>
        Grid.CellsWhere(cell => cell != except && Board.Blasts.AddToListIfValidAndMatch(cell, name, 0) && HoldsKind(cell, ObjectKind.Candy));
}
