using SkiaSharp;

namespace Pelloria.Tools.LevelSheets;

/// <summary>A board on a sheet.</summary>
/// <param name="Name">What stands above it.</param>
/// <param name="File">That of the level.</param>
internal readonly record struct SheetEntry(string Name, string File);

/// <summary>Draws many boards on one picture, eight in a row.</summary>
internal static class Sheet
{
    private const int Across = 8,
        Margin = 8,
        NameHeight = 16,
        Step = BoardPicture.Size + Margin;

    /// <param name="file">Where the picture is saved, as a JPEG.</param>
    internal static void Save(IReadOnlyList<SheetEntry> levels, Drawings drawings, string file)
    {
        const int quality = 58;
        var rows = (levels.Count + Across - 1) / Across;
        var size = new SKImageInfo(Across * Step + Margin, rows * (Step + NameHeight) + Margin);
        using var surface = SKSurface.Create(size);
        Draw(surface.Canvas, levels, drawings);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, quality);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    private static void Draw(SKCanvas canvas, IReadOnlyList<SheetEntry> levels, Drawings drawings)
    {
        const int belowText = 5;
        canvas.Clear(new SKColor(0x5b, 0x3a, 0x6e));
        using var font = new SKFont(SKTypeface.Default, 12);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        foreach (var (i, level) in levels.Index())
        {
            var left = Margin + i % Across * Step;
            var top = Margin + i / Across * (Step + NameHeight);
            canvas.DrawText(level.Name, left, top + NameHeight - belowText, SKTextAlign.Left, font, white);
            new BoardPicture(level.File, drawings).Draw(canvas, new SKPoint(left, top + NameHeight));
        }
    }
}
