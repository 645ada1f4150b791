using System.Globalization;
using System.Xml.Linq;
using Pelloria.Game;
using Pelloria.Tools.ContactSheet;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.LevelSheets;

/// <summary>Draws boards as they stand before the first sweet falls, with the game's own pictures.</summary>
internal sealed class BoardPictures
{
    private const int Cell = 20,
        Margin = 8,
        Label = 16,
        Across = 8,
        MostCells = 9,
        Shapes = 100;

    /// <summary>
    /// Objects of several cells: the elements with their places, that with their shape, their picture, and the cells
    /// that a shape takes.
    /// </summary>
    private static readonly (string Place, string Shape, string Picture, Func<int, (int Row, int Column)[]> Cells)[] Large =
    [
        ("PrincessBlock", "PrincessSizeRow", "princess{shape}", shape => BirdShapes.CellsOf(shape % Shapes)), ("ringggWorm", "", "ObjBigWorm", _ => CellShapes.Square(1)), ("JamSliceBlock", "", "plate", _ => CellShapes.Square(1)),
        ("RingBlock", "RingSizeRow", "cake-2", shape => CellShapes.Square(shape % Shapes)), ("newRingBlock", "newRingSizeRow", "bigBombCake", shape => CellShapes.Square(shape % Shapes)),
        ("IceCreamBlock", "IceCreamShape", "popsicleObj_1", PopsicleShapes.CellsOf), ("BigBombBlock", "BigBombShape", "bigBomb2x2", CellShapes.Square), ("coneBlock", "coneSizeRow", "cone1_1", shape => CellShapes.ConeShape(shape % Shapes)),
        ("hiddenObjBlock", "hiddenObjBlockType", "hidden-lolly", standing => standing == 1 ? CellShapes.RectangleShape(3, 1) : CellShapes.RectangleShape(1, 3)), ("bearsBlock", "", "HiddenObjBoss1", _ => CellShapes.RectangleShape(1, 3)),
        ("wormsBlock", "", "worm-head", _ => CellShapes.RectangleShape(1, 3)), ("ShapedHCBlock", "ShapedHCSizeRow", "objHoneyComb", shape => shape == 106 ? CellShapes.RectangleShape(3, 1) : CellShapes.RectangleShape(1, 3)),
    ];

    /// <summary>Both ends of a way have the same colour.</summary>
    private static readonly SKColor[] Ways =
    [
        SKColors.Gold,
        SKColors.DeepSkyBlue,
        SKColors.OrangeRed,
        SKColors.LimeGreen,
        SKColors.Violet,
    ];

    private readonly Dictionary<string, SKPicture> pictures = [];
    private readonly Dictionary<string, string> drawings;

    public BoardPictures(string art)
    {
        var families = new PictureFamily(Path.Combine(art, "palette.json"));
        drawings = Directory
            .EnumerateFiles(art, "*.svg", SearchOption.AllDirectories)
            .SelectMany(families.Expand)
            .DistinctBy(picture => picture.Name)
            .ToDictionary(picture => picture.Name, picture => picture.Svg);
    }

