using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.EffectSheet;

/// <summary>Draws particles with the pictures of the game.</summary>
internal sealed class SpritePainter : IDisposable
{
    private readonly Dictionary<string, (string File, Dictionary<string, string> Values)> files = [];
    private readonly Dictionary<string, SKImage?> images = [];
    private readonly ContentTables tables;

    public SpritePainter(string folder)
    {
        tables = ContentTables.Read(Path.Combine(folder, "palette.json"));
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
            foreach (var (name, values) in tables.Members(Path.GetFileNameWithoutExtension(file)))
                files[name] = (file, values);
    }

    public bool Has(string sprite) => files.ContainsKey(sprite);

    public void Draw(SKCanvas canvas, Particle particle, Vector3 origin)
    {
        if (Image(particle.Sprite) is not { } image) return;
        var color = particle.Color;
        using var tint = SKColorFilter.CreateBlendMode(
            new SKColor(Part(color.R), Part(color.G), Part(color.B), Part(color.A)), SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = tint, BlendMode = particle.Glow ? SKBlendMode.Plus : SKBlendMode.SrcOver, IsAntialias = true };
        canvas.Save();
        canvas.Translate(origin.X + particle.Position.X, -(origin.Y + particle.Position.Y));
        canvas.RotateDegrees(-particle.Angle);
        canvas.Scale(particle.Scale.X * SpriteView.UnitsPerPoint, particle.Scale.Y * SpriteView.UnitsPerPoint);
        canvas.DrawImage(image, -image.Width / 2f, -image.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        canvas.Restore();
    }

    public void Dispose()
    {
        foreach (var image in images.Values) image?.Dispose();
    }

    private static byte Part(float value) => (byte)Math.Clamp(value * 255, 0, 255);

    private SKImage? Image(string sprite)
    {
        if (images.TryGetValue(sprite, out var known)) return known;
        if (!files.TryGetValue(sprite, out var source)) return images[sprite] = null;
        var text = File.ReadAllText(source.File);
        foreach (var (table, key) in source.Values)
            text = System.Text.RegularExpressions.Regex.Replace(text.Replace($"{{{table}}}", key), $"\\{{{table}\\.(\\w+)\\}}", m => tables.Entry(table, key, m.Groups[1].Value) ?? "");
        using var svg = new SKSvg();
        var picture = svg.FromSvg(text);
        if (picture is null) return images[sprite] = null;
        using var surface = SKSurface.Create(new SKImageInfo((int)picture.CullRect.Width, (int)picture.CullRect.Height));
        surface.Canvas.DrawPicture(picture);
        return images[sprite] = surface.Snapshot();
    }
}
