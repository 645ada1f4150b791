namespace Pelloria.Game;

/// <summary>
/// A row of the table of specials: what a special becomes on the board, earns, and sounds like when it is made.
/// </summary>
/// <param name="Dress">Gives the object its looks. Its kind is set afterwards.</param>
internal sealed record SpecialRule(int Kind, Action<SpecialDressing, NewSpecial> Dress)
{
    internal GlitterTime Glitter { get; init; } = GlitterTime.WhenMade;

    internal int Points { get; init; }

    /// <summary>What the special counts in the tournament for blasts.</summary>
    internal float TournamentScore { get; init; }

    /// <summary>Asked when the special is made; null for one that comes in silence.</summary>
    internal Func<Board, string?>? Sound { get; init; }

    /// <summary>When a special is seen to glitter as it comes into being.</summary>
    internal enum GlitterTime
    {
        None,

        /// <summary>When the player's move or the end of a won level makes it.</summary>
        WhenMade,
        Always,
    }

    // ---- The table ----

    /// <summary>By <see cref="SpecialType"/>.</summary>
    internal static readonly Dictionary<int, SpecialRule> All = new()
    {
        [SpecialType.StripeUp] = Stripe(PieceKind.StripeUp, isUpright: true),
        [SpecialType.StripeSide] = Stripe(PieceKind.StripeSide, isUpright: false),
        [SpecialType.Wrapper] = new(PieceKind.Wrapper, (dressing, special) => dressing.DressWrapper(special))
        {
            Points = 300,
            TournamentScore = 2,
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.WrapperPlus] = new(PieceKind.WrapperPlus, (dressing, special) => dressing.DressWrapperPlus(special))
        {
            Points = 200,
            Sound = board => board.ThingSounds.ClipOf("PlusGenSounds", "plus_power_generates"),
        },
        [SpecialType.ColourBomb] = new(PieceKind.ColourBomb, (dressing, special) => dressing.DressColourBomb(special))
        {
            Glitter = GlitterTime.Always,
            Points = 500,
            TournamentScore = 2.5f,
            Sound = _ => BoardClips.Instance.ColourBombMade,
        },
        [SpecialType.RocketSquare] = RocketSquare(firesSingleRocket: false),
        [SpecialType.SingleRocketSquare] = RocketSquare(firesSingleRocket: true),
        [SpecialType.Plus] = new(PieceKind.Plus, (dressing, special) => dressing.DressPlus(special.Piece))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.FreezeBlast] = new(PieceKind.FreezeBlast, (dressing, special) => dressing.DressFreezeBlast(special.Piece))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.SpecialSweet] = new(
            PieceKind.SpecialSweet,
            (dressing, special) => dressing.DressSpecialSweet(special.Piece)
        )
        {
            Glitter = GlitterTime.None,
        },
        [SpecialType.ExtraTime] = new(PieceKind.ExtraTime, (dressing, special) => dressing.DressExtraTime(special.Piece))
        {
            Glitter = GlitterTime.None,
        },
        [SpecialType.ExtraMoves] = new(PieceKind.ExtraMoves, (dressing, special) => dressing.DressExtraMoves(special.Piece))
        {
            Glitter = GlitterTime.None,
        },
    };

    private static SpecialRule Stripe(int kind, bool isUpright) =>
        new(kind, (dressing, special) => dressing.DressStripe(special, isUpright))
        {
            Points = 150,
            TournamentScore = 1,
            Sound = _ => BoardClips.Instance.StripeMade,
        };

    private static SpecialRule RocketSquare(bool firesSingleRocket) =>
        new(PieceKind.RocketSquare, (dressing, special) => dressing.DressRocketSquare(special.Piece, firesSingleRocket))
        {
            Points = 250,
            TournamentScore = 1.5f,
            Sound = _ => BoardClips.Instance.WrapperMade,
        };
}
