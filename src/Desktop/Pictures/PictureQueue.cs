namespace Pelloria.Desktop;

/// <summary>
/// Drawings that are still to be made. First comes what cannot be shown at all, the largest first: a loading picture
/// must not wait for the map that it covers. Then comes what is only blurred, the front first.
/// </summary>
internal sealed class PictureQueue
{
    private const int PatienceFrames = 10;

    private readonly List<(Picture Picture, int Step, OpenDrawing? Drawing)> waiting = [];

    /// <summary>For any thread.</summary>
    /// <param name="picture">What to draw.</param>
    /// <param name="step">In which size.</param>
    /// <param name="drawing">From which, if it is open already.</param>
    internal void Add(Picture picture, int step, OpenDrawing? drawing = null)
    {
        lock (waiting)
            waiting.Add((picture, step, drawing));
    }

    /// <summary>The next one; none if it was given up. For any thread.</summary>
    internal (Picture Picture, int Step, OpenDrawing? Drawing)? Take()
    {
        lock (waiting)
        {
            if (waiting.Count == 0)
                return null;
            var next = 0;
            for (var i = 1; i < waiting.Count; i++)
                if (IsBefore(waiting[i].Picture, waiting[next].Picture))
                    next = i;
            var taken = waiting[next];
            waiting.RemoveAt(next);
            return taken;
        }
    }

    /// <summary>Gives up what has not been seen for a while, such as lands that the map has passed.</summary>
    /// <returns>How many.</returns>
    internal int GiveUpUnseen(long frame)
    {
        lock (waiting)
        {
            return waiting.RemoveAll(one =>
            {
                if (frame - one.Picture.LastFrame <= PatienceFrames)
                    return false;
                one.Picture.GiveUp(one.Step);
                one.Drawing?.Dispose();
                return true;
            });
        }
    }

    private static bool IsBefore(Picture one, Picture other)
    {
        if (one.HasForm != other.HasForm)
            return other.HasForm;
        return one.HasForm ? one.DrawOrder > other.DrawOrder : one.Area > other.Area;
    }
}
