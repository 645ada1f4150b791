using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.ColourBombTrails;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that is swapped with a plain sweet clears all sweets of that colour. A bomb with a colour of its own
/// clears that one first.
/// </summary>
public sealed class BombWithSweet : Combination
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForSweet = 50;

    /// <summary>
    /// The swap is kept, but not used up: the sweet may complete a match as well, which is looked for afterwards.
    /// </summary>
    internal IEnumerator<Wait> Play(Swap swap)
    {
        swap.DisableUndo();
        Board.Goals.CountCollected(OrderId.ColourBomb);
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        var bomb = bombCell.Piece!;
        var trailStart = bomb.Position - Vector3.UnitZ;
        var ownName = bomb.PlainName();
        var partnerName = PieceNames.SweetName(swap.Other(bombCell).Piece!.Colour());
        var hasOtherColour = ColourBombs.HasOwnColour(bomb) && ownName != partnerName;
        ColourBombs.Defuse(bomb);
        Open(bomb);

        StartRoutine(Board.Dimming.DimForColourBomb());
        yield return StartRoutine(
            hasOtherColour
                ? ClearTwoColours(bombCell, ownName, partnerName, trailStart)
                : ClearColour(bombCell, partnerName, trailStart)
        );
        EndCombination();
    }

    private static void Open(SceneObject bomb)
    {
        var burst = bomb.Find(SpecialLooks.BombBlast);
        if (burst != null)
            burst.SetActive(true);
        bomb.Require<SpriteView>().Enabled = false;
    }

    // ---- Clearing ----

    /// <param name="name">Of the sweets that are cleared, such as "Candy_3".</param>
    private IEnumerator<Wait> ClearColour(Cell bomb, string name, Vector3 trailStart)
    {
        var sweets = TakeSweets(name, bomb);
        Light([bomb, .. sweets.ToClear]);
        yield return StartRoutine(Board.ColourBombTrails.SendAll(sweets.ToClear, trailStart, OverPiece));
        Board.Dimming.LightUp();
        yield return StartRoutine(BurstWithBomb(bomb, sweets));
    }

    /// <summary>First the sweets of the bomb's own colour go, and the bomb with them. Then those of its
    /// partner.</summary>
    private IEnumerator<Wait> ClearTwoColours(Cell bomb, string ownName, string partnerName, Vector3 trailStart)
    {
        BombSettings.RecordTwoColoursStruck();
        var own = TakeSweets(ownName, bomb);
        var partners = TakeSweets(partnerName, bomb);
        Light([bomb, .. own.ToClear, .. partners.ToClear]);
        yield return StartRoutine(Board.ColourBombTrails.SendAll(own.ToClear, trailStart, OverPiece));
        yield return StartRoutine(BurstWithBomb(bomb, own));

        yield return StartRoutine(Board.ColourBombTrails.SendAll(partners.ToClear, trailStart, OverCell));
        Board.Dimming.LightUp();
        // The swap itself is over with the first colour.
        yield return StartRoutine(Burst(partners.ToClear, partners.ToHit, bomb, HitCause.Blast));
    }

    /// <summary>
    /// The sweets of a name. The bomb is a plain sweet by now, and may have the same name, but is none of them.
    /// </summary>
    private ColourBombTargets.Found TakeSweets(string name, Cell bomb)
    {
        var found = Board.ColourBombTargets.CollectNamed(name);
        found.ToClear.Remove(bomb);
        return found;
    }

    private void Light(List<Cell> targets) =>
        Board.ColourBombTrails.Light(targets, Board.HoneyJars.HoneyJarsOnBoard, Board.Cages.CagesOnBoard);

    private IEnumerator<Wait> BurstWithBomb(Cell bomb, ColourBombTargets.Found sweets)
    {
        AddPoints(PointsForSweet * sweets.ToClear.Count);
        return Burst([bomb, .. sweets.ToClear], sweets.ToHit, bomb, HitCause.Combination);
    }

    /// <summary>The trails have landed: hits their cells, and clears the sweets that are free.</summary>
    /// <param name="hit">Also has cells whose sweets stay, because they are covered.</param>
    /// <param name="bomb">The sweets nearest to it are seen to leave first.</param>
    private IEnumerator<Wait> Burst(List<Cell> cleared, List<Cell> hit, Cell bomb, HitCause cause)
    {
        Board.Blasts.HitAll(hit);
        StartRoutine(Board.EarlyHiddenSweets.FollowBlast(bomb, cleared, Board.Unsettled.CellsToClear));
        return Blast(cleared, cause);
    }
}
