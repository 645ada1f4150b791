using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Plays clips and a banner about our own games, in place of an advertising network.</summary>
public sealed class ClipAds(OnlineSwitches switches) : IAds
{
    /// <summary>The banner's template, in "Services".</summary>
    private const string Strip = "BannerStrip";

    /// <summary>None, or one that has been destroyed, while no banner is shown.</summary>
    private SceneObject? banner;

    /// <summary>Counts what has been loaded, so that each load has an id of its own.</summary>
    private int loads;

    public Task<AdLoad> Load(AdKind kind, bool personal) =>
        Task.FromResult(
            switches.NoClips
                ? new AdLoad(false, "gelvora", 3, switches.ClipFailure)
                : new AdLoad(true)
                {
                    ResponseId = Interlocked.Increment(ref loads).ToString(CultureInfo.InvariantCulture),
                    Adapter = nameof(ClipAds),
                }
        );

    public Task<AdEnd> Show(AdKind kind)
    {
        // Tests and the developer panel may decide how a clip ends, without showing it.
        if (switches.ClipEnds is { } end)
            return Task.FromResult(end);
        if (kind != AdKind.Banner)
            return ClipScreen.Play(kind);
        if (banner != null)
            return Task.FromResult(AdEnd.Earned);
        ShowBanner();
        return Task.FromResult(AdEnd.Earned);
    }

    private void ShowBanner()
    {
        banner = ServiceWindow.OnPlane(Strip);
        // Behind the windows of other services.
        banner.SiblingIndex = 0;
        banner.SetActive(true);
    }

    public void Hide(AdKind kind)
    {
        if (kind == AdKind.Banner && banner != null)
            EngineObject.Destroy(banner);
    }
}
