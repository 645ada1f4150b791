namespace Pelloria.Desktop;

/// <summary>
/// The sizes in which a picture has been seen or drawn. A size is one of the <see cref="SizeSteps"/>.
/// </summary>
internal sealed class PictureVersions
{
    private readonly List<PictureVersion> all = [];

    /// <summary>Nobody has asked for the picture in any size.</summary>
    internal bool IsEmpty => all.Count == 0;

    /// <summary>Pages of textures may have made room for others.</summary>
    internal void ClearGone()
    {
        foreach (var version in all)
            version.ClearIfGone();
    }

    /// <returns>The largest drawing that can be shown.</returns>
    internal TextureRegion? FindLargest()
    {
        PictureVersion? largest = null;
        foreach (var version in all)
            if (version.Region is { Page.IsGone: false } && (largest is null || version.Step > largest.Step))
                largest = version;
        return largest?.Region;
    }

    /// <returns>The largest size that has been asked for; none before the first.</returns>
    internal int? FindLargestRequested()
    {
        int? largest = null;
        foreach (var version in all)
            if (version.IsRequested && (largest is null || version.Step > largest))
                largest = version.Step;
        return largest;
    }

    /// <summary>The picture in a size; a new one if nobody has asked for that yet.</summary>
    internal PictureVersion Get(int step)
    {
        foreach (var version in all)
            if (version.Step == step)
                return version;
        var added = new PictureVersion(step);
        all.Add(added);
        return added;
    }

    /// <returns>Of the versions that can be shown, the one that comes nearest to a size.</returns>
    internal PictureVersion? FindNearest(int step)
    {
        PictureVersion? nearest = null;
        foreach (var version in all)
            if (version.Region is not null && (nearest is null || Distance(version) < Distance(nearest)))
                nearest = version;
        return nearest;

        // Too small looks worse than too large.
        int Distance(PictureVersion version) => version.Step >= step ? version.Step - step : (step - version.Step) * 2;
    }

    internal void Put(int step, TextureRegion region)
    {
        var version = all.Find(one => one.Step == step);
        if (version is null)
        {
            // A coarse form, for which nobody has asked: it does not count among the requested sizes.
            version = new PictureVersion(step);
            all.Add(version);
        }
        else
            version.IsRequested = true;

        version.Region = region;
    }

    internal void CancelRequest(int step) => all.RemoveAll(version => version.Step == step && version.Region is null);
}
