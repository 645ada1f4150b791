using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// Has every picture ready as a piece of a texture page, drawn at the size in which it is seen. Drawing happens beside
/// the game; until a picture is there it is left out, or shown from another size.
/// </summary>
internal sealed class PictureStore
{
    // Eight sizes between one and twice as large: nothing is shrunk by more than a tenth.
    private const float StepsPerDoubling = 8;
    private const int MostPixels = 2048;
    private const float SmallestShare = 0.6f;

    private static readonly TimeSpan UploadTime = TimeSpan.FromMilliseconds(4);

    private readonly Dictionary<string, Picture> pictures = new(StringComparer.Ordinal);
    private readonly ConcurrentQueue<(Picture Picture, int Step, Bitmap Bitmap)> finished = new();
    private readonly TexturePages pages;
    private readonly PictureCache cache;
    private int waiting;

    internal PictureStore(TexturePages pages, PictureCache cache)
    {
        this.pages = pages;
        this.cache = cache;
    }

    /// <summary>Window pixels of a canvas unit. Nothing is drawn much smaller: sweets that grow from nothing would be blurred.</summary>
    internal float WindowScale { get; set; } = 1;

    /// <summary>Pictures that are being drawn.</summary>
    internal int Waiting => Volatile.Read(ref waiting);

    internal Picture Get(string name)
    {
        if (pictures.TryGetValue(name, out var picture)) return picture;
        var info = PictureCatalog.Find(name);
        if (info is null) Log.ErrorOnce($"No picture \"{name}\"");
        return pictures[name] = new Picture(this, name, info);
    }

    internal int StepOf(float pixelsPerUnit, Vector2 size)
    {
        var most = MostPixels / Math.Max(size.X, size.Y);
        var scale = Math.Clamp(pixelsPerUnit, Math.Min(WindowScale * SmallestShare, most), most);
        return (int)MathF.Ceiling(MathF.Log2(scale) * StepsPerDoubling - 0.05f);
    }

    internal void Ask(Picture picture, int step)
    {
        Interlocked.Increment(ref waiting);
        ThreadPool.QueueUserWorkItem(static job => job.Store.Make(job.Picture, job.Step), (Store: this, Picture: picture, Step: step), false);
    }

    /// <summary>Puts finished drawings on their pages, as many as a frame has time for.</summary>
    internal void Upload()
    {
        if (finished.IsEmpty) return;
        var start = Stopwatch.GetTimestamp();
        while (finished.TryDequeue(out var job))
        {
            job.Picture.Put(job.Step, pages.Add(job.Bitmap));
            Interlocked.Decrement(ref waiting);
            if (Stopwatch.GetElapsedTime(start) > UploadTime) return;
        }
    }

    private void Make(Picture picture, int step)
    {
        var scale = MathF.Pow(2, step / StepsPerDoubling);
        finished.Enqueue((picture, step, Draw(picture.Info, scale) ?? Placeholder(picture.Size * scale)));
    }

    /// <summary>The drawing itself, from disk if it was made before; none if it cannot be drawn. For any thread.</summary>
    internal Bitmap? Draw(PictureInfo? info, float scale)
    {
        if (info is null) return null;
        try
        {
            var svg = info.ReadSvg();
            var key = PictureCache.KeyOf(svg, (int)MathF.Ceiling(info.Size.X * scale), (int)MathF.Ceiling(info.Size.Y * scale));
            if (cache.Read(key) is { } kept) return kept;
            var bitmap = PictureRasterizer.Draw(info, svg, scale);
            cache.Write(key, bitmap);
            return bitmap;
        }
        catch (Exception e)
        {
            Log.ErrorOnce($"Picture \"{info.Name}\" cannot be drawn from {info.File}: {e.Message}");
            return null;
        }
    }

    /// <summary>What stands for a missing picture: plain, and plainly not part of the game.</summary>
    private static Bitmap Placeholder(Vector2 size)
    {
        var (width, height) = (Math.Max((int)size.X, 2), Math.Max((int)size.Y, 2));
        return PictureRasterizer.Draw(width, height, canvas =>
        {
            using var paint = new SKPaint { Color = new SKColor(0xc0, 0xb8, 0xc8, 0xa0), IsAntialias = true };
            var inset = Math.Min(width, height) * 0.08f;
            canvas.DrawRoundRect(new SKRect(inset, inset, width - inset, height - inset), inset * 2, inset * 2, paint);
        });
    }
}