    public void Save(IReadOnlyList<(string Name, string File)> levels, string file)
    {
        const int quality = 58,
            step = MostCells * Cell + Margin;
        var down = (levels.Count + Across - 1) / Across;
        using var surface = SKSurface.Create(new SKImageInfo(Across * step + Margin, down * (step + Label) + Margin));
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0x5b, 0x3a, 0x6e));
        using var font = new SKFont(SKTypeface.Default, 12);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        foreach (var (i, level) in levels.Index())
        {
            var corner = new SKPoint(Margin + i % Across * step, Margin + i / Across * (step + Label));
            canvas.DrawText(level.Name, corner.X, corner.Y + Label - 5, SKTextAlign.Left, font, white);
            Draw(canvas, XElement.Load(level.File), corner + new SKPoint(0, Label));
        }

        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, quality);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    private void Draw(SKCanvas canvas, XElement level, SKPoint corner)
    {
        var codes = Rows(level, "BlockTag");
        var ids = Rows(level, "CandyTag");
        corner += new SKPoint(
            (MostCells - codes.Max(row => row.Length)) * Cell / 2f,
            (MostCells - codes.Count) * Cell / 2f
        );
        for (var row = 0; row < codes.Count; row++)
        {
            for (var column = 0; column < codes[row].Length; column++)
            {
                var place = SKRect.Create(corner.X + column * Cell, corner.Y + row * Cell, Cell, Cell);
                var (code, id) = (
                    codes[row][column],
                    row < ids.Count && column < ids[row].Length ? ids[row][column] : 0
                );
                if (id == 0 && CellCode.IsMatchable(code) && StartSweets.StartsWithSweet(code))
                    id = LevelId.Sweets + SweetAt(level, row, column) - 1;
                foreach (var name in CellPictures.InGame(code))
                    Put(canvas, name, place);
                foreach (var name in ThingPictures.InGame(id))
                    Put(canvas, name, place);
            }
        }

        foreach (var (name, shapes, picture, cells) in Large)
        {
            var shape = shapes.Length > 0 ? Numbers(level, shapes) : [];
            foreach (var (i, (row, column)) in Numbers(level, name + "X").Zip(Numbers(level, name + "Y")).Index())
            {
                var covered = cells(shape.ElementAtOrDefault(i));
                using var paper = new SKPaint { Color = SKColors.White.WithAlpha(150) };
                foreach (var cell in covered)
                    canvas.DrawRect(
                        SKRect.Create(
                            corner.X + (column + cell.Column) * Cell,
                            corner.Y + (row + cell.Row) * Cell,
                            Cell,
                            Cell
                        ),
                        paper
                    );
                var (width, height) = (covered.Max(cell => cell.Column) + 1, covered.Max(cell => cell.Row) + 1);
                Put(
                    canvas,
                    picture.Replace(
                        "{shape}",
                        (shape.ElementAtOrDefault(i) % Shapes).ToString(CultureInfo.InvariantCulture),
                        StringComparison.Ordinal
                    ),
                    SKRect.Create(corner.X + column * Cell, corner.Y + row * Cell, width * Cell, height * Cell)
                );
            }
        }

        DrawWays(canvas, level, corner, codes);
    }

    /// <summary>
    /// Sugar sticks, teleports, belts, areas that make specials, and gaps that keep out what would fall from above.
    /// </summary>
    private static void DrawWays(SKCanvas canvas, XElement level, SKPoint corner, List<int[]> codes)
    {
        foreach (
            var (row, column) in codes
                .SelectMany((cells, row) => cells.Select((code, column) => (code, row, column)))
                .Where(cell => cell.code == CellCode.Wall)
                .Select(cell => (cell.row, cell.column))
        )
            Line(column, row + 0.85f, column + 1, row + 0.85f, SKColors.Black.WithAlpha(120), 4);
        foreach (var stick in level.Elements("Stick"))
        {
            var (row, column) = (Number(stick, "Block2Row"), Number(stick, "Block2Col"));
            var isLying = Number(stick, "Block1Col") == column;
            Line(column, row, isLying ? column + 1 : column, isLying ? row : row + 1, SKColors.White, 4);
        }

        var ends = (level.Element("teleportBlocks")?.Value ?? "")
            .Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(end => Array.ConvertAll(end.Split('_'), ToNumber))
            .ToList();
        foreach (var (i, end) in ends.Index())
            Line(
                end[1],
                end[0] + (i % 2 == 0 ? 0.95f : 0.05f),
                end[1] + 1,
                end[0] + (i % 2 == 0 ? 0.95f : 0.05f),
                Ways[i / 2 % Ways.Length],
                4
            );
        foreach (var row in level.Elements("SwipeRow").SelectMany(belt => Numbers(belt, "RowId")))
            Line(0, row + 0.95f, codes[0].Length, row + 0.95f, SKColors.Cyan, 3);
        foreach (var column in level.Elements("SwipeCol").SelectMany(belt => Numbers(belt, "ColId")))
            Line(column + 0.95f, 0, column + 0.95f, codes.Count, SKColors.Cyan, 3);
        foreach (var (i, (top, left)) in Numbers(level, "posAreaX").Zip(Numbers(level, "posAreaY")).Index())
        {
            using var frame = new SKPaint
            {
                Color = SKColors.Aquamarine,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 3,
            };
            canvas.DrawRect(
                SKRect.Create(
                    corner.X + left * Cell,
                    corner.Y + top * Cell,
                    Numbers(level, "posAreaWidth")[i] * Cell,
                    Numbers(level, "posAreaHeight")[i] * Cell
                ),
                frame
            );
        }

        void Line(float left, float top, float right, float bottom, SKColor colour, float width)
        {
            using var paint = new SKPaint { Color = colour, StrokeWidth = width };
            canvas.DrawLine(
                corner.X + left * Cell,
                corner.Y + top * Cell,
                corner.X + right * Cell,
                corner.Y + bottom * Cell,
                paint
            );
        }

        static int Number(XElement parent, string name) => (int?)parent.Element(name) ?? 0;
    }

    /// <summary>Sweets of the level's colours, never three alike in a row.</summary>
    private static int SweetAt(XElement level, int row, int column)
    {
        int[] colours = level.Element("ColorToDisplay") is { } chosen
            ? Numbers(chosen, "ColorNo")
            : [1, 2, 3, 4, 5, 6, 7];
        var count = Math.Min(colours.Length, (int?)level.Element("NoOfColors") ?? colours.Length);
        return colours[(row * 2 + column + (row * row + column * 7) % 5 / 3) % count];
    }

    private static List<int[]> Rows(XElement level, string name) =>
        [.. level.Descendants(name).Select(row => Split(row.Value))];

    private static int[] Numbers(XElement level, string name) =>
        level.Element(name) is { } element
            ? element.Value.Length > 0
                ? Split(element.Value)
                : []
            : [];

    private static int[] Split(string text) => Array.ConvertAll(text.Split(','), ToNumber);

    private static int ToNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private void Put(SKCanvas canvas, string name, SKRect place)
    {
        if (!pictures.TryGetValue(name, out var picture))
        {
            if (!drawings.TryGetValue(name, out var drawing))
                return;
            picture = new SKSvg().FromSvg(drawing);
            if (picture is null)
                return;
            pictures.Add(name, picture);
        }

        var bounds = picture.CullRect;
        var scale = Math.Min(place.Width / bounds.Width, place.Height / bounds.Height);
        canvas.Save();
        canvas.Translate(place.MidX - bounds.MidX * scale, place.MidY - bounds.MidY * scale);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        canvas.Restore();
    }
}
