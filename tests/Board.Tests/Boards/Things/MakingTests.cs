using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// A sweet on the board is made into another thing, when a level begins or during play. The level may say which numbers
/// the things carry and what is hidden in them.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "-" an empty cell.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class MakingTests : BoardTest
{
    private static SceneObject Piece => At("0,0").Piece!;

    [Fact]
    public void Things_take_the_counts_of_the_level_in_turn_and_then_the_usual_one()
    {
        var board = Build("1 2 3 4\nset lockKeyCounts 2,7");

        // The first lock has a count of its own, so the second takes the first of the level.
        board.Locks.Make(At("0,0").Piece!, colour: 1, keys: 4);
        foreach (var place in (string[])["0,1", "0,2", "0,3"])
            board.Locks.Make(At(place).Piece!, colour: 1);

        var locks = board.Locks.LocksOnBoard;
        Assert.Equal([4, 2, 7, 5], locks.Select(one => one.GetNumber(Shown)));
        Assert.Equal([4, 2, 7, 5], locks.Select(one => one.GetNumber(Board.NeedPart)));
    }

    [Fact]
    public void A_sweet_becomes_a_cherry_or_a_cross()
    {
        var board = Build("1 2 3 4");
        var (cherry, cross) = (At("0,1").Piece!, At("0,2").Piece!);
        board.Sweets.MakeCherry(cherry, colour: 4);
        board.Sweets.MakeCross(cross, colour: 4);
        Assert.Equal((PieceKind.Sweet, 4, "Candy_4_Cherry"), Look(cherry));
        Assert.Equal((PieceKind.Cross, 4, "Candy_4_cross"), Look(cross));

        static (int, int, string) Look(SceneObject piece) =>
            (piece.Kind(), piece.Colour(), piece.Require<BoardSprite>().Sprite);
    }

    [Fact]
    public void What_is_hidden_is_laid_down_by_the_level_or_drawn_by_weight()
    {
        // The level says what is in its first box. Of two other specials, only the second has a chance.
        const int first = SpecialType.Wrapper,
            never = 7,
            always = 9;
        var board = Build(
            $"""
            1 2 3
            set specialsInPlacedBoxes {first}
            set giftBoxSpecialChances {never}:0,{always}:100
            """
        );
        foreach (var cell in board.Grid.Rows[0])
            board.GiftBoxes.Make(cell.Piece!, colour: 0, fromTop: false);

        var boxes = board.Grid.Rows[0].ConvertAll(cell => cell.Piece!);
        Assert.Equal([first, always, always], boxes.Select(box => box.GetNumber("contents")!.Value));
        Assert.All(boxes, box => Assert.Equal(1, box.GetNumber(Shown)));
    }

    /// <summary>
    /// The level lists numbers for two bags, divided by "@". The first bag asks for 2 sweets, and for 4 when these have
    /// come: a zero means nothing. The second one asks for 5.
    /// </summary>
    [Fact]
    public void An_ice_bag_asks_for_one_count_after_the_other()
    {
        var board = Build("1 2 3 4");
        board.Set("topCounterIds", (int[])[FromTopId.IceBags]);
        board.Set("topCounters", (string[])["2-0-4@5"]);
        foreach (var cell in board.Grid.Rows[0])
            board.IceBags.Make(cell.Piece!, colour: 1, fromTop: true);

        // Bags for which nothing is listed any more ask for 3 sweets again and again.
        var bags = board.IceBags.IceBagsOnBoard;
        Assert.Equal([2, 5, 3, 3], bags.Select(bag => bag.GetNumber("counter")));
        Assert.Equal(4, bags[0].Require<IceBag>().TakeNextNumber());
        Assert.Equal(3, bags[3].Require<IceBag>().TakeNextNumber());
    }

    /// <summary>
    /// A line says how many hits free the bee, how many jars it throws, how much these hold, and into which columns
    /// they go. 0 stands for the usual number.
    /// </summary>
    [Fact]
    public void Each_bee_has_its_own_line_in_the_level()
    {
        var board = Build("1 2 3");
        board.Set("honeyBeeRules", new[] { "0_0_0", "4_2_8/9_1/2" });
        foreach (var cell in board.Grid.Rows[0])
            board.HoneyBees.Make(cell.Piece!, colour: 2, defaultHits: 6);

        // The third bee has no line, so it takes what its maker says.
        Assert.Equal(["5", "4", "6"], Texts("main"));
        HoneyThrow usual = new(Column: null, Need: 5);
        IReadOnlyList<HoneyThrow>[] throws =
        [
            [usual, usual, usual],
            [new(1, 8), new(2, 9)],
            [usual, usual, usual],
        ];
        Assert.Equal(throws, board.Grid.Rows[0].Select(cell => cell.Piece!.Require<HoneyBee>().Throws));

        string[] Texts(string name) => [.. board.Grid.Rows[0].Select(cell => cell.Piece!.FindText(name)!.Text)];
    }

    [Fact]
    public void No_fruit_comes_twice_before_all_have_been_seen()
    {
        const int fruits = 11;
        var board = Build("1 2 3 4 1 2 / 2 3 4 1 2 3");
        foreach (var cell in board.Grid)
            board.Ingredients.Make(cell.Piece!);
        var looks = board.Ingredients.IngredientsOnBoard.ConvertAll(one =>
            one.Require("Fish_Candy").Children.Single(fruit => fruit.ActiveSelf).Name
        );
        Assert.Equal(fruits, looks.Take(fruits).Distinct().Count());
    }

    [Fact]
    public void Every_id_from_the_top_makes_its_thing()
    {
        var kinds = ThingTables.FromTopById;
        // Each gets a cell of its own, in rows of thirteen.
        var rows = Enumerable.Repeat("1 2 3 4 1 2 3 4 1 2 3 4 1", (kinds.Count / 13) + 1);
        var board = Build(string.Join(" / ", rows));
        List<int> plain = [];
        foreach (var ((id, kind), cell) in kinds.OrderBy(row => row.Key).Zip(board.Grid))
        {
            kind.Make(kind.ContextFor(board, cell, cell.Piece!, id));
            if (cell.Piece!.IsKind(PieceKind.Sweet))
                plain.Add(id);
        }

        Assert.Equal([FromTopId.Nothing, .. Enumerable.Range(FromTopId.Sweets, 7)], plain);
    }

    /// <summary>The bag stands at 0,0, and wants to get past the sweet at <paramref name="target"/>.</summary>
    [Theory]
    [InlineData("2 / 3", "1,0", true)]
    [InlineData("2 / 3:Star", "1,0", false)]
    [InlineData("2 / -", "1,0", false)]
    [InlineData("2 / 3\nstick 0,0 1,0", "1,0", false)]
    [InlineData("2 1 / 4 3", "1,1", true)]
    [InlineData("2 1 / 4 3\nstick 0,0 1,0", "1,1", true)]
    [InlineData("2 1 / 4 3\nstick 0,0 0,1", "1,1", false)]
    [InlineData("2 1 / 4 3\nstick 0,1 1,1", "1,1", false)]
    public void A_bag_changes_places_where_the_way_is_open(string cells, string target, bool isOpen)
    {
        var board = Build(cells);
        board.CandyBags.Make(Piece, colour: 2, fromTop: false, CandyBags.FullHealth);
        Assert.Equal(isOpen, board.CandyBagSteps.CanSwap(At("0,0"), At(target)));
    }
}
