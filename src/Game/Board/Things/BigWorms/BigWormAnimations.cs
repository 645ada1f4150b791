using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The names of the animations of a <see cref="BigWorm"/>. Most have a name for every state of the headphones: "yawn"
/// with both parts of them, "yawnA" without the band, and "yawnP" without any. All three look alike.
/// </summary>
internal static class BigWormAnimations
{
    /// <summary>Each hit has so many animations.</summary>
    internal const int HitVariants = 3;

    internal static string NameOf(string animation, WormHeadphones worn) =>
        worn switch
        {
            WormHeadphones.WithoutBand => animation + "A",
            WormHeadphones.Gone => animation + "P",
            _ => animation,
        };

    /// <summary>
    /// With headphones the variants are called "hitHeavy", "hitHeavy_2" and "hitHeavy_3"; without any, "hitHeavyP",
    /// "hitHeavyP2" and "hitHeavyP3".
    /// </summary>
    /// <param name="variant">From 1 on.</param>
    internal static string NameOfHit(string animation, WormHeadphones worn, int variant)
    {
        var first = NameOf(animation, worn);
        if (variant == 1)
            return first;
        var hasHeadphones = worn is WormHeadphones.Whole or WormHeadphones.AboutToBreak;
        return first + (hasHeadphones ? "_" : "") + FormatNumber(variant);
    }
}
