using System.Diagnostics;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Has every picture ready as a piece of a texture page, drawn at the size in which it is seen. The first time a coarse
/// form stands in, which <see cref="PictureKind"/> describes. The sharp one is drawn beside the game.
/// </summary>
internal sealed class PictureStore(TexturePages pages, PictureCache cache)
{
    /// <summary>The longest side of a drawing in pixels.</summary>
    private const int MostPixels = 2048;

    /// <summary>
    /// New pictures are not drawn smaller than this, as a share of the window's scale: sweets that grow from nothing
    /// would be blurred.
    /// </summary>
    private const float SmallestShare = 0.6f;

    /// <summary>
    /// Shrunk to less than a third, a drawing gets jagged edges. So there may be smaller ones, each half as large as
    /// the one before, down to this. A small face is still drawn larger than it is shown, or it would be blurred.
    /// </summary>
    private const float TiniestShare = SmallestShare / 16;

    /// <summary>
    /// Only a plain colour is enlarged so many times, such as the darkness behind a window: it looks the same in any
    /// size.
    /// </summary>
    private const float PlainColour = 16;

    /// <summary>
    /// What a frame spends on drawing pictures that have just come into sight. A long frame is noticed less than a
    /// missing face. It happens once for each picture, and only on the first run.
    /// </summary>
    private static readonly TimeSpan FirstSightTime = TimeSpan.FromMilliseconds(10);

    private readonly Dictionary<string, Picture> pictures = new(StringComparer.Ordinal);
    private readonly PictureWorker worker = new(pages, cache);

    /// <summary>Window pixels of a canvas unit.</summary>
    private float windowScale = 1;

    /// <summary>The time that this frame has spent of <see cref="FirstSightTime"/>.</summary>
    private TimeSpan usedInFrame;
    private int drawOrder;

    /// <summary>Drawings that are wanted and not yet there.</summary>
    internal int Waiting => worker.Waiting;

    /// <summary>It could draw something that nobody sees yet.</summary>
    internal bool IsIdle => Waiting == 0 && !worker.IsDrawingAhead && pages.HasRoomAhead;

    /// <param name="pixelsPerUnit">Window pixels of a canvas unit.</param>
    /// <param name="isCovered">The scene cannot be seen yet.</param>
    internal void BeginFrame(float pixelsPerUnit, bool isCovered)
    {
        windowScale = pixelsPerUnit;
        worker.IsCovered = isCovered;
        usedInFrame = TimeSpan.Zero;
        drawOrder = 0;
        worker.Upload();
    }

    /// <summary>Begins to draw what the frame has asked for.</summary>
    internal void EndFrame() => worker.StartRequested();

    internal Picture Get(string name)
    {
        if (pictures.TryGetValue(name, out var picture))
            return picture;
        var info = PictureCatalog.Find(name);
        if (info is null)
            Log.ErrorOnce($"No picture \"{name}\"");
        return pictures[name] = new Picture(this, name, info);
    }

    /// <summary>The picture itself, or the one before it for as long as the new one is still being drawn.</summary>
    /// <param name="view">Remembers which picture it shows.</param>
    /// <param name="pixelsPerUnit">How large it is seen, in window pixels for each unit of the drawing.</param>
    internal Picture GetFor(Visual view, string name, float pixelsPerUnit)
    {
        var before = view.RenderCache as Picture;
        if (before?.Name == name)
            return before;
        var picture = Get(name);
        if (before is { IsReady: true } && !picture.IsReady && picture.GetRegion(pixelsPerUnit, pages.Frame) is null)
            return before;
        view.RenderCache = picture;
        return picture;
    }

    // ---- For pictures ----

    /// <summary>In which of the <see cref="SizeSteps"/> a picture is drawn.</summary>
    /// <param name="pixelsPerUnit">How large it is seen, in window pixels for each unit of the drawing.</param>
    /// <param name="size">In units of the drawing.</param>
    /// <param name="mayBeTiny">It has been drawn before. What is new often only begins tiny, and grows at once.</param>
    internal int StepOf(float pixelsPerUnit, Vector2 size, bool mayBeTiny = false)
    {
        if (pixelsPerUnit > windowScale * PlainColour)
            pixelsPerUnit = windowScale;
        var share = SmallestShare;
        while (mayBeTiny && share > TiniestShare && pixelsPerUnit < windowScale * share / 3)
            share /= 2;

        var largest = MostPixels / Math.Max(size.X, size.Y);
        var smallest = Math.Min(windowScale * share, largest);
        return SizeSteps.StepOf(Math.Clamp(pixelsPerUnit, smallest, largest));
    }

    /// <summary>Whatever is drawn later in a frame lies farther in front.</summary>
    internal int NextDrawOrder() => ++drawOrder;

    internal void Request(Picture picture, int step) => worker.Request(picture, step);

    internal void DrawAhead(Picture picture, int step) => worker.DrawAhead(picture, step);

    /// <summary>
    /// Puts a picture on its page within the frame, if the frame has time: as it was kept on disk, or else in a coarse
    /// form. Of scenery only the coarse form is looked for on disk.
    /// </summary>
    /// <param name="picture">Nothing of it can be shown yet.</param>
    /// <param name="step">The size in which it is seen.</param>
    /// <param name="isFirst">It has not been asked for yet.</param>
    internal bool TryMakeNow(Picture picture, int step, bool isFirst)
    {
        if (usedInFrame > FirstSightTime || picture.Kind == PictureKind.Photo)
            return false;
        var onlyKept = picture.Kind == PictureKind.Scenery || worker.IsCovered;
        // Once it has been asked for, the worker looks for what was kept.
        if (onlyKept && !isFirst)
            return false;

        var start = Stopwatch.GetTimestamp();
        var isMade = TryMake(picture, step, onlyKept);
        usedInFrame += Stopwatch.GetElapsedTime(start);
        return isMade;
    }

    /// <param name="onlyKept">To draw it would take too long.</param>
    private bool TryMake(Picture picture, int step, bool onlyKept)
    {
        using var drawing = new OpenDrawing(picture.Info, cache);
        var coarseStep = step - picture.Kind.CoarseSteps();
        var keptStep = picture.Kind == PictureKind.Scenery ? coarseStep : step;
        if (drawing.FindKept(SizeSteps.ScaleOf(keptStep)) is { } kept)
        {
            picture.Put(keptStep, pages.Add(kept));
            return true;
        }

        if (onlyKept)
            return false;
        var scale = SizeSteps.ScaleOf(coarseStep);
        var coarse = drawing.Draw(scale) ?? PictureRasterizer.DrawPlaceholder(picture.Size * scale);
        picture.Put(coarseStep, pages.Add(coarse));
        return true;
    }

    /// <summary>Finds the part of a picture that is drawn on, in shares of the whole.</summary>
    internal (Vector2 Min, Vector2 Max) FindVisibleBounds(Picture picture)
    {
        // Pixels: a small drawing tells it well enough.
        const float side = 64;
        using var drawing = new OpenDrawing(picture.Info, cache);
        var bitmap = drawing.Draw(side / Math.Max(picture.Size.X, picture.Size.Y));
        return bitmap?.FindVisibleBounds() ?? (Vector2.Zero, Vector2.One);
    }
}
