using System.Xml.Linq;
using Pelloria.Game;
using Pelloria.Tools.LevelWorkshop;
using SkiaSharp;

namespace Pelloria.Tools.LevelSheets;

/// <summary>Draws a board as it stands before the first sweet falls, with the game's own pictures.</summary>
internal sealed class BoardPicture
{
    private const int CellSize = 20,
        MostCells = 9;

    /// <summary>Width and height of the largest board. Smaller ones are drawn in the middle of it.</summary>
    internal const int Size = MostCells * CellSize;

    private readonly LevelDocument level;
    private readonly LevelGrid grid;
    private readonly Drawings drawings;

    /// <param name="file">That of a level.</param>
    internal BoardPicture(string file, Drawings drawings)
    {
        level = new LevelDocument(XDocument.Load(file));
        grid = new LevelGrid(level);
        this.drawings = drawings;
    }

    /// <param name="corner">The upper left corner of the place for the board.</param>
    internal void Draw(SKCanvas canvas, SKPoint corner)
    {
        var missing = new SKPoint(MostCells - grid.Columns, MostCells - grid.Rows);
        var cells = new CellPlaces(corner + new SKPoint(missing.X * CellSize / 2, missing.Y * CellSize / 2), CellSize);
        DrawCells(canvas, cells);
        foreach (var kind in LargeObjects.All)
            foreach (var (row, column, shape) in kind.In(level))
                DrawLargeObject(canvas, cells, kind, row, column, shape);
        new WayLines(canvas, cells).Draw(level, grid);
    }

    private void DrawCells(SKCanvas canvas, CellPlaces cells)
    {
        for (var row = 0; row < grid.Rows; row++)
            for (var column = 0; column < grid.Codes[row].Length; column++)
            {
                var code = grid.Codes[row][column];
                var pictures = CellPictures.InGame(code).Concat(ThingPictures.InGame(ThingAt(row, column)));
                foreach (var name in pictures)
                    drawings.Draw(canvas, name, cells.Of(row, column));
            }
    }

    /// <summary>Where the game would draw a sweet by chance, one of the level's colours is shown.</summary>
    private int ThingAt(int row, int column)
    {
        var thing = grid.ThingAt(row, column);
        var code = grid.Codes[row][column];
        var isAnySweet = thing == 0 && CellCode.IsMatchable(code) && StartSweets.StartsWithSweet(code);
        return isAnySweet ? LevelId.Sweets + SweetAt(row, column) - 1 : thing;
    }

    /// <summary>
    /// Sweets in the order of their colours would make stripes. So cells with an x have the next colour. The pattern
    /// repeats itself over the whole board.
    /// </summary>
    private static readonly string[] Disorder =
    [
        "..x.x",
        ".x..x",
        "x.x..",
        "x.x..",
        ".x..x",
    ];

    /// <returns>One of the colours of the level.</returns>
    private int SweetAt(int row, int column)
    {
        var colours = level.FindElement("ColorToDisplay") is { } chosen
            ? chosen.NumbersIn("ColorNo")
            : [1, 2, 3, 4, 5, 6, 7];
        var count = Math.Min(colours.Count, level.GetInt("NoOfColors", colours.Count));
        var inOrder = row * 2 + column;
        var isNext = Disorder[row % Disorder.Length][column % Disorder.Length] == 'x';
        return colours[(isNext ? inOrder + 1 : inOrder) % count];
    }

    private void DrawLargeObject(
        SKCanvas canvas,
        CellPlaces cells,
        LargeObjects kind,
        int row,
        int column,
        int shape
    )
    {
        var covered = kind.CellsOf(shape);
        using var paper = new SKPaint { Color = SKColors.White.WithAlpha(150) };
        foreach (var cell in covered)
            canvas.DrawRect(cells.Of(row + cell.Row, column + cell.Column), paper);
        var (rows, columns) = (covered.Max(cell => cell.Row) + 1, covered.Max(cell => cell.Column) + 1);
        drawings.Draw(canvas, kind.PictureOf(shape), cells.Of(row, column, rows, columns));
    }
}
