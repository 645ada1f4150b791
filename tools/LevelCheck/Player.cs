using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>How well somebody plays. A level is a game of skill where the good one wins clearly more often.</summary>
/// <param name="Overlooked">Share of the possible moves.</param>
/// <param name="Misjudged">How far off the worth of a move may be taken.</param>
public sealed record Skill(double Overlooked, double Misjudged)
{
    public static readonly Skill Simple = new(0.6, 0.6),
        Good = new(0, 0.05);
}

/// <summary>
/// Chooses moves like somebody who knows the rules: likes what helps the objectives and what makes specials, but
/// overlooks some moves and misjudges the others. Powers are never used.
/// </summary>
public sealed class Player(Board board, Random random, Skill skill)
{
    /// <summary>How many moves there were to choose from, overlooked ones too.</summary>
    public int Choice { get; private set; }

    /// <summary>A move that does something, or none when the board has none.</summary>
    public (Cell From, Cell To)? Choose()
    {
        (Cell, Cell)? best = null;
        Choice = 0;
        var (highest, wasSeen) = (0.0, false);
        foreach (var cell in board.Grid)
        {
            foreach (var other in new[] { cell.Right, cell.Down })
            {
                if (other is null || !CanMove(cell) || !CanMove(other) || Sticks.AnyBetween(cell, other))
                    continue;
                var worth = Judge(cell, other) * (1 + skill.Misjudged * (2 * random.NextDouble() - 1));
                if (worth <= 0)
                    continue;
                Choice++;
                // An overlooked move is made only when nothing else was seen.
                var isSeen = random.NextDouble() >= skill.Overlooked;
                if ((isSeen, worth).CompareTo((wasSeen, highest)) <= 0)
                    continue;
                (best, highest, wasSeen) = ((cell, other), worth, isSeen);
            }
        }

        return best;
    }

    private static bool CanMove(Cell cell) => cell.IsPlayable && PlayerSwap.IsMovable(cell);

    /// <summary>What a swap is worth; 0 when nothing would come of it.</summary>
    private double Judge(Cell one, Cell other)
    {
        const double pair = 14,
            bombAndSweet = 11,
            pairOfBombs = 25;
        var (first, second) = (one.Piece!.Kind(), other.Piece!.Kind());
        var bombs = (first == PieceKind.ColourBomb ? 1 : 0) + (second == PieceKind.ColourBomb ? 1 : 0);
        if (bombs == 2)
            return pairOfBombs;
        if (Trait.Special.Has(first) && Trait.Special.Has(second))
            return pair + bombs * 5;
        if (bombs == 1 && (Trait.BombPartner.Has(first) || Trait.BombPartner.Has(second)))
            return bombAndSweet;

        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        var worth = JudgeMatch(one) + JudgeMatch(other);
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        return worth;
    }

    private double JudgeMatch(Cell anchor)
    {
        const double five = 9,
            corner = 6,
            four = 4,
            eachCell = 1;
        var groups = board.MatchFinder.FindMatches(anchor);
        if (groups.Count == 0)
            return 0;
        var cells = groups.SelectMany(group => group).Append(anchor).Distinct().ToList();
        var shape =
            groups.Exists(group => group.Count >= 4) ? five
            : groups.Count > 1 ? corner
            : cells.Count >= 4 ? four
            : 0;
        return shape + cells.Sum(cell => eachCell + Help(cell));
    }

    /// <summary>What the objectives gain when the sweet on a cell is cleared.</summary>
    private double Help(Cell cell)
    {
        const double ordered = 2,
            special = 4,
            way = 2.5,
            thing = 3;
        var jelly = Urgent(3, board.Jelly.LayersLeft);
        var worth = 0.0;
        var piece = cell.Piece!;
        if (board.Goals.IsOpen(Objective.Jelly) && cell.Code is CellCode.Jelly or CellCode.StrongJelly)
            worth += jelly;
        if (CellCode.IsWired(cell.Code))
            worth += Cover;
        if (Trait.Special.Has(piece.Kind()) || piece.Kind() is PieceKind.ExtraTime or PieceKind.ExtraMoves)
            worth += special;
        if (MatchedThings.Has(piece.Kind()))
            worth += thing;
        if (
            IsOrdered(piece.Colour() - 1)
            || IsCollected(piece.Colour())
            || board.HoneyJars.HoneyJarsOnBoard.Exists(jar => jar != null && jar.Colour() == piece.Colour())
        )
            worth += ordered;
        worth += cell.Neighbours.Sum(beside => HelpBeside(beside, piece.Colour()));
        if (IsWayForSomethingAbove(cell))
            worth += way;
        if (cell.Code is >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam)
            worth += Cover * 2;
        if (!board.Goals.IsOpen(Objective.Jelly) && cell.Tile.Get<HiddenObjectCell>() != null)
            worth += jelly;
        // The nearer to its saucer, the more it frightens.
        if (piece.IsKind(PieceKind.JellyMonster))
            worth += thing * cell.Row;
        return worth;
    }

