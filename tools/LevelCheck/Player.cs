using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>How well somebody plays. A level is a game of skill where the good one wins clearly more often.</summary>
/// <param name="Overlooked">Share of the possible moves.</param>
/// <param name="Misjudged">How far off the worth of a move may be taken.</param>
public sealed record Skill(double Overlooked, double Misjudged)
{
    public static readonly Skill Simple = new(0.6, 0.6), Good = new(0, 0.05);
}

/// <summary>
/// Chooses moves like somebody who knows the rules: likes what helps the objectives and what makes specials, but overlooks
/// some moves and misjudges the others. Powers are never used.
/// </summary>
public sealed class Player(GamePlay board, Random random, Skill skill)
{
    /// <summary>How many moves there were to choose from, overlooked ones too.</summary>
    public int Choice { get; private set; }

    /// <summary>A move that does something, or none when the board has none.</summary>
    public (BlockManager From, BlockManager To)? Choose()
    {
        (BlockManager, BlockManager)? best = null;
        Choice = 0;
        var (highest, wasSeen) = (0.0, false);
        foreach (var cell in board.Grid)
        {
            foreach (var other in new[] { cell._RightAdjacentBlock, cell._DownAdjacentBlock })
            {
                if (other is null || !CanMove(cell) || !CanMove(other) || MatchIndicator.StickInbetween(cell, other)) continue;
                var worth = Judge(cell, other) * (1 + skill.Misjudged * (2 * random.NextDouble() - 1));
                if (worth <= 0) continue;
                Choice++;
                // An overlooked move is made only when nothing else was seen.
                var isSeen = random.NextDouble() >= skill.Overlooked;
                if ((isSeen, worth).CompareTo((wasSeen, highest)) <= 0) continue;
                (best, highest, wasSeen) = ((cell, other), worth, isSeen);
            }
        }

        return best;
    }

    private static bool CanMove(BlockManager cell) =>
        cell.IsPlayable && cell._Candy != null && GamePlayInput.IsSwappable(cell._Candy.Kind());

    /// <summary>What a swap is worth; 0 when nothing would come of it.</summary>
    private double Judge(BlockManager one, BlockManager other)
    {
        const double pair = 14, bombAndSweet = 11, pairOfBombs = 25;
        var (first, second) = (one._Candy!.Kind(), other._Candy!.Kind());
        var bombs = (first == ObjectKind.ColourBomb ? 1 : 0) + (second == ObjectKind.ColourBomb ? 1 : 0);
        if (bombs == 2) return pairOfBombs;
        if (Trait.Special.Has(first) && Trait.Special.Has(second)) return pair + bombs * 5;
        if (bombs == 1 && (Trait.BombPartner.Has(first) || Trait.BombPartner.Has(second))) return bombAndSweet;

        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        var worth = JudgeMatch(one) + JudgeMatch(other);
        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        return worth;
    }

    private double JudgeMatch(BlockManager anchor)
    {
        const double five = 9, corner = 6, four = 4, eachCell = 1;
        var groups = board.MatchFinder.Peek(anchor);
        if (groups.Count == 0) return 0;
        var cells = groups.SelectMany(group => group).Append(anchor).Distinct().ToList();
        var shape = groups.Exists(group => group.Count >= 4) ? five : groups.Count > 1 ? corner : cells.Count >= 4 ? four : 0;
        return shape + cells.Sum(cell => eachCell + Help(cell));
    }

    /// <summary>What the objectives gain when the sweet on a cell is cleared.</summary>
    private double Help(BlockManager cell)
    {
        const double ordered = 2, special = 4, way = 2.5, thing = 3;
        var jelly = Urgent(3, board.Jelly.Left);
        var worth = 0.0;
        var candy = cell._Candy!;
        if (board.Goals.IsOpen(Objective.Jelly) && cell._BlockType is CellCode.Jelly or CellCode.StrongJelly) worth += jelly;
        if (CellCode.IsWired(cell._BlockType)) worth += Cover;
        if (Trait.Special.Has(candy.Kind()) || candy.Kind() is ObjectKind.ExtraTime or ObjectKind.ExtraMoves) worth += special;
        if (MatchedThings.Has(candy.Kind())) worth += thing;
        if (IsOrdered(candy.Colour() - 1) || IsCollected(candy.Colour()) || board.HoneyJars.colorBlastContainer.Exists(jar => jar != null && jar.Colour() == candy.Colour())) worth += ordered;
        worth += cell._AdjacentBlocks.Sum(beside => HelpBeside(beside, candy.Colour()));
        if (IsWayForSomethingAbove(cell)) worth += way;
        if (cell._BlockType is >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam) worth += Cover * 2;
        if (!board.Goals.IsOpen(Objective.Jelly) && cell._Block.Get<HiddenObjScript>() != null) worth += jelly;
        // The nearer to its saucer, the more it frightens.
        if (candy.IsKind(ObjectKind.JellyMonster)) worth += thing * cell._RowID;
        return worth;
    }

