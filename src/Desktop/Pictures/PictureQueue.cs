namespace Pelloria.Desktop;

/// <summary>A picture that is to be drawn.</summary>
/// <param name="Step">In which of the <see cref="SizeSteps"/>.</param>
/// <param name="Drawing">Once the coarse form has been made: its drawing, which has been read for that. Whoever has the
/// job disposes of it.</param>
internal readonly record struct PictureJob(Picture Picture, int Step, OpenDrawing? Drawing = null)
{
    /// <summary>Something of the picture can be shown meanwhile, or in the next frame.</summary>
    internal bool HasCoarseForm => Drawing is not null || Picture.HasCoarseForm;
}

/// <summary>
/// Drawings that are still to be made. First comes what cannot be shown at all, the largest first: a loading picture
/// must not wait for the map that it covers. Then comes what is only blurred, the front first. For any thread.
/// </summary>
internal sealed class PictureQueue
{
    /// <summary>For how long a picture that is no longer seen stays in the queue.</summary>
    private const int PatienceFrames = 10;

    private readonly List<PictureJob> waiting = [];

    internal void Add(PictureJob job)
    {
        lock (waiting)
            waiting.Add(job);
    }

    /// <summary>Takes out the next one.</summary>
    /// <returns>None if the queue is empty: what the thread was called for has been given up since.</returns>
    internal PictureJob? Take()
    {
        lock (waiting)
        {
            if (waiting.Count == 0)
                return null;
            var next = 0;
            for (var i = 1; i < waiting.Count; i++)
                if (IsBefore(waiting[i], waiting[next]))
                    next = i;
            var taken = waiting[next];
            waiting.RemoveAt(next);
            return taken;
        }
    }

    /// <summary>Gives up what has not been seen for a while, such as lands that the map has passed.</summary>
    /// <returns>How many.</returns>
    internal int DropUnseen(long frame)
    {
        lock (waiting)
        {
            return waiting.RemoveAll(job =>
            {
                if (frame - job.Picture.LastFrame <= PatienceFrames)
                    return false;
                job.Picture.CancelRequest(job.Step);
                job.Drawing?.Dispose();
                return true;
            });
        }
    }

    private static bool IsBefore(in PictureJob one, in PictureJob other)
    {
        if (one.HasCoarseForm != other.HasCoarseForm)
            return !one.HasCoarseForm;
        var isBlurred = one.HasCoarseForm;
        return isBlurred ? one.Picture.DrawOrder > other.Picture.DrawOrder : one.Picture.Area > other.Picture.Area;
    }
}
