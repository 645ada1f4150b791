using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves an object up, or makes it higher, by a fixed amount while the advertising banner is there.</summary>
public sealed class BannerAwareShift : BannerFollower
{
    private const float UsualRise = 80,
        Growth = 110,
        DelayTime = 0.1f;

    /// <summary>The sign at the end of the road, in the map's templates, has less room above it.</summary>
    private const string LastSign = "ComingSoon-Pre";

    private const float RiseOfLastSign = 40;

    // Set by templates.
    public bool Rises,
        Grows;

    /// <summary>Waits a moment before it moves, for objects that get their place later than this component.</summary>
    public bool IsDelayed;

    /// <summary>By how much the object is higher up and larger than in its template right now.</summary>
    private float currentRise,
        currentGrowth;

    public void Shift()
    {
        // Unlike other parts, this one also makes room while there is no network, and so no banner to be seen.
        var hasBanner = BannerAdController.IsBannerExpected;
        var rise = hasBanner && Rises ? FullRise : 0;
        var growth = hasBanner && Grows ? Growth : 0;
        Object.AnchoredPosition += new Vector2(0, rise - currentRise);
        Object.AddRect().SizeDelta += new Vector2(0, growth - currentGrowth);
        currentRise = rise;
        currentGrowth = growth;
    }

    private float FullRise => Object.Name == LastSign ? RiseOfLastSign : UsualRise;

    protected override void Follow()
    {
        if (IsDelayed)
            CallLater(nameof(Shift), DelayTime);
        else
            Shift();
    }
}
