using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// A bird sits behind the glass of several cells, and each of them shows a part of its drawing. Levels and templates
/// call birds princesses.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "x" a hole.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class BirdTests : BoardTest
{
    /// <param name="shape">
    /// A number of <see cref="BirdShapes"/>: 1 is a square, 2 a cross, and 17 an L. For a square, levels may write how
    /// many rows it has: so 2 also stands for the square of four cells, and 3 for that of nine.
    /// </param>
    /// <param name="expected">The drawing, and for each cell the place of its part in it, as "row,column".</param>
    [Theory]
    [InlineData("0,0 0,1 1,0 1,1", 1, false, "princess1 0,0 0,1 1,0 1,1")]
    [InlineData("0,0 0,1 1,0 1,1", 1, true, "princess1 mirrored 0,1 0,0 1,1 1,0")]
    [InlineData("0,0 1,0 1,1", 17, true, "princess17 0,0 1,0 1,1")] // mirrored it would need other cells
    [InlineData("0,1 1,0 1,1 1,2", 2, false, "princess2 0,1 1,0 1,1 1,2")] // the lower edge of the board cuts it
    [InlineData("0,0 0,1 1,0 1,1", 2, false, "princess1 0,0 0,1 1,0 1,1")] // a square of two rows
    // A square of three rows.
    [InlineData("0,0 0,1 0,2 1,0 1,1 1,2 2,0 2,1 2,2", 3, false, "princess1 0,0 0,1 0,2 1,0 1,1 1,2 2,0 2,1 2,2")]
    public void Each_cell_shows_its_part(string cells, int shape, bool isMirrored, string expected)
    {
        var board = Build("x x x / x x x / x x x / 1 2 3");
        List<Cell> cellsOfBird = [.. cells.Split(' ').Select(At)];
        board.BirdPlaces.Place(cellsOfBird, new(Corner: (0, 0), shape, isMirrored));

        var pictures = cellsOfBird.ConvertAll(cell => cell.Tile.Require("princess").Require<SpriteView>());
        var drawing = pictures[0].Sprite + (pictures[0].FlipX ? " mirrored" : "");
        Assert.Equal(expected, $"{drawing} {string.Join(' ', pictures.Select(PlaceInDrawing))}");
    }

    private static string PlaceInDrawing(SpriteView picture)
    {
        // All parts of a drawing have the same size.
        var part = picture.Part!.Value;
        var row = MathF.Round(part.From.Y / part.Extent.Y);
        var column = MathF.Round(part.From.X / part.Extent.X);
        return $"{row},{column}";
    }

    [Fact]
    public void Where_birds_are_no_goal_they_only_give_points()
    {
        var board = Build("1 2 1 3 / 3 4 4 1 / 1 4 4 2\nlarge bird 1,1 shape=4");
        board.Set(nameof(Birds.HasBirdGoal), false);

        // Its three cells (shape 4) lose their glass, and it flies away at the end of the move.
        foreach (var cell in (string[])["1,1", "1,2", "1,3"])
            board.HitCell(At(cell));
        var score = board.Score.Points;
        board.StartMove();
        board.StartRoutine(board.PowerEffects.EndPower());
        Stage.Run(0.1f);
        // Each of its cells brings a thousand points. Sweets that match meanwhile may bring some more.
        const int pointsOfBird = 3 * 1000;
        Assert.InRange(board.Score.Points, score + pointsOfBird, score + pointsOfBird + 999);
        Assert.True(At("1,1").Tile.Find("princess") == null);
        Assert.Equal(0, board.Birds.BirdsLeft);
    }
}
