using Pelloria.Tools.LevelWorkshop;
using Xunit;
using WorkshopCell = Pelloria.Tools.LevelWorkshop.Cell;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// The workshop, which makes the game's levels, draws boards with rooms and walls. It keeps a drawing only if sweets
/// get everywhere.
/// </summary>
public sealed class BoardSketchTests
{
    [Theory]
    [InlineData("three steps to the side under a neck", false, "....", "####", ".   ", "....", "....")]
    [InlineData(
        "a room that widens by one a row",
        true,
        ".....",
        ".....",
        ".....",
        ".....",
        ".....",
        "##.##",
        " ... ",
        "....."
    )]
    // A game begins above the wall, which leaves ten sweets here.
    [InlineData("too few sweets to begin", false, ".....", ".....", "11111", "ooooo", "ooooo")]
    [InlineData(
        "a floor over a room",
        true,
        ".........",
        ".........",
        ".........",
        "111111111",
        "ooooooooo",
        "ooooooooo"
    )]
    public void A_place_is_refused_when_sweets_do_not_get_everywhere(string what, bool isSound, params string[] rows) =>
        Assert.Equal(isSound, Place.TryMake(what, Draw(what, rows)) is not null);

    /// <summary>
    /// A drawing that comes out useless is drawn again; a kind that hardly ever comes out would not be seen on the
    /// road.
    /// </summary>
    [Fact]
    public void Each_kind_of_place_can_be_drawn()
    {
        const int drawings = 100,
            least = 10;
        var random = new Random(1);
        var tooRare = Places.Kinds.Where(kind => CountUseful(kind) < least);
        Assert.Equal("", string.Join(", ", tooRare));

        int CountUseful(string kind) => Enumerable.Range(0, drawings).Count(_ => Places.Draw(kind, random) is not null);
    }

    [Fact]
    public void A_floor_in_steps_is_closed_at_their_edges()
    {
        var sketch = Draw("", ".........", ".........", ".........", "1111.....", "oooo11111", "ooooooooo");
        var place = Place.TryMake("floor", sketch)!;
        var wall = place.CellsOf(Place.FirstWall);

        // The lower step begins one column earlier than it was drawn. Else sweets would slide through at the corner.
        WorkshopCell[] upperStep = [new(3, 0), new(3, 1), new(3, 2), new(3, 3)];
        WorkshopCell[] lowerStep = [new(4, 3), new(4, 4), new(4, 5), new(4, 6), new(4, 7), new(4, 8)];
        Assert.Equal([.. upperStep, .. lowerStep], wall);
    }

    /// <summary>The bars beside a closed gap keep sweets from sliding round its corner.</summary>
    [Fact]
    public void Sugar_bars_stand_beside_closed_gaps_but_not_beside_open_ones()
    {
        const int rows = 6,
            columns = 9;
        var sketch = new Sketch(rows, columns) { Idea = "" };
        sketch.Fill(0, 0, rows, columns, Place.Field);
        (sketch[0, 0], sketch[0, columns - 1]) = (Place.Gap, Place.Closed);
        var besideClosedGap = new WorkshopCell(0, columns - 2);
        sketch.Fences.Add((new WorkshopCell(0, 0), new WorkshopCell(0, 1)));
        sketch.Fences.Add((besideClosedGap, new WorkshopCell(0, columns - 1)));
        Assert.Equal([besideClosedGap], Place.TryMake("folds", sketch)!.Fences.Select(fence => fence.One));
    }

    /// <summary>
    /// A drawing of a board, a text for each row: "." is a cell of the field, "o" one of a room, "1" a wall between
    /// them, "#" a closed gap, and a space an open one.
    /// </summary>
    private static Sketch Draw(string idea, params string[] rows)
    {
        var sketch = new Sketch(rows.Length, rows[0].Length) { Idea = idea };
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
                sketch[row, column] = rows[row][column];
        return sketch;
    }
}
