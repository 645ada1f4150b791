using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// Does beside the opening of the window what the first picture would wait for: reading letters, templates and
/// pictures' names, and running the drawing code once, so that it is compiled.
/// </summary>
internal static class Warmup
{
    private const string SmallDrawing =
        """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><defs><linearGradient id="a"><stop offset="0" stop-color="#fff"/></linearGradient><clipPath id="b"><rect width="8" height="8"/></clipPath></defs><g clip-path="url(#b)" transform="scale(1)"><path d="M0 0 H8 V8Z" fill="url(#a)" stroke="#000" opacity="0.5"/></g></svg>""";

    internal static void Start()
    {
        Task.Run(() => PictureCatalog.Names.Count);
        Task.Run(Templates.WarmUp);
        Task.Run(WarmLetters);
        // Drawings are kept from earlier runs, but there may be new ones.
        Task.Run(WarmDrawings);
    }

    private static void WarmLetters()
    {
        var face = BuiltInFace.Shared;
        if (!face.TryFind('a', out var letter))
            return;
        face.Bounds(letter);
        PictureRasterizer.Paint(4, 4, canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true };
            face.Draw(canvas, letter, 0.1f, paint);
        });
    }

    private static void WarmDrawings()
    {
        using var reader = new Svg.Skia.SKSvg();
        if (reader.FromSvg(SmallDrawing) is { } drawing)
            PictureRasterizer.Paint(8, 8, canvas => canvas.DrawPicture(drawing));
    }
}
