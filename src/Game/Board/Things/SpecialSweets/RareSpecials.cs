using static Pelloria.Game.Board;
using static Pelloria.Game.SpecialForms;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// The rules of specials that no match of sweets makes: they come with the level, or out of something on the board.
/// <see cref="SpecialSweets"/> has the usual ones. Each form is a way in which levels can place a special.
/// </summary>
internal static class RareSpecials
{
    /// <summary>Clears its row and its column. Sweets that fall through <see cref="PlusCells"/> become one.</summary>
    internal static ThingRules WrapperPlusRules =>
        new(SpecialSweets.PowerfulSweet | MatchedAfterSwap)
        {
            Hit = (board, hit) => board.SpecialBlasts.BlastWrapperPlus(hit),
            Picture = PieceLook.Coloured("_Wrapper_Plus", isThemed: true),
            Forms =
            [
                InColourOfSweet(LevelId.WrapperPlus, inEditor: "Candy_6_Wrapper_Plus", SpecialType.WrapperPlus) with
                {
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.WrapperPlus),
                        FromTopKind.Several(FromTopId.SeveralWrapperPluses),
                    ],
                },
                InEachColour(LevelId.WrapperPluses, inEditor: "Candy_{c}_Wrapper_Plus", SpecialType.WrapperPlus),
            ],
        };

    /// <summary>Clears its row, its column and the cells around it.</summary>
    internal static ThingRules FreezeBlastRules =>
        new(
            HammerProof
                | Swappable
                | NotInHints
                | Special
                | FiresAfterWin
                | ClearedByBlasts
                | ClearedByTwoBombs
                | RocketSpecial
                | BlocksJellyMonsters
        )
        {
            Hit = AtOnce((board, hit) => board.FreezeBlast.Fire(hit)),
        };

    /// <summary>
    /// Clears both diagonals. No level has an id for it: written boards place it, as "3:20" or "3:Cross".
    /// </summary>
    internal static ThingRules CrossRules => new(Swappable | Matchable | NotInHints | ClearedByAll)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastCross(hit),
        Picture = PieceLook.Coloured("_cross"),
        Forms =
        [
            new(ThingForm.NoLevelId, "Candy_{c}_cross", at => at.Board.Sweets.MakeCross(at.Piece, at.Colour))
            {
                HasColours = true,
            },
        ],
    };

    /// <summary>
    /// The "special sweet", which shows no colour. It has no blast of its own: a swap with another special sets it off,
    /// see <see cref="SpecialSweetCombinations"/>.
    /// </summary>
    internal static ThingRules SpecialRules => new(HammerProof | Swappable | Special)
    {
        Orders = SpecialOrders.OfSpecialSweets,
    };

    /// <summary>Levels place <see cref="PlusCells"/> with the id of this kind. They are no pieces.</summary>
    internal static ThingRules PlusRules => new(HammerProof | PassedByJellyMonsters)
    {
        Forms = [new(LevelId.PlusArrow, "PlusArrowBlock1", at => at.Board.PlusCells.PlaceArrows(at.Cell))],
    };
}
