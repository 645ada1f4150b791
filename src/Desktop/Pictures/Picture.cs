using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>A picture with the sizes in which it has been drawn so far.</summary>
internal sealed class Picture(PictureStore store, string name, PictureInfo? info)
{
    // A size must be needed for this many frames before it is drawn, unless existing drawings would be enlarged to more
    // than twice their size.
    private const int PatienceFrames = 8;

    private readonly List<Version> versions = [];
    private (Vector2 Min, Vector2 Max)? drawn;

    /// <summary>The last answer of <see cref="GetRegion"/>.</summary>
    private (long Frame, float Scale, TextureRegion? Region) last = (-1, 0, null);

    internal string Name => name;

    internal PictureInfo? Info => info;

    internal Vector2 Size { get; } = info is null ? new Vector2(100, 100) : info.Size;

    internal PictureSlice Slice { get; } = info is null ? default : info.Slice;

    internal float Area => Size.X * Size.Y;

    /// <summary>The frame that showed it last, or would have.</summary>
    internal long LastFrame => last.Frame;

    /// <summary>Its place in that frame, counted from the back.</summary>
    internal int DrawOrder { get; private set; }

    /// <summary>
    /// It can be shown in some size, or will be in a moment. The store sets it, too, on the thread that draws the
    /// coarse form.
    /// </summary>
    internal bool HasForm { get; set; }

    /// <summary>The part of it that is drawn on, counted from its upper left corner in shares of its size.</summary>
    internal (Vector2 Min, Vector2 Max) VisibleBounds => drawn ??= store.FindDrawn(this);

    /// <summary>The picture in one size, which <see cref="PictureStore.StepOf"/> counts in steps.</summary>
    private sealed class Version(int step)
    {
        private long lastMiss;
        private int misses;

        internal int Step => step;

        /// <summary>None before it is drawn.</summary>
        internal TextureRegion? Region { get; set; }

        internal bool Asked { get; set; }

        /// <summary>Its page may have made room for others.</summary>
        internal void ForgetIfGone()
        {
            if (Region is not { Page.IsGone: true })
                return;
            Region = null;
            Asked = false;
        }

        /// <returns>How many frames in a row have missed it, this one included.</returns>
        internal int CountMiss(long frame)
        {
            if (lastMiss != frame)
                misses = lastMiss == frame - 1 ? misses + 1 : 1;
            lastMiss = frame;
            return misses;
        }
    }

    /// <summary>Nobody has asked for it in any size.</summary>
    internal bool IsNew => versions.Count == 0;

    /// <summary>It can be shown in some size.</summary>
    internal bool IsReady => versions.Exists(version => version.Region is { Page.IsGone: false });

    /// <summary>
    /// The drawing that fits best for so many window pixels a unit; none while the first one is on its way.
    /// </summary>
    internal TextureRegion? GetRegion(float pixelsPerUnit, long frame)
    {
        DrawOrder = store.NextDrawOrder();
        // A board shows the same sweets in the same size by the hundred.
        if (last.Frame != frame || last.Scale != pixelsPerUnit)
            last = (frame, pixelsPerUnit, Choose(pixelsPerUnit, frame));
        return last.Region;
    }

    /// <summary>
    /// The largest drawing that is there. It asks for no other: the picture only stands in for one that is awaited.
    /// </summary>
    internal TextureRegion? GetStandIn(long frame)
    {
        var largest = versions
            .Where(version => version.Region is { Page.IsGone: false })
            .MaxBy(version => version.Step)
            ?.Region;
        if (largest is not null)
            largest.Page.LastUsed = frame;
        return largest;
    }

    internal void DrawAhead(float pixelsPerUnit)
    {
        var step = store.StepOf(pixelsPerUnit, Size);
        versions.Add(new Version(step) { Asked = true });
        store.AskAhead(this, step);
    }

    /// <summary>
    /// Finds the version that comes nearest to a size, and asks for a better one if that has been missing for a while.
    /// </summary>
    private TextureRegion? Choose(float pixelsPerUnit, long frame)
    {
        var step = store.StepOf(pixelsPerUnit, Size, mayBeTiny: HasForm);
        Version? exact = null,
            best = null;
        var largestAsked = float.NegativeInfinity;
        foreach (var version in versions)
        {
            version.ForgetIfGone();
            if (version.Asked)
                largestAsked = MathF.Max(largestAsked, version.Step);
            if (version.Step == step)
                exact = version;
            if (version.Region is not null && (best is null || Distance(version.Step) < Distance(best.Step)))
                best = version;
        }

        if (exact is null)
            versions.Add(exact = new Version(step));
        var isFirst = float.IsNegativeInfinity(largestAsked);
        // A coarse form is better than nothing.
        if (best is null && store.TryMakeNow(this, step, isFirst))
            best = versions.Find(v => v.Region is not null);
        if (exact.Region is null && !exact.Asked)
        {
            var isMissedForLong = exact.CountMiss(frame) >= PatienceFrames;
            var isFarLarger = step > largestAsked + PictureStore.StepsPerDoubling;
            if (isMissedForLong || isFarLarger)
            {
                (exact.Asked, HasForm) = (true, best is not null);
                store.Ask(this, step);
            }
        }

        if (best is null)
            return null;
        best.Region!.Page.LastUsed = frame;
        return best.Region;

        // Too small looks worse than too large.
        int Distance(int other) => other >= step ? other - step : (step - other) * 2;
    }

    internal void Put(int step, TextureRegion region)
    {
        var version = versions.Find(v => v.Step == step);
        if (version is not null)
            version.Asked = true;
        // It only stands in for another one, which may still have to be asked for.
        else
            versions.Add(version = new Version(step));
        (version.Region, HasForm) = (region, true);
    }

    /// <summary>It will not be drawn in this size, unless it is asked for again.</summary>
    internal void GiveUp(int step) => versions.RemoveAll(v => v.Step == step && v.Region is null);
}
