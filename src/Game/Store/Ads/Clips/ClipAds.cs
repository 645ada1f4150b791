using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Clips of our own, in place of an advertising network.</summary>
public sealed class ClipAds(OnlineSwitches switches) : IAds
{
    private const string Strip = "BannerStrip";

    private SceneObject? banner;
    private int loads;

    public Task<AdLoad> Load(AdKind kind, bool personal) =>
        Task.FromResult(switches.NoClips
            ? new AdLoad(false, "gelvora", 3, switches.ClipFailure)
            : new AdLoad(true) { ResponseId = Interlocked.Increment(ref loads).ToString(CultureInfo.InvariantCulture), Adapter = nameof(ClipAds) });

    public Task<AdEnd> Show(AdKind kind)
    {
        if (switches.ClipEnds is { } end) return Task.FromResult(end);
        if (kind != AdKind.Banner) return ClipScreen.Play(kind);
        if (banner != null) return Task.FromResult(AdEnd.Earned);
        banner = ServiceWindow.OnPlane(Strip);
        banner.SiblingIndex = 0;
        banner.SetActive(true);
        return Task.FromResult(AdEnd.Earned);
    }

    public void Hide(AdKind kind)
    {
        if (kind == AdKind.Banner && banner != null) EngineObject.Destroy(banner);
    }
}

/// <summary>Shows another game every time.</summary>
public sealed class HouseBanner : Component
{
    protected override void OnEnable()
    {
        foreach (var game in Object.Children) game.SetActive(false);
        Object.Children[Stage.Current.Random.Next(Object.Children.Count)].SetActive(true);
    }
}
