namespace Pelloria.Game;

/// <summary>
/// A row of the table of specials: what a special becomes on the board, earns, and sounds like when it is made.
/// </summary>
/// <param name="ApplyLook">Gives the object its looks. Its kind is set afterwards.</param>
internal sealed record SpecialRule(int Kind, Action<SpecialAppearance, NewSpecial> ApplyLook)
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

        /// <summary>When the player has made or won it, and at the end of a won level.</summary>
        WhenMade,
        Always,
    }

    // ---- The table ----

    /// <summary>By <see cref="SpecialType"/>.</summary>
    internal static readonly Dictionary<int, SpecialRule> All = new()
    {
        [SpecialType.StripeUp] = Stripe(PieceKind.StripeUp, isVertical: true),
        [SpecialType.StripeSide] = Stripe(PieceKind.StripeSide, isVertical: false),
        [SpecialType.Wrapper] = new(PieceKind.Wrapper, (looks, special) => looks.ApplyWrapperLook(special))
        {
            // Stars follow from this: "LevelWorkshop --tune" finds them anew.
            Points = 300,
            // Rivals get theirs from content/online/season/blast.json.
            TournamentScore = 2,
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.WrapperPlus] = new(PieceKind.WrapperPlus, (looks, special) => looks.ApplyWrapperPlusLook(special))
        {
            // Stars follow from this: "LevelWorkshop --tune" finds them anew.
            Points = 200,
            Sound = board => board.ThingSounds.ClipOf("PlusGenSounds", "plus_power_generates"),
        },
        [SpecialType.ColourBomb] = new(PieceKind.ColourBomb, (looks, special) => looks.ApplyColourBombLook(special))
        {
            Glitter = GlitterTime.Always,
            // Stars follow from this: "LevelWorkshop --tune" finds them anew.
            Points = 500,
            // Rivals get theirs from content/online/season/blast.json.
            TournamentScore = 2.5f,
            Sound = _ => BoardClips.Instance.ColourBombMade,
        },
        [SpecialType.RocketSquare] = RocketSquare(firesSingleRocket: false),
        [SpecialType.SingleRocketSquare] = RocketSquare(firesSingleRocket: true),
        [SpecialType.Plus] = new(PieceKind.Plus, (looks, special) => looks.ApplyPlusLook(special.Piece))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.FreezeBlast] = new(PieceKind.FreezeBlast, (looks, special) => looks.ApplyFreezeBlastLook(special.Piece))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.SpecialSweet] = new(
            PieceKind.SpecialSweet,
            (looks, special) => looks.ApplySpecialSweetLook(special.Piece)
        )
        {
            Glitter = GlitterTime.None,
        },
        [SpecialType.ExtraTime] = new(PieceKind.ExtraTime, (looks, special) => looks.ApplyExtraTimeLook(special.Piece))
        {
            Glitter = GlitterTime.None,
        },
        [SpecialType.ExtraMoves] = new(PieceKind.ExtraMoves, (looks, special) => looks.ApplyExtraMovesLook(special.Piece))
        {
            Glitter = GlitterTime.None,
        },
    };

    private static SpecialRule Stripe(int kind, bool isVertical) =>
        new(kind, (looks, special) => looks.ApplyStripeLook(special, isVertical))
        {
            // Stars follow from this: "LevelWorkshop --tune" finds them anew.
            Points = 150,
            // Rivals get theirs from content/online/season/blast.json.
            TournamentScore = 1,
            Sound = _ => BoardClips.Instance.StripeMade,
        };

    private static SpecialRule RocketSquare(bool firesSingleRocket) =>
        new(PieceKind.RocketSquare, (looks, special) => looks.ApplyRocketSquareLook(special.Piece, firesSingleRocket))
        {
            // Stars follow from this: "LevelWorkshop --tune" finds them anew.
            Points = 250,
            // Rivals get theirs from content/online/season/blast.json.
            TournamentScore = 1.5f,
            Sound = _ => BoardClips.Instance.WrapperMade,
        };
}
