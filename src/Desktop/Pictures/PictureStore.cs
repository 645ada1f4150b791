using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// Has every picture ready as a piece of a texture page, drawn at the size in which it is seen. Drawing happens beside
/// the game. The first time, a coarse form stands in: of a small picture at once, of a large one after a few frames.
/// </summary>
internal sealed class PictureStore
{
    // Eight sizes between one and twice as large: nothing is shrunk by more than a tenth.
    internal const float StepsPerDoubling = 8;
    private const int MostPixels = 2048;
    private const float SmallestShare = 0.6f;

    // Shrunk to less than a third, a drawing gets jagged edges. So there may be smaller ones, each half as large as the
    // one before, down to this. A small face is still drawn larger than it is shown, or it would be blurred.
    private const float TiniestShare = SmallestShare / 16;

    // Only a plain colour is enlarged so many times, such as the darkness behind a window: it looks the same in any
    // size.
    private const float PlainColour = 16;

    // By how many steps the coarse form is smaller: half as large for small pictures, a quarter for figures, an eighth
    // for scenery.
    private const int CoarseSmall = 8,
        CoarseFigure = 16,
        CoarseScenery = 24;

    // Pictures with a larger area than these, or a side at least as long, are figures or scenery.
    private const float FigureArea = 250 * 250,
        SceneryArea = 500 * 500,
        ScenerySide = 640;

    // What a frame spends on putting finished drawings on their pages.

    private static readonly TimeSpan UploadTime = TimeSpan.FromMilliseconds(4);

    // A long frame is noticed less than a missing face. It happens once for each picture, and only on the first run.
    private static readonly TimeSpan FirstSightTime = TimeSpan.FromMilliseconds(10);

    private readonly Dictionary<string, Picture> pictures = new(StringComparer.Ordinal);
    private readonly ConcurrentQueue<(Picture Picture, int Step, Bitmap Bitmap, bool IsAhead)> finished = new();
    private readonly PictureQueue queue = new();
    private readonly TexturePages pages;
    private readonly PictureCache cache;

    /// <summary>Drawings that are wanted and not yet on a page. Counted by several threads.</summary>
    private int waiting;

    /// <summary>Those that this frame has asked for.</summary>
    private int asked;
    private int drawOrder;
    private bool isDrawingAhead;

    /// <summary>What this frame has spent on drawings that it makes itself.</summary>
    private TimeSpan usedInFrame;

    internal PictureStore(TexturePages pages, PictureCache cache)
    {
        this.pages = pages;
        this.cache = cache;
    }

    /// <summary>
    /// Window pixels of a canvas unit. Nothing is drawn much smaller: sweets that grow from nothing would be blurred.
    /// </summary>
    internal float WindowScale { get; private set; } = 1;

    /// <summary>Nobody sees the scene before it is whole: until then coarse forms would only take time.</summary>
    internal bool IsCovered { get; private set; }

    internal void BeginFrame(float windowScale, bool isCovered)
    {
        (WindowScale, IsCovered) = (windowScale, isCovered);
        Upload();
    }

    /// <summary>Pictures that are being drawn.</summary>
    internal int Waiting => Volatile.Read(ref waiting);

    /// <summary>It could draw something that nobody sees yet.</summary>
    internal bool IsIdle => Waiting == 0 && !isDrawingAhead && pages.HasRoomAhead;

    internal Picture Get(string name)
    {
        if (pictures.TryGetValue(name, out var picture))
            return picture;
        var info = PictureCatalog.Find(name);
        if (info is null)
            Log.ErrorOnce($"No picture \"{name}\"");
        return pictures[name] = new Picture(this, name, info);
    }

    /// <summary>
    /// The size in which a picture is drawn, so that few sizes serve all: a scale of 1 is step 0, twice as large is
    /// step 8.
    /// </summary>
    /// <param name="pixelsPerUnit">How large it is seen, in window pixels for each unit of the drawing.</param>
    /// <param name="size">In units of the drawing.</param>
    /// <param name="mayBeTiny">It has been drawn before. What is new often only begins tiny, and grows at once.</param>
    internal int StepOf(float pixelsPerUnit, Vector2 size, bool mayBeTiny = false)
    {
        if (pixelsPerUnit > WindowScale * PlainColour)
            pixelsPerUnit = WindowScale;
        var most = MostPixels / Math.Max(size.X, size.Y);
        var least = SmallestShare;
        while (mayBeTiny && least > TiniestShare && pixelsPerUnit < WindowScale * least / 3)
            least /= 2;
        var scale = Math.Clamp(pixelsPerUnit, Math.Min(WindowScale * least, most), most);
        return (int)MathF.Ceiling(MathF.Log2(scale) * StepsPerDoubling - 0.05f);
    }

    /// <summary>
    /// Even a coarse form of it takes too long for a frame. Strips beside the road are narrow, but drawn from the whole
    /// land.
    /// </summary>
    private static bool IsScenery(Picture picture) =>
        !IsFile(picture) && (picture.Area > SceneryArea || Math.Max(picture.Size.X, picture.Size.Y) >= ScenerySide);

