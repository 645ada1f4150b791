using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Which services stand behind the door: the world on this machine, unless build values name others.</summary>
public sealed partial class Online
{
    /// <summary>The world on this machine answers, not a real cloud.</summary>
    public bool IsEmbedded { get; private set; } = true;

    private Services MakeServices() => new() { Ads = new ClipAds(this.switches) };

    private void CloseServices()
    {
    }
}
