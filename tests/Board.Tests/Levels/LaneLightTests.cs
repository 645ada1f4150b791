using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>The light on the belts of moving rows and columns.</summary>
public sealed class LaneLightTests : LevelTest
{
    private static string Row(int row) =>
        string.Join(
            ' ',
            Board
                .Instance!.Grid.Rows[row]
                .Select(cell =>
                    cell.Tile.Require("BgBox(Clone)")
                        .Require<BoardSprite>()
                        .Sprite.Replace("petGlow", "", StringComparison.Ordinal)
                )
        );

    [Theory]
    [InlineData(1, "1 pet pet pet", "2 1 pet pet", "pet 2 1 pet")]
    [InlineData(0, "pet pet pet 1", "pet pet 1 2", "pet 1 2 pet")]
    public void It_runs_the_way_of_the_belt_and_outlives_the_reader(
        int direction,
        string first,
        string second,
        string third
    )
    {
        Read(
            Document($"<SwipeRow><RowId>1</RowId><Direction>{direction}</Direction><Interval>2</Interval></SwipeRow>")
        );
        Assert.Equal(first, Row(1));
        Stage.Run(0.15f);
        Assert.Equal(second, Row(1));
        Stage.Run(0.1f);
        Assert.Equal(third, Row(1));
        Stage.Run(0.8f);
        Assert.Equal("pet pet pet pet", Row(1));
        Assert.True(LevelReader.Instance == null);
        Stage.Run(0.7f);
        Assert.Contains("1", Row(1), StringComparison.Ordinal);
    }

    [Fact]
    public void A_belt_that_points_elsewhere_stays_dark()
    {
        Read(
            Document(
                """
                <SwipeRow><RowId>1</RowId><Direction>1</Direction><Interval>2</Interval></SwipeRow>
                <SwipeCol><ColId>1</ColId><Direction>0</Direction><Interval>2</Interval></SwipeCol>
                """
            )
        );
        Stage.Run(0.25f);
        Assert.Equal("pet pet 1 pet", Row(1));
    }

    /// <summary>Blinking says: with the next move.</summary>
    [Theory]
    [InlineData(1, 0, 4, 4)]
    [InlineData(2, 0, 0, 4)]
    [InlineData(3, 0, 0, 0)]
    [InlineData(1, 1, 0, 0)]
    public void Lamps_blink_before_each_move_in_which_their_belt_runs(
        int interval,
        int mode,
        int atFirst,
        int afterOneMove
    )
    {
        var board = Read(
            Document(
                $"""
                <SwipeRow><RowId>1</RowId><Direction>1</Direction><Interval>{interval}</Interval></SwipeRow><SwipeMode>{mode}</SwipeMode>
                """
            )
        );
        Stage.Run(0.5f);
        Assert.Equal(atFirst, Blinking());
        LevelScreen.Instance!.UseMove();
        board.StartRoutine(board.Conveyors.RunAfterMove());
        Stage.Run(10);
        Assert.Equal(afterOneMove, Blinking());

        static int Blinking() =>
            LevelController
                .Instance!.BoardRoot!.Require("lightingRow1")
                .Children.Count(part => part.Name.StartsWith("lightingAnim", StringComparison.Ordinal));
    }
}
