using System.Diagnostics;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Has every picture ready as a piece of a texture page, drawn at the size in which it is seen. The first time a coarse
/// form stands in, which <see cref="PictureKind"/> describes. The sharp one is drawn on another thread.
/// </summary>
internal sealed class PictureStore(TexturePages pages, PictureCache cache)
{
    /// <summary>
    /// What a frame spends on drawing pictures that have just come into sight. A long frame is noticed less than a
    /// missing face. Later, what was drawn is read from disk, which takes far less time.
    /// </summary>
    private static readonly TimeSpan FirstSightTime = TimeSpan.FromMilliseconds(10);

    private readonly Dictionary<string, Picture> pictures = new(StringComparer.Ordinal);
    private readonly PictureWorker worker = new(pages, cache);
    private readonly PictureSizes sizes = new();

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
        sizes.WindowScale = pixelsPerUnit;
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
        if (before is { CanBeShown: true } && !picture.CanBeShown)
        {
            // Asks for a drawing of the new picture. Some are made at once.
            var drawing = picture.GetRegion(pixelsPerUnit, pages.Frame);
            if (drawing is null)
                return before;
        }

        view.RenderCache = picture;
        return picture;
    }

    // ---- Called by the pictures themselves ----

    /// <summary>In which of the <see cref="SizeSteps"/> a picture is drawn.</summary>
    /// <param name="pixelsPerUnit">How large it is seen, in window pixels for each unit of the drawing.</param>
    internal int StepFor(Picture picture, float pixelsPerUnit, bool isNew) =>
        sizes.StepFor(pixelsPerUnit, picture.Size, isNew);

    /// <summary>Whatever is drawn later in a frame lies farther in front.</summary>
    internal int NextDrawOrder() => ++drawOrder;

    internal void Request(Picture picture, int step) => worker.Request(picture, step);

    internal void DrawAhead(Picture picture, int step) => worker.DrawAhead(picture, step);

    /// <summary>
    /// Gets something to show of a picture within this frame, if the frame has time: the drawing that was kept on disk,
    /// or else a new one in a coarse form.
    /// </summary>
    /// <param name="picture">Nothing of it can be shown yet.</param>
    /// <param name="step">The size in which it is seen.</param>
    /// <param name="isRequested">The worker has been asked for it, and looks on the disk itself.</param>
    internal bool TryMakeNow(Picture picture, int step, bool isRequested)
    {
        if (usedInFrame > FirstSightTime || picture.Kind == PictureKind.ImageFile)
            return false;
        // Scenery takes too long to draw even in a coarse form, and behind a cover nobody would see that form.
        var mayDraw = picture.Kind != PictureKind.Scenery && !worker.IsCovered;
        var needsOnlyWorker = isRequested && !mayDraw;
        if (needsOnlyWorker)
            return false;

        var start = Stopwatch.GetTimestamp();
        var isMade = TryMake(picture, step, mayDraw);
        usedInFrame += Stopwatch.GetElapsedTime(start);
        return isMade;
    }

    private bool TryMake(Picture picture, int step, bool mayDraw)
    {
        var coarseStep = step - picture.Kind.CoarseSteps();
        using var drawing = new OpenDrawing(picture.Info, cache);

        // The sharp form of scenery would take too long even to be read.
        var cachedStep = picture.Kind == PictureKind.Scenery ? coarseStep : step;
        if (drawing.FindCached(SizeSteps.ScaleOf(cachedStep)) is { } cached)
        {
            picture.Put(cachedStep, pages.Add(cached));
            return true;
        }

        if (!mayDraw)
            return false;
        var coarseScale = SizeSteps.ScaleOf(coarseStep);
        var coarse = drawing.Draw(coarseScale) ?? PictureRasterizer.DrawPlaceholder(picture.Size * coarseScale);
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
