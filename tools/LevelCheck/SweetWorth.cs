using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Says how much a player would like to clear the sweet on a cell: for the goals, for things that want its colour, and
/// for what stands beside it.
/// </summary>
internal sealed class SweetWorth(Board board)
{
    /// <summary>Things that match like sweets, and are worth more.</summary>
    private static readonly KindSet MatchedThings = new(
        PieceKind.GiftBox,
        PieceKind.Key,
        PieceKind.WobbleToy,
        PieceKind.Flower,
        PieceKind.CookieDoll,
        PieceKind.Pretzel,
        PieceKind.WaterDrop,
        PieceKind.IceCreamCup,
        PieceKind.CandyBag,
        PieceKind.JellyMonster,
        PieceKind.Counter,
        PieceKind.Mystery,
        PieceKind.Doughnut
    );

    /// <summary>A hit on a stone, a wire or another cover. What players like more is worth several of these.</summary>
    private double CoverHit => RaiseForLast(2, board.Stones.HitsLeft);

    private double JellyHit => RaiseForLast(3, board.Jelly.LayersLeft);

    /// <summary>The last few of something draw the eye, and are worth more.</summary>
    private static double RaiseForLast(double worth, int left)
    {
        const int few = 4,
            times = 3;
        return left is > 0 and <= few ? worth * times : worth;
    }

    internal double Of(Cell cell)
    {
        const double wayDown = 2.5;
        var colour = cell.Piece!.Colour();
        return WorthOfCovers(cell)
            + WorthOfPiece(cell)
            + cell.Neighbours.Sum(beside => WorthOfHitting(beside, colour))
            + (IsBelowFallingGoal(cell) ? wayDown : 0);
    }

    /// <summary>For what lies over or under the sweet, and is hit with it.</summary>
    private double WorthOfCovers(Cell cell)
    {
        var worth = 0.0;
        var isJellyWanted = board.Goals.IsOpen(Objective.Jelly);
        if (isJellyWanted && cell.Code is CellCode.Jelly or CellCode.StrongJelly)
            worth += JellyHit;
        // Paper over a hidden object is cleared like jelly.
        if (!isJellyWanted && cell.Tile.Get<HiddenObjectCell>() != null)
            worth += JellyHit;
        if (CellCode.IsWired(cell.Code))
            worth += CoverHit;
        if (cell.Code is >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam)
            worth += CoverHit * 2;
        return worth;
    }

    private double WorthOfPiece(Cell cell)
    {
        const double wantedColour = 2,
            special = 4,
            thing = 3;
        var worth = 0.0;
        var piece = cell.Piece!;
        if (Trait.Special.Has(piece.Kind()) || piece.Kind() is PieceKind.ExtraTime or PieceKind.ExtraMoves)
            worth += special;
        if (MatchedThings.Has(piece.Kind()))
            worth += thing;
        if (IsColourWanted(piece.Colour()))
            worth += wantedColour;
        // The nearer a monster is to its saucer at the foot, the more it frightens.
        if (piece.IsKind(PieceKind.JellyMonster))
            worth += thing * cell.Row;
        return worth;
    }

    private bool IsOrdered(int order) => board.Goals.CountLeft(order) > 0;

    // ---- Colours that count wherever they are cleared ----

    private bool IsColourWanted(int colour) =>
        IsOrdered(OrderId.OfSweet(colour))
        || (board.Goals.IsOpen(Objective.BossHealth) && board.Boss.Colours.Contains(colour))
        || board.CakeBoxes.AllBoxes.Exists(box => HasOpenSlot(box, colour))
        || board.SlottedBombs.BombsWithSlots.Exists(bomb => HasOpenSlot(bomb, colour))
        || board.Honeycombs.HoneycombsOnBoard.Exists(comb => comb.SweetsLeft > 0 && comb.Colour == colour)
        || board.IceBags.IceBagsOnBoard.Exists(bag => bag != null && bag.Colour() == colour)
        || board.HoneyJars.HoneyJarsOnBoard.Exists(jar => jar != null && jar.Colour() == colour);

    private static bool HasOpenSlot(SlottedThing thing, int colour) =>
        thing.Slots.FirstOrDefault(slot => slot.Colour == colour) is { IsOpen: true };

    // ---- What a match does around it ----

    /// <summary>
    /// What a match of a colour is worth for the cell beside it: a cover, or a thing on which it acts.
    /// </summary>
    private double WorthOfHitting(Cell cell, int colour)
    {
        if (cell.IsHole)
            return 0;
        if (!CellCode.IsMatchable(cell.Code))
            return CoverHit;
        if (cell.Piece == null)
            return 0;
        var thing = cell.Piece;
        return thing.Kind() switch
        {
            PieceKind.Butterfly => thing.Colour() == colour ? CoverHit * 4 : 0,
            PieceKind.Licorice => WorthOfLicorice(thing, colour),
            PieceKind.Oven => thing.GetNumber("status") is 0 ? 0 : CoverHit,
            // Eggs of bad bugs are better left alone.
            PieceKind.Egg => IsOrdered(OrderId.GoodBug) && thing.GetNumber("type") is 1 ? CoverHit : 0,
            PieceKind.JamSlice => HasJamOfColour(cell, colour) ? CoverHit * 3 : 0,
            PieceKind.PartyPack or PieceKind.Cage => CoverHit,
            PieceKind.Lock or PieceKind.FruitSlicer or PieceKind.WobbleToy => 0,
            var kind => Trait.Swappable.Has(kind) ? 0 : CoverHit,
        };
    }

    /// <summary>A shell only breaks beside sweets of its colour.</summary>
    private double WorthOfLicorice(SceneObject licorice, int colour)
    {
        if (licorice.Find("ColorShell") is not { } shell)
            return CoverHit;
        return shell.TagNumber() == colour ? CoverHit * 2 : 0;
    }

    private bool HasJamOfColour(Cell plateCell, int colour) =>
        board.JamSlices.JamPlatesOnBoard.Exists(plate =>
            plate.Cells.Contains(plateCell) && plate.FindJam(colour) is not null
        );

    /// <summary>Whether an ingredient or a pineapple comes down when the cell is emptied.</summary>
    private bool IsBelowFallingGoal(Cell cell)
    {
        var wantsIngredients = board.Goals.IsOpen(Objective.Ingredients);
        var wantsPineapples = IsOrdered(OrderId.Pineapple);
        if (!wantsIngredients && !wantsPineapples)
            return false;
        for (var row = cell.Row - 1; row >= 0; row--)
        {
            var above = board.Grid[row, cell.Column].Piece;
            if (above == null)
                continue;
            if (wantsIngredients && above.IsKind(PieceKind.Ingredient))
                return true;
            if (wantsPineapples && above.IsKind(PieceKind.Pineapple))
                return true;
        }

        return false;
    }
}
