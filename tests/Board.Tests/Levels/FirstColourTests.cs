using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

public sealed class FirstColourTests : LevelTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Board_begins_without_matches(int seed)
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { Seed = seed });
        var row = string.Join(',', Enumerable.Repeat("46", 8));
        var board = Read(Document("", string.Join('/', Enumerable.Repeat(row, 8))));
        LevelController.Instance!.JoinCells();
        int Colour(int r, int c) => board.Grid.CellAt(r, c) is { } cell ? cell.Piece!.Colour() : 0;
        foreach (var cell in board.Grid)
        {
            var (r, c, colour) = (cell.Row, cell.Column, Colour(cell.Row, cell.Column));
            Assert.False(
                Colour(r, c + 1) == colour && Colour(r, c + 2) == colour,
                $"three beside each other at {cell}"
            );
            Assert.False(Colour(r + 1, c) == colour && Colour(r + 2, c) == colour, $"three below each other at {cell}");
            Assert.False(
                Colour(r, c + 1) == colour && Colour(r + 1, c) == colour && Colour(r + 1, c + 1) == colour,
                $"a square at {cell}"
            );
        }
    }

    /// <summary>
    /// The spare candies are asked in turn; where their row begins anew, the cell must not take the first one unasked.
    /// </summary>
    [Fact]
    public void Nothing_matches_where_the_spare_candies_begin_anew()
    {
        var reader = Prepare(Document("", "46,46,46/46,46,46/46,46,46"));
        reader.ReadLevel();
        var pool = Board.Instance!.SpareSweets.All;
        var first = pool[0].Colour();
        (reader.FirstColours[0], reader.FirstColours[1], reader.FirstColours[2]) = (first, first, 0);
        // Often enough to go through all of them.
        for (var i = 0; i < pool.Count; i++)
        {
            reader.PickColour(2);
            Assert.NotEqual(first, reader.FirstColours[2]);
        }
    }

    /// <summary>Gift boxes, counters, keys and others bring a colour of their own.</summary>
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
        var row = string.Join(',', Enumerable.Repeat("46", 8));
        for (var seed = 1; seed <= 5; seed++)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test with { Seed = seed });
            var things = string.Concat(
                Enumerable
                    .Range(0, 8)
                    .Select(line =>
                        $"<CandyTag>{string.Join(',', Enumerable.Range(0, 8).Select(column => (line + column) % 4 == 0 ? family + (line * 3 + column) % 4 * idsOfColour : 0))}</CandyTag>"
                    )
            );
            var board = Read(Document(things, string.Join('/', Enumerable.Repeat(row, 8))));
            LevelController.Instance!.JoinCells();
            Assert.Equal(
                [],
                board.Grid.CellsWhere(cell => board.MatchFinder.FindMatches(cell).Count > 0).Select(cell => $"{cell}")
            );
        }
    }

    [Fact]
    public void Fixed_cells_and_groups_keep_their_colour_on_boards_of_any_size()
    {
        var row = string.Join(',', Enumerable.Repeat("46", 10));
        var zeros = string.Join(',', Enumerable.Repeat("0", 10));
        var candies =
            string.Concat(Enumerable.Repeat($"<CandyTag>{zeros}</CandyTag>", 8))
            + "<CandyTag>6,6,6,0,0,0,0,0,0,0</CandyTag><CandyTag>19,0,19,0,185,0,185,0,0,19</CandyTag>";
        var board = Read(Document(candies, string.Join('/', Enumerable.Repeat(row, 10))));
        int Colour(int r, int c) => board.Grid[r, c].Piece!.Colour();
        Assert.Equal([6, 6, 6], [Colour(8, 0), Colour(8, 1), Colour(8, 2)]);
        Assert.Equal(Colour(9, 0), Colour(9, 2));
        Assert.Equal(Colour(9, 0), Colour(9, 9));
        Assert.Equal(Colour(9, 4), Colour(9, 6));
        Assert.NotEqual(Colour(9, 0), Colour(9, 4));
    }

    [Fact]
    public void Mines_side_by_side_are_one_group()
    {
        var reader = Prepare(Document("<CandyTag>10,10,0,0</CandyTag><CandyTag>0,0,0,10</CandyTag>"));
        reader.ReadLevel();
        LevelController.Instance!.JoinCells();
        Assert.Equal(
            "0,0 0,1 | 1,3",
            string.Join(" | ", Board.Instance!.Mines.MineGroups.Select(group => string.Join(' ', group)))
        );
    }

    /// <summary>
    /// Factories are called by name, so a wrong list of arguments would only show in the level that uses it.
    /// </summary>
    [Fact]
    public void Every_factory_takes_what_the_candy_rows_give_it()
    {
        var ids = Enumerable.Range(0, 224).Chunk(16).ToArray();
        var candies = string.Concat(ids.Select(row => $"<CandyTag>{string.Join(',', row)}</CandyTag>"));
        var cells = string.Join('/', ids.Select(row => string.Join(',', row.Select(_ => "46"))));
        Assert.Equal(224, Read(Document("<NoOfColors>7</NoOfColors>" + candies, cells)).Grid.Count());
    }
}