    /// <summary>A PNG or JPEG unpacks too slowly for a frame, and a coarse form of it would be no faster.</summary>
    private static bool IsFile(Picture picture) => picture.Info?.Data is not null;

    /// <summary>Whatever is drawn later in a frame lies farther in front.</summary>
    internal int NextDrawOrder() => ++drawOrder;

    internal void Ask(Picture picture, int step)
    {
        Interlocked.Increment(ref waiting);
        asked++;
        queue.Add(picture, step);
    }

    /// <summary>Begins with what a frame has asked for: only at its end is it known what comes first.</summary>
    internal void MakeAsked()
    {
        for (; asked > 0; asked--)
            MakeNext();
    }

    private void MakeNext() => ThreadPool.QueueUserWorkItem(static store =>
    {
        if (store.queue.Take() is not var (picture, step, drawing)) return;
        drawing ??= store.Open(picture.Info);
        if (picture.HasForm || !IsScenery(picture) || store.IsCovered)
        {
            store.Make(picture, step, drawing);
            drawing?.Dispose();
            return;
        }

        // The sharp ones wait until each picture has its coarse form.
        Interlocked.Increment(ref store.waiting);
        store.Make(picture, step - CoarseScenery, drawing);
        picture.HasForm = true;
        store.queue.Add(picture, step, drawing);
        store.MakeNext();
    }, this, false);

    /// <summary>One at a time, and nobody waits for it.</summary>
    internal void AskAhead(Picture picture, int step)
    {
        isDrawingAhead = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            using var drawing = Open(picture.Info);
            Make(picture, step, drawing, true);
        });
    }

    /// <summary>
    /// Puts a picture on its page within the frame: a small one as it was kept, or else in a coarse form; of scenery
    /// the coarse form if that was kept. Only while the frame has time.
    /// </summary>
    /// <param name="picture">Nothing of it can be shown yet.</param>
    /// <param name="step">The size in which it is seen.</param>
    /// <param name="isFirst">It has not been asked for yet: whoever draws it looks for kept forms, too.</param>
    internal bool TryMakeNow(Picture picture, int step, bool isFirst)
    {
        var isScenery = IsScenery(picture);
        var onlyKept = isScenery || IsCovered;
        if (usedInFrame > FirstSightTime || IsFile(picture) || (onlyKept && !isFirst))
            return false;
        var start = Stopwatch.GetTimestamp();
        if (isScenery)
            step -= CoarseScenery;
        using var drawing = Open(picture.Info);
        var made = drawing?.Draw(ScaleOf(step), onlyKept: true);
        if (made is null && !onlyKept)
        {
            step -= picture.Area > FigureArea ? CoarseFigure : CoarseSmall;
            made = drawing?.Draw(ScaleOf(step)) ?? Placeholder(picture.Size * ScaleOf(step));
        }

        if (made is not null)
            picture.Put(step, pages.Add(made));
        usedInFrame += Stopwatch.GetElapsedTime(start);
        return made is not null;
    }

    /// <summary>A small drawing tells it well enough.</summary>
    internal (Vector2 Min, Vector2 Max) FindDrawn(Picture picture)
    {
        const float side = 64;
        var scale = side / Math.Max(picture.Size.X, picture.Size.Y);
        return Draw(picture.Info, scale)?.FindDrawn() ?? (Vector2.Zero, Vector2.One);
    }

    /// <summary>Pixels for each unit of the drawing.</summary>
    private static float ScaleOf(int step) => MathF.Pow(2, step / StepsPerDoubling);

    /// <summary>Puts finished drawings on their pages, as many as a frame has time for.</summary>
    internal void Upload()
    {
        (usedInFrame, drawOrder) = (TimeSpan.Zero, 0);
        if (Waiting > 0)
            Interlocked.Add(ref waiting, -queue.GiveUpUnseen(pages.Frame));
        if (finished.IsEmpty)
            return;
        var start = Stopwatch.GetTimestamp();
        while (finished.TryDequeue(out var job))
        {
            job.Picture.Put(job.Step, pages.Add(job.Bitmap));
            if (job.IsAhead)
                isDrawingAhead = false;
            else
                Interlocked.Decrement(ref waiting);
            if (Stopwatch.GetElapsedTime(start) > UploadTime)
                return;
        }
    }

    private void Make(Picture picture, int step, OpenDrawing? drawing, bool isAhead = false)
    {
        var scale = ScaleOf(step);
        finished.Enqueue((picture, step, drawing?.Draw(scale) ?? Placeholder(picture.Size * scale), isAhead));
    }

    private OpenDrawing? Open(PictureInfo? info) => info is null ? null : new OpenDrawing(info, cache);

    /// <summary>
    /// The drawing itself, from disk if it was made before; none if it cannot be drawn. For any thread.
    /// </summary>
    /// <param name="info">What to draw.</param>
    /// <param name="scale">Pixels of a unit.</param>
    internal Bitmap? Draw(PictureInfo? info, float scale)
    {
        using var drawing = Open(info);
        return drawing?.Draw(scale);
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
