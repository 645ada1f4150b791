namespace Pelloria.Game;

/// <summary>
/// What a kind of pieces is like. Rules ask for a trait instead of listing kinds: <c>Trait.Shields.Has(kind)</c>. Each
/// thing names its traits in the rules at the end of its file.
/// </summary>
[Flags]
public enum Trait : ulong
{
    None = 0,

    // ---- Swaps and matches ----

    /// <summary>The player can swap it.</summary>
    Swappable = 1UL << 0,

    /// <summary>A run of like objects goes on through it.</summary>
    Matchable = 1UL << 1,

    /// <summary>Plain matches are looked for after it was swapped.</summary>
    MatchedAfterSwap = 1UL << 2,

    /// <summary>A stripe or a wrapper that is swapped with it matches like a sweet of its colour.</summary>
    PlainForBlasts = 1UL << 3,

    /// <summary>Hints leave it out although it can be swapped.</summary>
    NotInHints = 1UL << 4,

    /// <summary>A colour bomb that is swapped with it clears its colour.</summary>
    BombPartner = 1UL << 5,

    /// <summary>Its "+N" goes after a combination of specials. Doughnuts have one, too, but keep it.</summary>
    HasBadge = 1UL << 6,

    // ---- Specials ----

    Special = 1UL << 7,

    /// <summary>The closing sequence of a won level fires it.</summary>
    FiresAfterWin = 1UL << 8,

    /// <summary>It never becomes a special.</summary>
    NeverSpecial = 1UL << 9,

    // ---- What takes it off its cell ----

    /// <summary>A colour bomb.</summary>
    ClearedByBomb = 1UL << 10,

    /// <summary>Blasts of lines and squares.</summary>
    ClearedByBlasts = 1UL << 11,

    /// <summary>Two colour bombs that are swapped.</summary>
    ClearedByTwoBombs = 1UL << 12,

    /// <summary>A rocket looks for it among the specials.</summary>
    RocketSpecial = 1UL << 13,

    /// <summary>A rocket looks for it among the obstacles.</summary>
    RocketObstacle = 1UL << 14,

    // ---- Hits on cells ----

    /// <summary>It keeps the layers below it, unless the hammer comes down.</summary>
    Shields = 1UL << 15,

    /// <summary>A hit on its own cell reaches it like one beside it.</summary>
    HitOnItsCell = 1UL << 16,

    /// <summary>
    /// A match beside it reaches it, also across a stick, unless it has <see cref="ShieldedBySticks"/>.
    /// </summary>
    HitAcrossStick = 1UL << 17,

    /// <summary>A match beside it reaches it where no stick is between.</summary>
    HitWithoutStick = 1UL << 18,

    /// <summary>A stick keeps off all matches beside it.</summary>
    ShieldedBySticks = 1UL << 19,

    /// <summary>On a free cell the hammer does nothing to it.</summary>
    HammerProof = 1UL << 20,

    /// <summary>
    /// Every match beside it hits it, whatever its colour, and also across a stick, unless it has
    /// <see cref="ShieldedBySticks"/>.
    /// </summary>
    HitByAnyMatchBeside = 1UL << 32,

    /// <summary>
    /// It takes each hit on its own cell. Others take only the first hit of a cascade step, and so does this from
    /// matches beside it.
    /// </summary>
    TakesEveryHit = 1UL << 33,

    // ---- Gravity ----

    /// <summary>It never falls. Only painters do, after a slide.</summary>
    NeverFalls = 1UL << 21,

    /// <summary>Things fall past it.</summary>
    AllowsFallThrough = 1UL << 22,

    /// <summary>Too heavy for the waves of a blast.</summary>
    ResistsBlastWaves = 1UL << 23,

    /// <summary>An ice bag does not change places with it as it sinks.</summary>
    BlocksIceBags = 1UL << 24,

    /// <summary>A candy bag does not change places with it, nor does an ice bag that goes through a teleport.</summary>
    BlocksCandyBags = 1UL << 25,

    // ---- Creatures ----

    /// <summary>No web is spun over it.</summary>
    BlocksWebs = 1UL << 26,

    /// <summary>No frog lands on it.</summary>
    BlocksFrogs = 1UL << 27,

    /// <summary>A big counter beside it lays no stones over it.</summary>
    BlocksStones = 1UL << 28,

    /// <summary>A jelly monster goes no farther.</summary>
    BlocksJellyMonsters = 1UL << 29,

    /// <summary>A jelly monster steps over it.</summary>
    PassedByJellyMonsters = 1UL << 30,

    // ---- Goals ----

    /// <summary>
    /// However many an order asks for, there are enough: new ones come, or it gives again and again. Specials need not
    /// say so.
    /// </summary>
    Endless = 1UL << 31,

    // ---- What often comes together ----

    /// <summary>It is swapped and matched like a sweet.</summary>
    Sweet = Swappable | Matchable | MatchedAfterSwap | PlainForBlasts,

    /// <summary>Blasts and colour bombs of all kinds take it off its cell.</summary>
    ClearedByAll = ClearedByBomb | ClearedByBlasts | ClearedByTwoBombs,

    /// <summary>It stands still, and things fall past it.</summary>
    Post = NeverFalls | AllowsFallThrough,
}

public static class Traits
{
    /// <summary>
    /// Whether a kind has this trait; of several, all. <see cref="PieceKind.None"/> and numbers that are no kind have
    /// none.
    /// </summary>
    public static bool Has(this Trait trait, int kind) => (ThingKinds.RulesOf(kind).Traits & trait) == trait;
}
