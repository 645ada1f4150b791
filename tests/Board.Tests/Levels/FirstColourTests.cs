using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// The colours that sweets have as a level begins. No three of them match, whatever else the level places, and where it
/// wants a certain colour, it gets it.
/// </summary>
public sealed class FirstColourTests : LevelTest
{
    /// <summary>
    /// A row of the document's "CandyTag": ids of what is placed on the cells, and 0 for a sweet of any colour.
    /// </summary>
    private static string Things(IEnumerable<int> ids) => $"<CandyTag>{string.Join(',', ids)}</CandyTag>";

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Board_begins_without_matches(int seed)
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { Seed = seed });
        var board = Read(Document("", PlainRows(8, 8)));
        LevelController.Instance!.FinishBoard();
        foreach (var cell in board.Grid)
        {
            Assert.False(IsAlike(cell, (0, 1), (0, 2)), $"three beside each other at {cell}");
            Assert.False(IsAlike(cell, (1, 0), (2, 0)), $"three below each other at {cell}");
            Assert.False(IsAlike(cell, (0, 1), (1, 0), (1, 1)), $"a square at {cell}");
        }

        // Whether all these neighbours have the colour of the cell. None has it beyond the edge.
        bool IsAlike(Cell cell, params (int Down, int Right)[] neighbours) =>
            neighbours.All(step =>
                board.Grid.CellAt(cell.Row + step.Down, cell.Column + step.Right) is { } other
                && other.Piece!.Colour() == cell.Piece!.Colour()
            );
    }

    /// <summary>
    /// The spare candies are asked in turn; where their row begins anew, the cell must not take the first one unasked.
    /// </summary>
    [Fact]
    public void Nothing_matches_where_the_spare_candies_begin_anew()
    {
        var reader = Prepare(Document("", PlainRows(3, 3)));
        reader.ReadLevel();
        var pool = Board.Instance!.SpareSweets.All;
        var first = pool[0].Colour();

        // The first two cells of the row have this colour, so the third must not get it.
        var (colours, row) = (reader.Builder!.FirstColours!, Board.Instance!.Grid.Rows[0]);
        colours[row[0]] = colours[row[1]] = first;
        colours[row[2]] = FirstColours.None;
        // Often enough to go through all of them.
        for (var i = 0; i < pool.Count; i++)
        {
            colours.Pick(row[2]);
            Assert.NotEqual(first, colours[row[2]]);
        }
    }

    /// <summary>Gift boxes, counters, keys and others bring a colour of their own.</summary>
    /// <param name="family">The id of the thing with colour 1.</param>
    /// <param name="idsOfColour">From one colour to the next.</param>
    [Theory]
    [InlineData(LevelId.HoneyJars)]
    [InlineData(LevelId.WrapperPluses)]
    [InlineData(LevelId.GiftBoxes)]
    [InlineData(LevelId.ColouredSpecials, 3)]
    [InlineData(LevelId.WobbleToys)]
    [InlineData(LevelId.RocketBoxes)]
    [InlineData(LevelId.IceBags)]
    [InlineData(LevelId.Counters)]
    [InlineData(LevelId.CandyBags)]
    [InlineData(LevelId.Butterflies)]
    [InlineData(LevelId.BigCounters)]
    [InlineData(LevelId.JellyMonsters)]
    [InlineData(LevelId.Mysteries)]
    [InlineData(LevelId.Keys)]
    [InlineData(LevelId.Locks)]
    [InlineData(LevelId.PowerGenerators)]
    [InlineData(LevelId.RocketSquares)]
    [InlineData(LevelId.ColourGenerators)]
    [InlineData(LevelId.HoneyBees)]
    [InlineData(LevelId.ShelledLicorices)]
    [InlineData(LevelId.CookieJars)]
    public void No_coloured_thing_matches_at_the_start(int family, int idsOfColour = 1)
    {
        const int size = 8;
        var rows = Enumerable
            .Range(0, size)
            .Select(row => Things(Enumerable.Range(0, size).Select(column => IdAt(row, column))));
        var things = string.Concat(rows);
        for (var seed = 1; seed <= 5; seed++)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test with { Seed = seed });
            var board = Read(Document(things, PlainRows(size, size)));
            LevelController.Instance!.FinishBoard();
            var matching = board.Grid.CellsWhere(cell => board.MatchFinder.FindMatches(cell).Count > 0);
            Assert.Equal([], matching.Select(cell => $"{cell}"));
        }

        // On every fourth diagonal stand things of four colours, with sweets between them.
        int IdAt(int row, int column)
        {
            const int colours = 4;
            var colour = (row * 3 + column) % colours;
            return (row + column) % 4 == 0 ? family + colour * idsOfColour : 0;
        }
    }

    [Fact]
    public void Fixed_cells_and_groups_keep_their_colour_on_boards_of_any_size()
    {
        const int one = LevelId.SameColour1,
            two = LevelId.SameColour2;
        var candies =
            string.Concat(Enumerable.Repeat(Things(new int[10]), 8))
            + Things([6, 6, 6, 0, 0, 0, 0, 0, 0, 0])
            + Things([one, 0, one, 0, two, 0, two, 0, 0, one]);
        var board = Read(Document(candies, PlainRows(10, 10)));
        int[] ColoursOf(int row, params int[] columns) =>
            [.. columns.Select(column => board.Grid[row, column].Piece!.Colour())];

        Assert.Equal([6, 6, 6], ColoursOf(row: 8, 0, 1, 2));

        // Each of the two groups has one colour, and not the same.
        var colourOfOne = Assert.Single(ColoursOf(row: 9, 0, 2, 9).Distinct());
        var colourOfTwo = Assert.Single(ColoursOf(row: 9, 4, 6).Distinct());
        Assert.NotEqual(colourOfOne, colourOfTwo);
    }

    [Fact]
    public void Mines_side_by_side_are_one_group()
    {
        const int mine = LevelId.Mine;
        var board = Read(Document(Things([mine, mine, 0, 0]) + Things([0, 0, 0, mine])));
        LevelController.Instance!.FinishBoard();
        var groups = board.MineGroups.All.Select(group => string.Join(' ', group));
        Assert.Equal(["0,0 0,1", "1,3"], groups);
    }

    /// <summary>
    /// Factories are called by name, so a wrong list of arguments would only show in the level that uses it.
    /// </summary>
    [Fact]
    public void Every_factory_takes_what_the_candy_rows_give_it()
    {
        const int ids = LevelId.RainbowGenerator + 1,
            columns = 16,
            rows = (ids + columns - 1) / columns;
        var things = string.Concat(Enumerable.Range(0, ids).Chunk(columns).Select(Things));
        var board = Read(Document("<NoOfColors>7</NoOfColors>" + things, PlainRows(rows, columns)));
        Assert.Equal(rows * columns, board.Grid.Count());
    }
}
