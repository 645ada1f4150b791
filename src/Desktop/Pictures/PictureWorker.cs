using System.Collections.Concurrent;
using System.Diagnostics;

namespace Pelloria.Desktop;

/// <summary>
/// Draws pictures on other threads, beside the game, and puts what is finished on texture pages. Apart from its last
/// section and the drawing in <see cref="DrawAhead"/>, this class runs on the game's own thread.
/// </summary>
internal sealed class PictureWorker(TexturePages pages, PictureCache cache)
{
    /// <summary>What a frame spends on putting finished drawings on their pages.</summary>
    private static readonly TimeSpan UploadTime = TimeSpan.FromMilliseconds(4);

    /// <summary>What is to be drawn.</summary>
    private readonly PictureQueue queue = new();

    /// <summary>What has been drawn. The next frames put it on pages.</summary>
    private readonly ConcurrentQueue<Finished> finished = new();

    /// <summary>How many pictures the present frame has asked for.</summary>
    private int requestedInFrame;

    private enum Purpose
    {
        /// <summary>A picture that was requested, in its sharp form.</summary>
        Requested,

        /// <summary>Stands in until the sharp form is there.</summary>
        Coarse,

        /// <summary>Nobody waits for it: the picture is not in sight yet.</summary>
        Ahead,
    }

    private readonly record struct Finished(Picture Picture, int Step, Bitmap Bitmap, Purpose Purpose);

    /// <summary>
    /// How many requested pictures are not on a page yet in their sharp form. <see cref="Request"/> counts it up, and
    /// <see cref="Upload"/> down.
    /// </summary>
    internal int Waiting { get; private set; }

    internal bool IsDrawingAhead { get; private set; }

    /// <summary>Nobody sees the scene before it is whole: until then coarse forms would only take time.</summary>
    internal bool IsCovered { get; set; }

    // ---- What the frames ask for ----

    /// <summary>
    /// Asks for a picture in a size. <see cref="StartRequested"/> begins with it at the end of the frame.
    /// </summary>
    internal void Request(Picture picture, int step)
    {
        queue.Add(new PictureJob(picture, step));
        requestedInFrame++;
        Waiting++;
    }

    /// <summary>Begins with what a frame has asked for: only at its end is it known what comes first.</summary>
    internal void StartRequested()
    {
        for (; requestedInFrame > 0; requestedInFrame--)
            CallThread();
    }

    /// <summary>Draws what cannot be seen yet: one picture at a time, and nobody waits for it.</summary>
    internal void DrawAhead(Picture picture, int step)
    {
        IsDrawingAhead = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            using var drawing = new OpenDrawing(picture.Info, cache);
            finished.Enqueue(Draw(picture, step, drawing, Purpose.Ahead));
        });
    }

    /// <summary>Puts finished drawings on their pages, as many as a frame has time for.</summary>
    internal void Upload()
    {
        if (Waiting > 0)
            Waiting -= queue.DropUnseen(pages.Frame);
        if (finished.IsEmpty)
            return;
        var start = Stopwatch.GetTimestamp();
        while (finished.TryDequeue(out var one))
        {
            one.Picture.Put(one.Step, pages.Add(one.Bitmap));
            if (one.Purpose == Purpose.Requested)
                Waiting--;
            else if (one.Purpose == Purpose.Ahead)
                IsDrawingAhead = false;
            if (Stopwatch.GetElapsedTime(start) > UploadTime)
                return;
        }
    }

    // ---- What the threads do ----

    /// <summary>Has a thread take one job from the queue.</summary>
    private void CallThread() =>
        ThreadPool.QueueUserWorkItem(static worker => worker.DrawNext(), this, preferLocal: false);

    private void DrawNext()
    {
        if (queue.Take() is not { } job)
            return;
        var (picture, step, _) = job;
        var drawing = job.Drawing ?? new OpenDrawing(picture.Info, cache);
        var needsCoarseForm = picture.Kind == PictureKind.Scenery && !job.HasCoarseForm && !IsCovered;
        if (needsCoarseForm)
        {
            finished.Enqueue(Draw(picture, step - picture.Kind.CoarseSteps(), drawing, Purpose.Coarse));
            // The sharp form goes back into the queue, behind all pictures of which nothing can be shown yet.
            queue.Add(new PictureJob(picture, step, drawing));
            CallThread();
        }
        else
        {
            finished.Enqueue(Draw(picture, step, drawing, Purpose.Requested));
            drawing.Dispose();
        }
    }

    private static Finished Draw(Picture picture, int step, OpenDrawing drawing, Purpose purpose)
    {
        var scale = SizeSteps.ScaleOf(step);
        var bitmap = drawing.Draw(scale) ?? PictureRasterizer.DrawPlaceholder(picture.Size * scale);
        return new Finished(picture, step, bitmap, purpose);
    }
}
