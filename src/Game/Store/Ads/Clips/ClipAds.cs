using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Plays clips and a banner about our own games, in place of an advertising network.</summary>
public sealed class ClipAds(OnlineSwitches switches) : IAds
{
    /// <summary>The banner's template, in the folder "Services".</summary>
    private const string BannerTemplate = "BannerStrip";

    /// <summary>The name of this network in reports on failures.</summary>
    private const string Domain = "gelvora";

    /// <summary>The number of a failure that tests or the developer panel have asked for, as reports show it.</summary>
    private const int FailureCode = 3;

    /// <summary>Null or destroyed while no banner is shown.</summary>
    private SceneObject? banner;

    /// <summary>Counts the clips and banners that were loaded, so that each has an id of its own.</summary>
    private int loads;

    public Task<AdLoad> Load(AdKind kind, string unitId, bool personal) =>
        Task.FromResult(switches.AreClipsDisabled ? Fail() : Succeed());

    /// <summary>Tests and the developer panel can let every load fail.</summary>
    private AdLoad Fail() => new(IsReady: false, Domain, FailureCode, switches.ClipFailure);

    private AdLoad Succeed()
    {
        var id = Interlocked.Increment(ref loads);
        return new AdLoad(IsReady: true)
        {
            ResponseId = id.ToString(CultureInfo.InvariantCulture),
            Adapter = nameof(ClipAds),
        };
    }

    public Task<AdResult> Show(AdKind kind)
    {
        // Tests and the developer panel may decide how a clip ends, without showing it.
        if (switches.ForcedClipResult is { } end)
            return Task.FromResult(end);
        if (kind != AdKind.Banner)
            return ClipScreen.Play(kind);
        if (banner == null)
            ShowBanner();
        // A banner pays nothing, and nobody reads how it has ended.
        return Task.FromResult(AdResult.Earned);
    }

    private void ShowBanner()
    {
        banner = ServicePlane.Spawn(BannerTemplate);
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
