using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves an object up, or makes it higher, while the advertising banner is there.</summary>
public sealed class BannerAwareShift : BannerFollower
{
    private const float DelayTime = 0.1f;

    /// <summary>How much higher up the object stands with a banner, and how much its height grows.</summary>
    public float Rise,
        Growth;

    /// <summary>Waits a moment before it moves, for objects that get their place later than this component.</summary>
    public bool IsDelayed;

    /// <summary>By how much the object is higher up and larger than in its template right now.</summary>
    private float currentRise,
        currentGrowth;

    public void Shift()
    {
        // Unlike other parts, this one also makes room while there is no network, and so no banner to be seen.
        var hasBanner = BannerAdController.IsBannerExpected;
        var rise = hasBanner ? Rise : 0;
        var growth = hasBanner ? Growth : 0;
        Object.AnchoredPosition += new Vector2(0, rise - currentRise);
        Object.GetOrAddRect().SizeDelta += new Vector2(0, growth - currentGrowth);
        currentRise = rise;
        currentGrowth = growth;
    }

    protected override void UpdateLayout()
    {
        if (IsDelayed)
            CallLater(nameof(Shift), DelayTime);
        else
            Shift();
    }
}
