using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A colour bomb that is cleared sends trails to all sweets of one colour, and clears them.</summary>
public partial class Board
{
    private const int PointsForTarget = 50;

    /// <summary>Seconds until the trails have reached their targets.</summary>
    private const float TrailTime = 1.2f;

    internal IEnumerator<Wait> BlastColourBomb(PieceHit hit)
    {
        var bomb = hit.Cell;
        Goals.Count(OrderId.ColourBomb);
        CountBlast(bomb);
        // Two bombs that were swapped clear the board as a combination.
        List<Cell> targets = [];
        if (!Combinations.IsBombWithBomb)
        {
            StartClip(BoardClips.Instance.ColourBombTrails);
            if (LevelScreen.Instance != null && LevelScreen.Instance.IsPowerInUse)
                ChooseBombColour(hit);
            var found = Blasts.TakeColourOf(bomb);
            targets = found.ToClear;
            SendTrails(hit.Piece, targets);
            AddPoints(PointsForTarget * targets.Count);
            yield return Wait.Seconds(TrailTime);
            Blasts.HitAll(found.ToHit);
        }

        StepHits.Forget(hit.Piece);
        foreach (var target in targets)
        {
            if (target == bomb)
                continue;
            yield return StartRoutine(HitPiece(target, fromBlast: true));
            Unsettled.AddToFall(target.Column);
        }

        // A target's blast may have taken the bomb already.
        if (bomb.Piece == hit.Piece)
            ClearCell(bomb, hit.Piece);
    }

    private void SendTrails(SceneObject bomb, List<Cell> targets)
    {
        var from = bomb.Position - Vector3.UnitZ;
        foreach (var target in targets)
            if (target.Piece != null)
                Combinations.SendTrail(target, from, target.Piece.Position with { Z = from.Z });
    }

    // ---- The colour of a bomb that a power fires ----

    /// <summary>The bomb takes a colour that the level asks for, if there is one on the board.</summary>
    private void ChooseBombColour(PieceHit hit)
    {
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        var colour = wanted[0];
        // The list may hold orders in place of colours. An order is one below the colour of its sweet.
        var colourOfOrder = Goals.Orders.Count > 0 ? colour + 1 : colour;

        // A bomb has its colour in its name. Later rows overrule earlier ones: the lowest one with such a sweet counts.
        foreach (var row in Grid.Rows)
            if (row.Find(IsWanted) is { } found)
                hit.Piece.Name = found.Piece!.Name + ",Chocolate";

        bool IsWanted(Cell cell)
        {
            if (cell.Code != CellCode.Plain || !HoldsKind(cell, PieceKind.Sweet))
                return false;
            var found = cell.Piece!.Colour();
            return found == colour || found == colourOfOrder;
        }
    }

    /// <summary>Colours that rings, the boss or ice bags ask for, or else the orders.</summary>
    private List<int> WantedColours(int bombColour)
    {
        if (Rings.ColoursInRings.Count > 0)
            return ColoursOfRings(Rings.ColoursInRings, Rings.AllRings, OrderId.Ring, bombColour);
        if (BigBombRings.ColoursInBigBombRings.Count > 0)
            return ColoursOfRings(
                BigBombRings.ColoursInBigBombRings,
                BigBombRings.AllBigBombRings,
                OrderId.BigBombRing,
                bombColour
            );
        if (Boss.Colours.Count > 0)
            return [.. Boss.Colours];
        return IceBags.ColoursOnBoard.Count > 0 ? [.. IceBags.ColoursOnBoard] : [.. Goals.Orders];
    }

    /// <summary>
    /// Each colour as often as there are open rings for the bomb's own colour, if the level asks for rings.
    /// </summary>
    private List<int> ColoursOfRings(List<int> colours, List<Ring> rings, int order, int bombColour)
    {
        if (!Goals.Orders.Contains(order))
            return [];
        var openRings = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, openRings))];
    }
}
