namespace Pelloria.Game;

/// <summary>
/// A row of the table of specials: what a special becomes on the board, earns, and sounds like when it is made.
/// </summary>
/// <param name="Dress">Gives the object its looks. Its kind is set afterwards.</param>
internal sealed record SpecialRule(int Kind, Action<SpecialDressing, SpecialInMaking> Dress)
{
    internal GlitterTime Glitter { get; init; } = GlitterTime.WhenMade;

    internal int Points { get; init; }

    /// <summary>What the special counts in the tournament for blasts.</summary>
    internal float Blasts { get; init; }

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
        [SpecialType.Wrapper] = new(PieceKind.Wrapper, (dressing, made) => dressing.DressWrapper(made))
        {
            Points = 300,
            Blasts = 2,
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.WrapperPlus] = new(PieceKind.WrapperPlus, (dressing, made) => dressing.DressWrapperPlus(made))
        {
            Points = 200,
            Sound = board => board.ThingSounds.ClipOf("PlusGenSounds", "plus_power_generates"),
        },
        [SpecialType.ColourBomb] = new(PieceKind.ColourBomb, (dressing, made) => dressing.DressColourBomb(made))
        {
            Glitter = GlitterTime.Always,
            Points = 500,
            Blasts = 2.5f,
            Sound = _ => BoardClips.Instance.ColourBombMade,
        },
        [SpecialType.RocketSquare] = RocketSquare(firesSingleRocket: false),
        [SpecialType.SingleRocketSquare] = RocketSquare(firesSingleRocket: true),
        [SpecialType.Plus] = new(PieceKind.Plus, (dressing, made) => dressing.DressPlus(made.Piece))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.FreezeBlast] = new(PieceKind.FreezeBlast, (dressing, made) => dressing.DressFreezeBlast(made.Piece))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.SpecialSweet] = new(
            PieceKind.SpecialSweet,
            (dressing, made) => dressing.DressSpecialSweet(made.Piece)
        )
        {
            Glitter = GlitterTime.None,
        },
        [SpecialType.ExtraTime] = new(PieceKind.ExtraTime, (dressing, made) => dressing.DressExtraTime(made.Piece))
        {
            Glitter = GlitterTime.None,
        },
        [SpecialType.ExtraMoves] = new(PieceKind.ExtraMoves, (dressing, made) => dressing.DressExtraMoves(made.Piece))
        {
            Glitter = GlitterTime.None,
        },
    };

    private static SpecialRule Stripe(int kind, bool isUpright) =>
        new(kind, (dressing, made) => dressing.DressStripe(made, isUpright))
        {
            Points = 150,
            Blasts = 1,
            Sound = _ => BoardClips.Instance.StripeMade,
        };

    private static SpecialRule RocketSquare(bool firesSingleRocket) =>
        new(PieceKind.RocketSquare, (dressing, made) => dressing.DressRocketSquare(made.Piece, firesSingleRocket))
        {
            Points = 250,
            Blasts = 1.5f,
            Sound = _ => BoardClips.Instance.WrapperMade,
        };
}
