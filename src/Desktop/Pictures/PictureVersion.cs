namespace Pelloria.Desktop;

/// <summary>A picture in one size, which is one of the <see cref="SizeSteps"/>.</summary>
internal sealed class PictureVersion(int step)
{
    /// <summary>The last frame that has missed it, and how many did so in a row.</summary>
    private long lastMiss;
    private int misses;

    internal int Step => step;

    /// <summary>None before it is drawn.</summary>
    internal TextureRegion? Region { get; set; }

    /// <summary>It is on its way, or there: nobody needs to ask for it again.</summary>
    internal bool IsRequested { get; set; }

    /// <summary>Its page may have made room for others.</summary>
    internal void ClearIfGone()
    {
        if (Region is not { Page.IsGone: true })
            return;
        Region = null;
        IsRequested = false;
    }

    /// <summary>Notes that a frame would have shown the picture in this size, had it been there.</summary>
    /// <returns>How many frames in a row have missed it, this one included.</returns>
    internal int CountMiss(long frame)
    {
        if (lastMiss != frame)
            misses = lastMiss == frame - 1 ? misses + 1 : 1;
        lastMiss = frame;
        return misses;
    }
}
