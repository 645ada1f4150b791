using System.Globalization;
using Pelloria.Game;
using Pelloria.Tools.LevelWorkshop;
using SkiaSharp;

namespace Pelloria.Tools.LevelSheets;

/// <summary>
/// Draws lines for what decides where sweets go: closed gaps, sugar sticks, teleports, belts and lifts, and frames for
/// areas that make specials.
/// </summary>
internal sealed class WayLines(SKCanvas canvas, CellPlaces cells)
{
    /// <summary>In pixels.</summary>
    private const int Thick = 4,
        Thin = 3;

    /// <summary>
    /// Where a line lies in a cell, from 0 at its upper or left edge to 1: not on the edge between two cells.
    /// </summary>
    private const float NearStart = 0.05f,
        NearEnd = 0.95f;

    /// <summary>Both ends of a teleport have the same colour.</summary>
    private static readonly SKColor[] TeleportColours =
    [
        SKColors.Gold,
        SKColors.DeepSkyBlue,
        SKColors.OrangeRed,
        SKColors.LimeGreen,
        SKColors.Violet,
    ];

    internal void Draw(LevelDocument level, LevelGrid grid)
    {
        DrawClosedGaps(grid);
        foreach (var stick in level.GetElements("Stick"))
            DrawStick(stick);
        DrawTeleports(level);
        foreach (var row in level.GetElements("SwipeRow").SelectMany(belt => belt.NumbersIn("RowId")))
            DrawLine(0, row + NearEnd, grid.Codes[0].Length, row + NearEnd, SKColors.Cyan, Thin);
        foreach (var column in level.GetElements("SwipeCol").SelectMany(lift => lift.NumbersIn("ColId")))
            DrawLine(column + NearEnd, 0, column + NearEnd, grid.Rows, SKColors.Cyan, Thin);
        DrawSpecialAreas(level);
    }

    /// <summary>Draws from one corner of a cell to another: 1, 2 is the upper left corner of column 1, row 2.</summary>
    private void DrawLine(float left, float top, float right, float bottom, SKColor colour, float width)
    {
        using var paint = new SKPaint { Color = colour, StrokeWidth = width };
        canvas.DrawLine(cells.PointAt(left, top), cells.PointAt(right, bottom), paint);
    }

    private void DrawClosedGaps(LevelGrid grid)
    {
        const float nearFoot = 0.85f;
        for (var row = 0; row < grid.Rows; row++)
            for (var column = 0; column < grid.Codes[row].Length; column++)
                if (grid.Codes[row][column] == CellCode.Wall)
                    DrawLine(column, row + nearFoot, column + 1, row + nearFoot, SKColors.Black.WithAlpha(120), Thick);
    }

    private void DrawStick(LevelDocument stick)
    {
        var (row, column) = (stick.GetInt("Block2Row", 0), stick.GetInt("Block2Col", 0));
        var isLying = stick.GetInt("Block1Col", 0) == column;
        if (isLying)
            DrawLine(column, row, column + 1, row, SKColors.White, Thick);
        else
            DrawLine(column, row, column, row + 1, SKColors.White, Thick);
    }

    private void DrawTeleports(LevelDocument level)
    {
        // Such as "3_0;5_8;": in at row 3, column 0, and out at row 5, column 8.
        var ends = level.GetText("teleportBlocks", "").Split(';', StringSplitOptions.RemoveEmptyEntries);
        foreach (var (i, end) in ends.Index())
        {
            var numbers = Array.ConvertAll(end.Split('_'), text => int.Parse(text, CultureInfo.InvariantCulture));
            var (row, column) = (numbers[0], numbers[1]);
            var isEntry = i % 2 == 0;
            var height = row + (isEntry ? NearEnd : NearStart);
            DrawLine(column, height, column + 1, height, TeleportColours[i / 2 % TeleportColours.Length], Thick);
        }
    }

    private void DrawSpecialAreas(LevelDocument level)
    {
        using var frame = new SKPaint
        {
            Color = SKColors.Aquamarine,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Thin,
        };
        var (rows, columns) = (level.NumbersIn("posAreaX"), level.NumbersIn("posAreaY"));
        var (widths, heights) = (
            level.NumbersIn("posAreaWidth"),
            level.NumbersIn("posAreaHeight")
        );
        foreach (var (i, row) in rows.Index())
            canvas.DrawRect(cells.Of(row, columns[i], heights[i], widths[i]), frame);
    }
}
