using SkiaSharp;

namespace Pelloria.Tools.GamePictures;

/// <summary>Shows icon, banner and wide banner of each game on one sheet, five games in a row.</summary>
internal static class Overview
{
    private const int Columns = 5,
        GameWidth = 300,
        GameHeight = 290,
        Gap = 6;

    internal static void Write(string file, List<(SKBitmap Icon, SKBitmap Banner, SKBitmap WideBanner)> games)
    {
        var rows = (games.Count + Columns - 1) / Columns;
        using var sheet = Painting.Paint(Columns * GameWidth, rows * GameHeight, canvas =>
        {
            canvas.Clear(new SKColor(0x2c, 0x20, 0x52));
            foreach (var (i, (icon, banner, wideBanner)) in games.Index())
            {
                var (x, y) = (i % Columns * GameWidth + Gap, i / Columns * GameHeight + Gap);
                Draw(canvas, icon, SKRect.Create(x, y, 96, 96));
                Draw(canvas, banner, SKRect.Create(x, y + 102, 288, 178));
                Draw(canvas, wideBanner, SKRect.Create(x + 100, y + 24, 188, 32));
            }
        });
        using var data = sheet.Encode(SKEncodedImageFormat.Jpeg, quality: 84);
        File.WriteAllBytes(file, data.ToArray());
    }

    private static void Draw(SKCanvas canvas, SKBitmap picture, SKRect place)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }
}