    /// <summary>Boss, cakes, honeycombs and ice bags take sweets of their colours from anywhere.</summary>
    private bool IsCollected(int colour) =>
        (board.Goals.IsOpen(Objective.BossHealth) && board.Boss.Colours.Contains(colour))
        || board.Rings.groupOfRinggg.Exists(ring => Wants(ring, colour)) || board.BigBombRings.newgroupOfRinggg.Exists(ring => Wants(ring, colour))
        || board.Honeycombs.shapedHCList.Exists(comb => comb._Count > 0 && comb._Color == colour)
        || board.IceBags.colorDiamondContainer.Exists(bag => bag != null && bag.Colour() == colour);

    private static bool Wants(RingggManager ring, int colour) =>
        !ring.IsCompleted && ring._ElementColorId.IndexOf(colour) is >= 0 and var slot && ring._ElementCount[slot] > 0;

    private double Cover => Urgent(2, board.Stones.Left);

    /// <summary>They are wanted, and match themselves.</summary>
    private static readonly KindSet MatchedThings = new(ObjectKind.GiftBox, ObjectKind.Key, ObjectKind.WobbleToy, ObjectKind.Flower,
        ObjectKind.CookieDoll, ObjectKind.Pretzel, ObjectKind.WaterDrop, ObjectKind.IceCreamCup, ObjectKind.CandyBag, ObjectKind.JellyMonster,
        ObjectKind.Counter, ObjectKind.Mystery, ObjectKind.Doughnut);

    private bool IsOrdered(int order) => board.Goals.Left(order) > 0;

    /// <summary>The last few of something draw the eye.</summary>
    private static double Urgent(double worth, int left) => left is > 0 and <= 4 ? worth * 3 : worth;

    /// <summary>What a match does to the cell beside it: to stones and layers, and to things, some of which want a colour.</summary>
    private double HelpBeside(BlockManager cell, int colour)
    {
        if (cell._BlockType < CellCode.FirstCell) return 0;
        if (!CellCode.IsMatchable(cell._BlockType)) return Cover;
        if (cell._Candy == null) return 0;
        var thing = cell._Candy;
        return thing.Kind() switch
        {
            ObjectKind.Butterfly => thing.Colour() == colour ? Cover * 4 : 0,
            ObjectKind.Licorice => thing.Find("ColorShell") is not { } shell ? Cover : shell.TagNumber() == colour ? Cover * 2 : 0,
            ObjectKind.Oven => thing.CountOf("status") is 0 ? 0 : Cover,
            // Those of bad bugs are better left alone.
            ObjectKind.Egg => IsOrdered(OrderId.GoodBug) && thing.CountOf("type") is 1 ? Cover : 0,
            ObjectKind.JamSlice => board.JamSlices.JamSliceObjList.Exists(plate => plate._JamSliceBlocks.Contains(cell)
                && plate.FindJam(colour.ToString(CultureInfo.InvariantCulture)) >= 0) ? Cover * 3 : 0,
            ObjectKind.PartyPack or ObjectKind.Cage => Cover,
            ObjectKind.Lock or ObjectKind.FruitSlicer or ObjectKind.WobbleToy => 0,
            var kind => GamePlayInput.IsSwappable(kind) ? 0 : Cover,
        };
    }

    /// <summary>An ingredient or a pineapple comes down when the cell is emptied.</summary>
    private bool IsWayForSomethingAbove(BlockManager cell)
    {
        var (hasIngredients, hasPineapples) = (board.Goals.IsOpen(Objective.Ingredients), IsOrdered(OrderId.Pineapple));
        for (var row = cell._RowID - 1; (hasIngredients || hasPineapples) && row >= 0; row--)
            if (board.Grid[row, cell._ColumnID]._Candy is { } candy && candy != null
                && ((hasIngredients && candy.IsKind(ObjectKind.Ingredient)) || (hasPineapples && candy.IsKind(ObjectKind.Pineapple)))) return true;
        return false;
    }
}