    /// <summary>Boss, cakes, honeycombs and ice bags take sweets of their colours from anywhere.</summary>
    private bool IsCollected(int colour) =>
        (board.Goals.IsOpen(Objective.BossHealth) && board.Boss.Colours.Contains(colour))
        || board.CakeBoxes.AllBoxes.Exists(ring => Wants(ring, colour))
        || board.SlottedBombs.BombsWithSlots.Exists(ring => Wants(ring, colour))
        || board.Honeycombs.HoneycombsOnBoard.Exists(comb => comb.SweetsLeft > 0 && comb.Colour == colour)
        || board.IceBags.IceBagsOnBoard.Exists(bag => bag != null && bag.Colour() == colour);

    private static bool Wants(SlottedThing ring, int colour) =>
        ring.Slots.FirstOrDefault(slot => slot.Colour == colour) is { IsOpen: true };

    private double Cover => Urgent(2, board.Stones.HitsLeft);

    /// <summary>They are wanted, and match themselves.</summary>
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

    private bool IsOrdered(int order) => board.Goals.CountLeft(order) > 0;

    /// <summary>The last few of something draw the eye.</summary>
    private static double Urgent(double worth, int left) => left is > 0 and <= 4 ? worth * 3 : worth;

    /// <summary>
    /// What a match does to the cell beside it: to stones and layers, and to things, some of which want a colour.
    /// </summary>
    private double HelpBeside(Cell cell, int colour)
    {
        if (cell.IsHole)
            return 0;
        if (!CellCode.IsMatchable(cell.Code))
            return Cover;
        if (cell.Piece == null)
            return 0;
        var thing = cell.Piece;
        return thing.Kind() switch
        {
            PieceKind.Butterfly => thing.Colour() == colour ? Cover * 4 : 0,
            PieceKind.Licorice => thing.Find("ColorShell") is not { } shell ? Cover
            : shell.TagNumber() == colour ? Cover * 2
            : 0,
            PieceKind.Oven => thing.GetNumber("status") is 0 ? 0 : Cover,
            // Those of bad bugs are better left alone.
            PieceKind.Egg => IsOrdered(OrderId.GoodBug) && thing.GetNumber("type") is 1 ? Cover : 0,
            PieceKind.JamSlice => board.JamSlices.JamPlatesOnBoard.Exists(plate =>
                plate.Cells.Contains(cell) && plate.FindJam(colour) is not null
            )
                ? Cover * 3
                : 0,
            PieceKind.PartyPack or PieceKind.Cage => Cover,
            PieceKind.Lock or PieceKind.FruitSlicer or PieceKind.WobbleToy => 0,
            var kind => Trait.Swappable.Has(kind) ? 0 : Cover,
        };
    }

    /// <summary>An ingredient or a pineapple comes down when the cell is emptied.</summary>
    private bool IsWayForSomethingAbove(Cell cell)
    {
        var (hasIngredients, hasPineapples) = (board.Goals.IsOpen(Objective.Ingredients), IsOrdered(OrderId.Pineapple));
        for (var row = cell.Row - 1; (hasIngredients || hasPineapples) && row >= 0; row--)
            if (
                board.Grid[row, cell.Column].Piece is { } piece
                && piece != null
                && (
                    (hasIngredients && piece.IsKind(PieceKind.Ingredient))
                    || (hasPineapples && piece.IsKind(PieceKind.Pineapple))
                )
            )
                return true;
        return false;
    }
}
