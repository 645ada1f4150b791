using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Some rows and columns of a board are belts, which move their sweets by a cell. A light runs along them, and lamps at
/// their ends blink before they move.
/// </summary>
public sealed class LaneLightTests : LevelTest
{
    private const int ToTheLeft = 0,
        ToTheRight = 1;

    /// <summary>A level whose second row is a belt.</summary>
    /// <param name="interval">It moves with every second move, or with every third.</param>
    private static string LevelWithBelt(int direction, int interval, string elements = "") =>
        Document(
            $"""
            <SwipeRow><RowId>1</RowId><Direction>{direction}</Direction><Interval>{interval}</Interval></SwipeRow>
            {elements}
            """
        );

    /// <summary>
    /// The light on the four cells of the belt: 1 is its bright head, 2 its tail, and "-" a dark cell.
    /// </summary>
    private static string LightOnBelt()
    {
        const string dark = "pet",
            lit = "petGlow";
        var pictures = Board
            .Instance!.Grid.Rows[1]
            .Select(cell => cell.Tile.Require("BgBox(Clone)").Require<BoardSprite>().Sprite);
        return string.Join(' ', pictures.Select(picture => picture == dark ? "-" : picture[lit.Length..]));
    }

    [Theory]
    [InlineData(ToTheRight, "1 - - -", "2 1 - -", "- 2 1 -")]
    [InlineData(ToTheLeft, "- - - 1", "- - 1 2", "- 1 2 -")]
    public void The_light_runs_the_way_of_the_belt_and_outlives_the_reader_of_the_level(
        int direction,
        string first,
        string second,
        string third
    )
    {
        Read(LevelWithBelt(direction, interval: 2));
        Assert.Equal(first, LightOnBelt());
        Stage.Run(0.15f);
        Assert.Equal(second, LightOnBelt());
        Stage.Run(0.1f);
        Assert.Equal(third, LightOnBelt());

        // It pauses at the end, and comes again after the reader of the level has gone.
        Stage.Run(0.8f);
        Assert.Equal("- - - -", LightOnBelt());
        Assert.True(LevelReader.Instance == null);
        Stage.Run(0.7f);
        Assert.Contains("1", LightOnBelt(), StringComparison.Ordinal);
    }

    /// <summary>
    /// Where a row and a column cross, the cell points along the column. So the light of the row skips it.
    /// </summary>
    [Fact]
    public void A_belt_that_points_elsewhere_stays_dark()
    {
        const string column = "<SwipeCol><ColId>1</ColId><Direction>0</Direction><Interval>2</Interval></SwipeCol>";
        Read(LevelWithBelt(ToTheRight, interval: 2, column));
        Stage.Run(0.25f);
        Assert.Equal("- - 1 -", LightOnBelt());
    }

    /// <summary>Belts that run by seconds have no lamps that blink.</summary>
    [Theory]
    [InlineData(1, Conveyors.ByMoves, true, true)]
    [InlineData(2, Conveyors.ByMoves, false, true)]
    [InlineData(3, Conveyors.ByMoves, false, false)]
    [InlineData(1, Conveyors.BySeconds, false, false)]
    public void Lamps_blink_before_each_move_in_which_their_belt_runs(
        int interval,
        int mode,
        bool atFirst,
        bool afterOneMove
    )
    {
        const int lamps = 4;
        var board = Read(LevelWithBelt(ToTheRight, interval, $"<SwipeMode>{mode}</SwipeMode>"));
        Stage.Run(0.5f);
        Assert.Equal(atFirst ? lamps : 0, CountBlinking());

        LevelScreen.Instance!.Moves.UseMove();
        board.StartRoutine(board.Conveyors.RunAfterMove());
        Stage.Run(10);
        Assert.Equal(afterOneMove ? lamps : 0, CountBlinking());

        static int CountBlinking() =>
            LevelController
                .Instance!.BoardRoot!.Require("lightingRow1")
                .Children.Count(part => part.Name.StartsWith("lightingAnim", StringComparison.Ordinal));
    }
}
