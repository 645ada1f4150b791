using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// A picture of the game, which is drawn anew for each size in which it is seen for a while. Until that drawing is
/// there, the nearest other one is shown.
/// </summary>
internal sealed class Picture(PictureStore store, string name, PictureInfo? info)
{
    /// <summary>
    /// A size must be needed for this many frames before it is drawn, unless existing drawings would be enlarged to
    /// more than twice their size.
    /// </summary>
    private const int PatienceFrames = 8;

    /// <summary>The size of a picture that is missing.</summary>
    private static readonly Vector2 DefaultSize = new(100, 100);

    private readonly PictureVersions versions = new();
    private (Vector2 Min, Vector2 Max)? visibleBounds;
    private volatile bool hasCoarseForm;

    /// <summary>The last answer of <see cref="GetRegion"/>.</summary>
    private (long Frame, float Scale, TextureRegion? Region) last = (-1, 0, null);

    internal string Name => name;

    internal PictureInfo? Info => info;

    internal Vector2 Size { get; } = info is null ? DefaultSize : info.Size;

    internal PictureSlice Slice { get; } = info is null ? default : info.Slice;

    internal PictureKind Kind { get; } = PictureKinds.KindOf(info, info is null ? DefaultSize : info.Size);

    internal float Area => Size.X * Size.Y;

    /// <summary>The frame that showed it last, or would have.</summary>
    internal long LastFrame => last.Frame;

    /// <summary>Its place in that frame, counted from the back.</summary>
    internal int DrawOrder { get; private set; }

    /// <summary>
    /// Something of it can be shown, however coarse: other pictures need the worker more. The worker's threads read
    /// this.
    /// </summary>
    internal bool HasCoarseForm
    {
        get => hasCoarseForm;
        set => hasCoarseForm = value;
    }

    /// <summary>The part of it that is drawn on, counted from its upper left corner in shares of its size.</summary>
    internal (Vector2 Min, Vector2 Max) VisibleBounds => visibleBounds ??= store.FindVisibleBounds(this);

    /// <summary>Nobody has asked for it in any size.</summary>
    internal bool IsNew => versions.IsEmpty;

    /// <summary>A drawing of it is on a page, in whatever size.</summary>
    internal bool CanBeShown => versions.FindLargest() is not null;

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
        var largest = versions.FindLargest();
        if (largest is not null)
            largest.Page.LastUsed = frame;
        return largest;
    }

    /// <summary>Has it drawn although it is not in sight yet.</summary>
    internal void DrawAhead(float pixelsPerUnit)
    {
        var step = store.StepFor(this, pixelsPerUnit, isNew: true);
        versions.Get(step).IsRequested = true;
        store.DrawAhead(this, step);
    }

    /// <summary>
    /// Finds the drawing that comes nearest to a size, and asks for a better one if that has been missing for a while.
    /// </summary>
    private TextureRegion? Choose(float pixelsPerUnit, long frame)
    {
        versions.ClearGone();
        var step = store.StepFor(this, pixelsPerUnit, isNew: !HasCoarseForm);
        var largestRequested = versions.FindLargestRequested();
        var wanted = versions.Get(step);
        var nearest = versions.FindNearest(step);
        // A coarse drawing is better than nothing, also while the worker makes the sharp one.
        var isRequested = largestRequested is not null;
        if (nearest is null && store.TryMakeNow(this, step, isRequested))
            nearest = versions.FindNearest(step);

        var isMissing = wanted.Region is null && !wanted.IsRequested;
        if (isMissing && HasWaitedLongEnough(wanted, largestRequested, frame))
            Request(wanted, hasStandIn: nearest is not null);

        if (nearest?.Region is not { } region)
            return null;
        region.Page.LastUsed = frame;
        return region;
    }

    private void Request(PictureVersion wanted, bool hasStandIn)
    {
        wanted.IsRequested = true;
        // Drawings that were there may have lost their places on the pages since.
        HasCoarseForm = hasStandIn;
        store.Request(this, wanted.Step);
    }

    /// <summary>Counts the frames in which a size is missing. At a far larger one than before nobody waits.</summary>
    private static bool HasWaitedLongEnough(PictureVersion missing, int? largestRequested, long frame)
    {
        var isMissedForLong = missing.CountMiss(frame) >= PatienceFrames;
        var isFarLarger = largestRequested is null || missing.Step > largestRequested + SizeSteps.PerDoubling;
        return isMissedForLong || isFarLarger;
    }

    /// <summary>Takes over a finished drawing.</summary>
    internal void Put(int step, TextureRegion region)
    {
        versions.Put(step, region);
        HasCoarseForm = true;
    }

    /// <summary>It will not be drawn in this size, unless it is asked for again.</summary>
    internal void CancelRequest(int step) => versions.CancelRequest(step);
}
