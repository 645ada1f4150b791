using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.GamePictures;

/// <summary>
/// Paints all pictures that advertise one of the maker's other games, from the drawings of its hero and its scene and
/// its name in large letters.
/// </summary>
/// <param name="id">As in the names of its drawings, such as "MOTHPOST".</param>
/// <param name="ink">The outline of its name.</param>
internal sealed class GamePainter(string id, string name, SKColor ink, Lettering lettering)
{
    /// <summary>
    /// Three ways to arrange a banner of the map: with the hero on the right, on the left, or so near that its feet are
    /// cut off.
    /// </summary>
    private static readonly (SKRect Hero, SKRect Name, float CutAboveScene)[] MapBanners =
    [
        (new SKRect(530, 14, 836, 334), new SKRect(20, 40, 526, 290), 0.6f),
        (new SKRect(8, 14, 314, 334), new SKRect(320, 40, 826, 290), 0.9f),
        (new SKRect(470, -20, 860, 400), new SKRect(20, 40, 526, 290), 0.6f),
    ];

    private readonly SKPicture icon = Read(id);
    private readonly SKPicture hero = Read($"hero-{id}");
    private readonly SKPicture scene = Read($"scene-{id}");

    private static SKPicture Read(string picture) => new SKSvg().FromSvg(PictureCatalog.Find(picture)!.ReadSvg())!;

    internal SKBitmap PaintIcon() =>
        Painting.Paint(192, 192, canvas => canvas.DrawInside(icon, new SKRect(0, 0, 192, 192)));

    internal SKBitmap PaintBanner() =>
        Painting.Paint(864, 534, canvas =>
        {
            canvas.DrawCovering(scene, new SKRect(0, 0, 864, 534), cutAbove: 0.5f);
            canvas.DrawInside(hero, new SKRect(416, 92, 850, 532));
            lettering.Draw(canvas, name, new SKRect(26, 30, 470, 270), ink);
        });

    internal SKBitmap PaintWideBanner() =>
        Painting.Paint(960, 160, canvas =>
        {
            canvas.DrawCovering(scene, new SKRect(0, 0, 960, 160), cutAbove: 0.62f);
            canvas.DrawInside(hero, new SKRect(20, -8, 216, 190));
            lettering.Draw(canvas, name, new SKRect(230, 14, 800, 146), ink);
        });

    /// <param name="number">1, 2 or 3: each is arranged in another way.</param>
    internal SKBitmap PaintMapBanner(int number) =>
        Painting.Paint(843, 336, canvas =>
        {
            var places = MapBanners[number - 1];
            canvas.DrawCovering(scene, new SKRect(0, 0, 843, 336), places.CutAboveScene);
            canvas.DrawInside(hero, places.Hero);
            lettering.Draw(canvas, name, places.Name, ink);
        });

    /// <param name="isEnabled">False for a pale button.</param>
    internal SKBitmap PaintRoundButton(bool isEnabled) =>
        Painting.Paint(144, 144, canvas =>
        {
            const float middle = 72,
                radius = 66;
            using var disc = SKPath.ParseSvgPathData("M6 72A66 66 0 1 1 138 72A66 66 0 1 1 6 72Z");
            using var colours = new SKPaint { ColorFilter = isEnabled ? null : MakePaleFilter() };
            canvas.SaveLayer(colours);
            canvas.ClipPath(disc, SKClipOperation.Intersect, antialias: true);
            canvas.DrawCovering(scene, new SKRect(0, 0, 144, 144), cutAbove: 0.5f);
            canvas.DrawInside(hero, new SKRect(12, 14, 132, 134));
            canvas.Restore();

            using var rim = new SKPaint
            {
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 9,
                IsAntialias = true,
                Color = isEnabled ? new SKColor(0xff, 0xc2, 0x2e) : new SKColor(0xd8, 0xd0, 0xe8),
            };
            canvas.DrawCircle(middle, middle, radius, rim);
        });

    /// <summary>A grey that is a little blue. Each row makes one of red, green, blue and opacity of all four.</summary>
    private static SKColorFilter MakePaleFilter()
    {
        float[] red = [0.3f, 0.5f, 0.2f, 0, 0];
        float[] green = [0.3f, 0.5f, 0.2f, 0, 0];
        float[] blue = [0.35f, 0.5f, 0.3f, 0, 0];
        float[] opacity = [0, 0, 0, 1, 0];
        return SKColorFilter.CreateColorMatrix([.. red, .. green, .. blue, .. opacity]);
    }
}
