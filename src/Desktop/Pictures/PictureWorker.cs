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
    /// Drawings that are wanted and not yet on a page: <see cref="Add"/> counts one more, and <see cref="Upload"/> one
    /// less. Threads count here, too.
    /// </summary>
    private int waiting;

    /// <summary>Jobs in the queue for which no thread was called yet.</summary>
    private int notStarted;

    /// <param name="IsAhead">Nobody waits for it: the picture is not in sight yet.</param>
    private readonly record struct Finished(Picture Picture, int Step, Bitmap Bitmap, bool IsAhead = false);

    internal int Waiting => Volatile.Read(ref waiting);

    internal bool IsDrawingAhead { get; private set; }

    /// <summary>Nobody sees the scene before it is whole: until then coarse forms would only take time.</summary>
    internal bool IsCovered { get; set; }

    // ---- What the frames ask for ----

    /// <summary>
    /// Asks for a picture in a size. <see cref="StartRequested"/> begins with it at the end of the frame.
    /// </summary>
    internal void Request(Picture picture, int step)
    {
        Add(new PictureJob(picture, step));
        notStarted++;
    }

    /// <summary>Begins with what a frame has asked for: only at its end is it known what comes first.</summary>
    internal void StartRequested()
    {
        for (; notStarted > 0; notStarted--)
            CallThread();
    }

    /// <summary>Draws what cannot be seen yet: one picture at a time, and nobody waits for it.</summary>
    internal void DrawAhead(Picture picture, int step)
    {
        IsDrawingAhead = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            using var drawing = new OpenDrawing(picture.Info, cache);
            finished.Enqueue(Draw(picture, step, drawing) with { IsAhead = true });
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

    // ---- What the threads do ----

    private void Add(PictureJob job)
    {
        Interlocked.Increment(ref waiting);
        queue.Add(job);
    }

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
            var coarse = Draw(picture, step - picture.Kind.CoarseSteps(), drawing);
            // The sharp form goes back into the queue, and waits there until each picture has its coarse one. It is
            // added first: else nothing would seem to be wanted for a moment.
            Add(new PictureJob(picture, step, drawing));
            finished.Enqueue(coarse);
            CallThread();
        }
        else
        {
            finished.Enqueue(Draw(picture, step, drawing));
            drawing.Dispose();
        }
    }

    private static Finished Draw(Picture picture, int step, OpenDrawing drawing)
    {
        var scale = SizeSteps.ScaleOf(step);
        var bitmap = drawing.Draw(scale) ?? PictureRasterizer.DrawPlaceholder(picture.Size * scale);
        return new Finished(picture, step, bitmap);
    }
}
