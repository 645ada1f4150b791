using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A colour bomb with another special: the sweets of that colour become specials of the same kind.</summary>
public sealed partial class Combinations
{
    private const float BlastTime = 2;

    private IEnumerator<Wait> BombWithStripe(Swap swap)
    {
        var stripe = swap.Other(swap.CellOf(PieceKind.ColourBomb));
        if (HasChild(stripe.Piece, PieceNames.Ghost)) yield break;
        Board.Goals.Count(OrderId.StripeWithColourBomb);
        Board.Goals.Count(OrderId.Stripe);
        BeginCombination(swap, 1500);
        yield return StartRoutine(ConvertLike(stripe, swap, IntoStripe, []));
    }

    private IEnumerator<Wait> BombWithWrapper(Swap swap)
    {
        var wrapper = swap.CellOf(PieceKind.Wrapper);
        if (HasChild(wrapper.Piece, PieceNames.WrapperGhost)) yield break;
        Board.Goals.Count(OrderId.WrapperWithColourBomb);
        Board.Goals.Count(OrderId.Wrapper);
        BeginCombination(swap, 1500);
        yield return StartRoutine(ConvertLike(wrapper, swap, IntoWrapper, []));
    }

    private IEnumerator<Wait> BombWithWrapperPlus(Swap swap)
    {
        var wrapper = swap.CellOf(PieceKind.WrapperPlus);
        if (HasChild(wrapper.Piece, PieceNames.Ghost)) yield break;
        Board.Goals.Count(OrderId.Wrapper);
        BeginCombination(swap, 0);
        yield return StartRoutine(ConvertLike(wrapper, swap, IntoWrapperPlus, Board.HoneyJars.HoneyJarsOnBoard));
    }

    /// <summary>The new rocket squares go off half a second after the two that were swapped.</summary>
    private IEnumerator<Wait> BombWithRockets(Swap swap)
    {
        var partner = swap.CellOf(PieceKind.RocketSquare);
        var cell = swap.Other(partner);
        BeginCombination(swap, 5000);
        yield return StartRoutine(OpenBomb(cell, partner));

        var like = SweetsNamed(partner.Piece!.Name, cell);
        Board.Spotlight.SpotlightOn(like, Board.PretzelJars.PretzelJarsOnBoard, Board.Counters.CountersOnBoard, Board.Ovens.OvensOnBoard, Board.KeysAndLocks.LocksOnBoard);
        partner.Piece!.SetKind(PieceKind.Sweet);
        yield return StartRoutine(SendTrails(like, TrailStart(cell), OverPieceFar, IntoRockets));
        Board.Spotlight.SpotlightOff();

        yield return StartRoutine(Blast(swap.Cells, ByCombination));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Blast([.. like], ByMatch));
        Board.RemoveCountBadges();
    }

    /// <summary>
    /// Turns the sweets of the partner's colour, and of the bomb's own if it has one, into specials. Only the bomb is
    /// cleared; the partner and the new specials stay for the matches that follow.
    /// </summary>
    private IEnumerator<Wait> ConvertLike(Cell partner, Swap swap, string makes, List<SceneObject> alsoShown)
    {
        var cell = swap.Other(partner);
        var bomb = cell.Piece!;
        swap.Cells.Remove(partner);
        yield return StartRoutine(OpenBomb(cell, partner));

        var like = SweetsNamed(partner.Piece!.Name, cell);
        List<Cell> own = [];
        if (HasOwnColour(bomb))
        {
            NoteOwnColour();
            own = [.. SweetsNamed(bomb.Name, cell).Except(like)];
        }

        List<Cell> all = [.. like, .. own];
        Board.Spotlight.SpotlightOn(all, alsoShown, Board.PretzelJars.PretzelJarsOnBoard, Board.Counters.CountersOnBoard, Board.Ovens.OvensOnBoard, Board.KeysAndLocks.LocksOnBoard);
        yield return StartRoutine(SendTrails(like, TrailStart(cell), OverPieceFar, makes));
        yield return StartRoutine(SendTrails(own, TrailStart(cell), OverPieceFar, makes));
        Board.Spotlight.LightUp();

        yield return StartRoutine(Blast(swap.Cells, ByCombination));
        Board.RemoveCountBadges();
    }

    /// <summary>The bomb swells and bursts; the board goes dark.</summary>
    private IEnumerator<Wait> OpenBomb(Cell cell, Cell partner)
    {
        var bomb = cell.Piece!;
        Board.Goals.Count(OrderId.ColourBomb);
        Defuse(bomb);
        Board.Unsettled.AddLanded(partner);
        Board.Unsettled.AddLanded(cell);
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
        StartRoutine(Board.Spotlight.DimForColourBomb());
    }

    /// <summary>Plain sweets of a name, in board order.</summary>
    private List<Cell> SweetsNamed(string name, Cell except) =>
        Grid.CellsWhere(cell => cell != except && Board.Blasts.CanBombTake(cell, name, 0) && HoldsKind(cell, PieceKind.Sweet));
}
