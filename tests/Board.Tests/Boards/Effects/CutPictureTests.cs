using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Sweets that come in at the top of a column or go through a teleport are cut off at its edge, as if they came out
/// of it.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "-" an empty cell and "x" a hole.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class CutPictureTests : BoardTest
{
    [Fact]
    public void A_journey_through_teleports_is_no_longer_than_a_fall()
    {
        var board = Build("1 2 3 / 4 x x / x 5 6 / 1 - 2\nteleport 1,0 2,1");
        var travelling = At("1,0").Piece!;
        var badge = travelling.Require("candyCount").Require<TextView>();
        badge.Object.SetActive(true);
        board.Gravity.DropChain(Assert.Single(board.Teleports.Chains));
        Assert.Equal(At("2,1").Piece, travelling);
        Assert.Equal(CellCode.VacantPlain, CellCode.Emptied(At("2,1").Code));

        // At first it sinks into the entry, without its badge.
        Stage.Run(0.03f);
        Assert.False(badge.Enabled);
        Assert.Equal(At("1,0").Tile.Position.X, travelling.Position.X, 3);

        // A fifth of a second after its start it has arrived.
        Stage.Run(0.17f);
        Assert.True(badge.Enabled);
        Assert.Equal(At("2,1").Tile.Position, travelling.Position);
    }

    [Fact]
    public void What_goes_through_a_teleport_is_seen_on_its_side_of_each_ring()
    {
        const float tolerance = 0.001f;
        var board = Build("1 2 3 / 4 x x / x 5 6 / 1 - 2\nteleport 1,0 2,1");
        var travelling = At("1,0").Piece!;
        var entry = Teleports.MouthOf(At("1,0"));
        var exit = Teleports.MouthOf(At("2,1"));
        board.Gravity.DropChain(Assert.Single(board.Teleports.Chains));
        var end = Stage.Time + Board.MoveTime;
        while (Stage.Time < end)
        {
            Stage.Step();
            var (lowest, highest) = SeenOf(travelling);
            var isAtEntry = travelling.Position.X < exit.X - 0.1f;
            if (isAtEntry)
                Assert.True(lowest > entry.Y - tolerance, $"{lowest} is below the upper ring");
            else
                Assert.True(highest < exit.Y + tolerance, $"{highest} is above the lower ring");
        }

        // In the end all of it is seen.
        var picture = travelling.Require<SpriteView>();
        Assert.Equal(float.PositiveInfinity, picture.CutAbove);
        Assert.Equal(float.NegativeInfinity, picture.CutBelow);
    }

    [Fact]
    public void What_follows_a_sweet_that_slid_away_is_seen_from_its_columns_edge_down()
    {
        var board = Build("x 1 / - 2 / 3 4");
        var cell = At("1,0");
        board.Refill.FillSingleCell(cell);
        for (var end = Stage.Time + Board.MoveTime; Stage.Time < end; Stage.Step())
            Assert.True(SeenOf(cell.Piece!).Highest < cell.Tile.Position.Y + Board.CellSize / 2 + 0.001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_has_not_come_in_yet_is_seen_in_a_higher_column(bool isCleared)
    {
        // The first column begins two cells lower than the second.
        var board = Build("x - / x 1 / - 2");
        var (low, high) = (At("2,0"), At("0,1"));
        board.Refill.FillSingleCell(low);
        var sweet = low.Piece!;
        Gravity.VacateCell(low);

        // Before it is seen in its own column, it goes to the other: by way of the spares, or at once.
        if (isCleared)
        {
            board.StartRoutine(board.SweetRecycler.Recycle(sweet, isAnimated: true));
            Stage.Run(0.4f);
            sweet.SetActive(true);
            sweet.LocalPosition = high.Tile.LocalPosition;
        }
        else
        {
            sweet.Require<EdgeClip>().ShowBetweenRings(above: null, low.Tile.LocalPosition.Y);
            board.PieceMotion.JumpTo(sweet, high, Board.MoveTime);
        }

        Stage.Run(0.4f);
        Assert.Equal(float.PositiveInfinity, sweet.Require<SpriteView>().CutAbove);
    }

    /// <summary>The heights between which a sweet is seen: its picture can be cut off at both ends.</summary>
    private static (float Lowest, float Highest) SeenOf(SceneObject sweet)
    {
        const float half = Board.CellSize / 2;
        var picture = sweet.Require<SpriteView>();
        return (
            sweet.Position.Y + Math.Max(picture.CutBelow, -half),
            sweet.Position.Y + Math.Min(picture.CutAbove, half)
        );
    }
}
