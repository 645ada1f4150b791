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
/// <param name="EndsMusic">From now on the worm's idle animations are those without music.</param>
internal sealed record BigWormReaction(
    string Animation,
    WormHeadphones Headphones,
    Func<BigWormSounds, string> Sound,
    bool EndsMusic = false
)
{
    private static readonly BigWormReaction LosesBand = new(
        "hitHeavy2",
        WormHeadphones.WithoutBand,
        sounds => sounds.HitWhenAngry,
        EndsMusic: true
    );

    /// <summary>
    /// A worm with much health gets angry first, then loses the band of its headphones, then all of them. Once they are
    /// broken, its health no longer matters.
    /// </summary>
    /// <param name="headphones">What it had before the hit.</param>
    /// <param name="healthLeft">After the hit.</param>
    /// <returns>Null if the hit has killed it before it could do anything.</returns>
    public static BigWormReaction? Find(WormHeadphones headphones, int healthLeft) =>
        headphones switch
        {
            WormHeadphones.Whole => WithWholeHeadphones(healthLeft),
            WormHeadphones.AboutToBreak => LosesBand,
            WormHeadphones.WithoutBand => new("hitHeavy", WormHeadphones.Gone, sounds => sounds.PatientHit),
            _ => new("hitHeavy", WormHeadphones.Gone, sounds => sounds.PatientHit2),
        };

    private static BigWormReaction? WithWholeHeadphones(int healthLeft) =>
        healthLeft switch
        {
            > 4 => new("hitHeavy", WormHeadphones.Whole, PickHeavyHitSound),
            4 => new("hitHeavy", WormHeadphones.AboutToBreak, sounds => sounds.Hit),

            // From here on, this was the first hit of a worm with few hearts, which does not get angry first. It had 4.
            3 => LosesBand,
            // It had 3 hearts.
            2 => new("hitHeavy3", WormHeadphones.Gone, sounds => sounds.PatientHit, EndsMusic: true),
            // It had 2 hearts. The next hit, its last one, takes the rest of the headphones.
            1 => new("hitHeavy2", WormHeadphones.WithoutBand, sounds => sounds.PatientHit),
            _ => null,
        };

    private static string PickHeavyHitSound(BigWormSounds sounds) =>
        Chance.Pick([sounds.Hit, sounds.PatientHit, sounds.PatientHit2]);
}
