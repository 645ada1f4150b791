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
    private const int Cell = 17, Margin = 8, Label = 16, Across = 8, MostCells = 9;

    /// <summary>Objects of several cells: the elements with their places, their picture, and how many cells they take.</summary>
    private static readonly (string Rows, string Columns, string Picture, int Width, int Height)[] Large =
    [
        ("PrincessBlockX", "PrincessBlockY", "bird-1", 2, 2), ("ringggWormX", "ringggWormY", "ObjBigWorm", 2, 2), ("JamSliceBlockX", "JamSliceBlockY", "plate", 2, 2),
        ("RingBlockX", "RingBlockY", "cake-2", 2, 2), ("newRingBlockX", "newRingBlockY", "bigBombCake", 2, 2), ("IceCreamBlockX", "IceCreamBlockY", "popsicleObj_1", 2, 2),
        ("BigBombBlockX", "BigBombBlockY", "bigBomb2x2", 2, 2), ("coneBlockX", "coneBlockY", "cone1_1", 2, 2), ("hiddenObjBlockX", "hiddenObjBlockY", "hidden-lolly", 2, 1),
        ("bearsBlockX", "bearsBlockY", "HiddenObjBoss1", 3, 1), ("wormsBlockX", "wormsBlockY", "worm-head", 3, 1), ("ShapedHCBlockX", "ShapedHCBlockY", "objHoneyComb", 1, 1),
    ];

    private readonly Dictionary<string, SKPicture> pictures = [];
    private readonly Dictionary<string, string> drawings;

    public BoardPictures(string art)
    {
        var families = new PictureFamily(Path.Combine(art, "palette.json"));
        drawings = Directory.EnumerateFiles(art, "*.svg", SearchOption.AllDirectories).SelectMany(families.Expand).DistinctBy(picture => picture.Name).ToDictionary(picture => picture.Name, picture => picture.Svg);
    }

    public void Save(IReadOnlyList<(int Number, string File)> levels, string file)
    {
        const int quality = 76, step = MostCells * Cell + Margin;
        var down = (levels.Count + Across - 1) / Across;
        using var surface = SKSurface.Create(new SKImageInfo(Across * step + Margin, down * (step + Label) + Margin));
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0x5b, 0x3a, 0x6e));
        using var font = new SKFont(SKTypeface.Default, 12);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        foreach (var (i, level) in levels.Index())
        {
            var corner = new SKPoint(Margin + i % Across * step, Margin + i / Across * (step + Label));
            canvas.DrawText(level.Number.ToString(CultureInfo.InvariantCulture), corner.X, corner.Y + Label - 5, SKTextAlign.Left, font, white);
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
        corner += new SKPoint((MostCells - codes.Max(row => row.Length)) * Cell / 2f, (MostCells - codes.Count) * Cell / 2f);
        for (var row = 0; row < codes.Count; row++)
        {
            for (var column = 0; column < codes[row].Length; column++)
            {
                var place = SKRect.Create(corner.X + column * Cell, corner.Y + row * Cell, Cell, Cell);
                foreach (var name in EditorPictures.OfCell(codes[row][column])) Put(canvas, name, place);
                if (row < ids.Count && column < ids[row].Length)
                    foreach (var name in EditorPictures.OfThing(ids[row][column])) Put(canvas, name, place);
            }
        }

        foreach (var (rows, columns, picture, width, height) in Large)
            foreach (var (row, column) in Numbers(level, rows).Zip(Numbers(level, columns)))
                Put(canvas, picture, SKRect.Create(corner.X + column * Cell, corner.Y + row * Cell, width * Cell, height * Cell));
    }

    private static List<int[]> Rows(XElement level, string name) => [.. level.Descendants(name).Select(row => Split(row.Value))];

    private static int[] Numbers(XElement level, string name) => level.Element(name) is { } element ? Split(element.Value) : [];

    private static int[] Split(string text) => Array.ConvertAll(text.Split(','), number => int.Parse(number, CultureInfo.InvariantCulture));

    private void Put(SKCanvas canvas, string name, SKRect place)
    {
        if (!pictures.TryGetValue(name, out var picture))
        {
            if (!drawings.TryGetValue(name, out var drawing)) return;
            picture = new SKSvg().FromSvg(drawing);
            if (picture is null) return;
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
