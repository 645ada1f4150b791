using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The table of specials: what each of them becomes on the board, earns, and sounds like.</summary>
public sealed partial class Specials
{
    /// <summary>When a special is seen to glitter as it comes into being.</summary>
    private enum Glitter
    {
        None,

        /// <summary>When the player's move or the end of a won level makes it.</summary>
        WhenMade,

        Always,
    }

    /// <summary>How a special is made.</summary>
    /// <param name="Dress">Gives the object its looks. Its kind is set afterwards.</param>
    private sealed record SpecialRule(int Kind, Action<Specials, SpecialInMaking> Dress)
    {
        internal Glitter Glitter { get; init; } = Glitter.WhenMade;

        internal int Points { get; init; }

        /// <summary>What the special counts in the tournament for blasts.</summary>
        internal float Blasts { get; init; }

        /// <summary>Asked when the special is made; null for one that comes in silence.</summary>
        internal Func<Board, string?>? Sound { get; init; }
    }

    /// <summary>By <see cref="SpecialType"/>.</summary>
    private static readonly Dictionary<int, SpecialRule> SpecialRules = new()
    {
        [SpecialType.StripeUp] = Stripe(PieceKind.StripeUp, isUpright: true),
        [SpecialType.StripeSide] = Stripe(PieceKind.StripeSide, isUpright: false),
        [SpecialType.Wrapper] = new(PieceKind.Wrapper, (specials, made) => specials.DressWrapper(made))
        {
            Points = 300,
            Blasts = 2,
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.WrapperPlus] = new(
            PieceKind.WrapperPlus,
            (specials, made) => specials.DressWrapperPlus(made.Piece)
        )
        {
            Points = 200,
            Sound = board => board.BoardSounds.GetSound("PlusGenSounds", "plus_power_generates"),
        },
        [SpecialType.ColourBomb] = new(PieceKind.ColourBomb, (specials, made) => specials.DressColourBomb(made))
        {
            Glitter = Glitter.Always,
            Points = 500,
            Blasts = 2.5f,
            Sound = _ => BoardClips.Instance.ColourBombMade,
        },
        [SpecialType.RocketSquare] = RocketSquare(firesSingleRocket: false),
        [SpecialType.SingleRocketSquare] = RocketSquare(firesSingleRocket: true),
        [SpecialType.Plus] = new(PieceKind.Plus, (_, made) => SetPicture(made.Piece, "plus-power"))
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.FreezeBlast] = new(
            PieceKind.FreezeBlast,
            (_, made) => Mark(made.Piece, "freez-blast", ",FreezeBlast")
        )
        {
            Sound = _ => BoardClips.Instance.WrapperMade,
        },
        [SpecialType.SpecialSweet] = new(
            PieceKind.SpecialSweet,
            (_, made) => Mark(made.Piece, "SpecialCandy", ",Special")
        )
        {
            Glitter = Glitter.None,
        },
        [SpecialType.ExtraTime] = new(PieceKind.ExtraTime, (specials, made) => specials.DressExtraTime(made.Piece))
        {
            Glitter = Glitter.None,
        },
        [SpecialType.ExtraMoves] = new(
            PieceKind.ExtraMoves,
            (specials, made) => specials.DressExtraMoves(made.Piece, specials.Board.TimesAndMoves.ExtraMoves)
        )
        {
            Glitter = Glitter.None,
        },
    };

    private static SpecialRule Stripe(int kind, bool isUpright) =>
        new(kind, (specials, made) => specials.DressStripe(made, isUpright))
        {
            Points = 150,
            Blasts = 1,
            Sound = _ => BoardClips.Instance.StripeMade,
        };

    private static SpecialRule RocketSquare(bool firesSingleRocket) =>
        new(PieceKind.RocketSquare, (specials, made) => specials.DressRocketSquare(made.Piece, firesSingleRocket))
        {
            Points = 250,
            Blasts = 1.5f,
            Sound = _ => BoardClips.Instance.WrapperMade,
        };
}
