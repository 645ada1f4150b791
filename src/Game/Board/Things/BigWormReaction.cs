using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The headphones of a <see cref="BigWorm"/>. Its hits break them, piece by piece.</summary>
internal enum WormHeadphones
{
    Whole,

    /// <summary>Whole, but the worm is angry: the next hit breaks the band.</summary>
    AboutToBreak,

    WithoutBand,
    Gone,
}

/// <summary>What a <see cref="BigWorm"/> does when it is hit.</summary>
/// <param name="Headphones">What the hit leaves of them.</param>
/// <param name="CalmsDown">From now on the worm has no music.</param>
internal sealed record BigWormReaction(
    string Animation,
    WormHeadphones Headphones,
    Func<BigWormSounds, string> Sound,
    bool CalmsDown = false
)
{
    /// <summary>The headphones hold as long as a hit leaves this much health, but then the worm is angry.</summary>
    private const int FewHealth = 4;

    /// <summary>
    /// A worm with much health gets angry first, then loses the band, then all of its headphones. One that began with
    /// little health skips steps.
    /// </summary>
    /// <param name="headphones">What it had before the hit.</param>
    /// <param name="health">What is left after the hit.</param>
    /// <returns>Null if it has no time for any.</returns>
    public static BigWormReaction? To(WormHeadphones headphones, int health) =>
        (headphones, health) switch
        {
            (WormHeadphones.Whole, > FewHealth) => new("hitHeavy", WormHeadphones.Whole, AnyHeavyHit),
            (WormHeadphones.Whole, FewHealth) => new("hitHeavy", WormHeadphones.AboutToBreak, sounds => sounds.BigHit),
            (WormHeadphones.Whole, 3) or (WormHeadphones.AboutToBreak, _) => new(
                "hitHeavy2",
                WormHeadphones.WithoutBand,
                sounds => sounds.BigHitWhenAngry,
                CalmsDown: true
            ),
            (WormHeadphones.Whole, 2) => new(
                "hitHeavy3",
                WormHeadphones.Gone,
                sounds => sounds.BigWormPatientHit,
                CalmsDown: true
            ),
            (WormHeadphones.Whole, 1) => new("hitHeavy2", WormHeadphones.WithoutBand, sounds =>
                sounds.BigWormPatientHit
            ),
            (WormHeadphones.WithoutBand, _) => new("hitHeavyA", WormHeadphones.Gone, sounds =>
                sounds.BigWormPatientHit
            ),
            (WormHeadphones.Gone, _) => new("hitHeavyP", WormHeadphones.Gone, sounds => sounds.BigWormPatientHit2),
            _ => null,
        };

    private static string AnyHeavyHit(BigWormSounds sounds) =>
        Chance.Pick([sounds.BigHit, sounds.BigWormPatientHit, sounds.BigWormPatientHit2]);
}
