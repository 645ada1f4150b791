using System.Collections.Concurrent;
using System.Diagnostics;

namespace Pelloria.Desktop;

/// <summary>Draws pictures on other threads, beside the game, and puts what is finished on texture pages.</summary>
internal sealed class PictureWorker(TexturePages pages, PictureCache cache)
{
    /// <summary>What a frame spends on putting finished drawings on their pages.</summary>
    private static readonly TimeSpan UploadTime = TimeSpan.FromMilliseconds(4);

    private readonly PictureQueue queue = new();
    private readonly ConcurrentQueue<Finished> finished = new();

    /// <summary>
    /// Drawings that are wanted and not yet on a page. It grows with each request, and shrinks when a drawing is on its
    /// page or no longer wanted. Counted by several threads.
    /// </summary>
    private int waiting;

    /// <summary>How many of them the present frame has asked for.</summary>
    private int requestedInFrame;

    /// <param name="IsAhead">Nobody waits for it: the picture is not in sight yet.</param>
    private readonly record struct Finished(Picture Picture, int Step, Bitmap Bitmap, bool IsAhead);

    internal int Waiting => Volatile.Read(ref waiting);

    internal bool IsDrawingAhead { get; private set; }

    /// <summary>Nobody sees the scene before it is whole: until then coarse forms would only take time.</summary>
    internal bool IsCovered { get; set; }

    /// <summary>
    /// Asks for a picture in a size. <see cref="StartRequested"/> begins with it at the end of the frame.
    /// </summary>
    internal void Request(Picture picture, int step)
    {
        Interlocked.Increment(ref waiting);
        requestedInFrame++;
        queue.Add(new PictureJob(picture, step));
    }

    /// <summary>Begins with what a frame has asked for: only at its end is it known what comes first.</summary>
    internal void StartRequested()
    {
        for (; requestedInFrame > 0; requestedInFrame--)
            StartNext();
    }

    /// <summary>Draws what cannot be seen yet: one picture at a time, and nobody waits for it.</summary>
    internal void DrawAhead(Picture picture, int step)
    {
        IsDrawingAhead = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            using var drawing = new OpenDrawing(picture.Info, cache);
            Draw(picture, step, drawing, isAhead: true);
        });
    }

    /// <summary>Puts finished drawings on their pages, as many as a frame has time for.</summary>
    internal void Upload()
    {
        if (Waiting > 0)
            Interlocked.Add(ref waiting, -queue.DropUnseen(pages.Frame));
        if (finished.IsEmpty)
            return;
        var start = Stopwatch.GetTimestamp();
        while (finished.TryDequeue(out var one))
        {
            one.Picture.Put(one.Step, pages.Add(one.Bitmap));
            if (one.IsAhead)
                IsDrawingAhead = false;
            else
                Interlocked.Decrement(ref waiting);
            if (Stopwatch.GetElapsedTime(start) > UploadTime)
                return;
        }
    }

    /// <summary>Has a thread take one job from the queue. Each job that is added needs one such call.</summary>
    private void StartNext() =>
        ThreadPool.QueueUserWorkItem(static worker => worker.DrawNext(), this, preferLocal: false);

    private void DrawNext()
    {
        if (queue.Take() is not { } job)
            return;
        var picture = job.Picture;
        var drawing = job.Drawing ?? new OpenDrawing(picture.Info, cache);
        var needsCoarseForm = picture is { HasFirstForm: false, Kind: PictureKind.Scenery } && !IsCovered;
        if (needsCoarseForm)
        {
            DrawCoarseForm(picture, job.Step, drawing);
            return;
        }

        Draw(picture, job.Step, drawing);
        drawing.Dispose();
    }

    /// <summary>
    /// The sharp form goes back into the queue with its open drawing: it waits until each picture has its coarse one.
    /// </summary>
    private void DrawCoarseForm(Picture picture, int step, OpenDrawing drawing)
    {
        // Now two drawings are wanted.
        Interlocked.Increment(ref waiting);
        Draw(picture, step - picture.Kind.CoarseSteps(), drawing);
        picture.HasFirstForm = true;
        queue.Add(new PictureJob(picture, step, drawing));
        StartNext();
    }

    private void Draw(Picture picture, int step, OpenDrawing drawing, bool isAhead = false)
    {
        var scale = SizeSteps.ScaleOf(step);
        var bitmap = drawing.Draw(scale) ?? PictureRasterizer.DrawPlaceholder(picture.Size * scale);
        finished.Enqueue(new Finished(picture, step, bitmap, isAhead));
    }
}
