using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Puts a special into each of the <see cref="GiftBoxes"/>, and says which one is there as the box opens.
/// </summary>
public sealed class GiftBoxContents : BoardThing
{
    /// <summary>
    /// For boxes, levels write a rocket square not as <see cref="SpecialType.RocketSquare"/> but with this number. In
    /// the list of chances they may also write the older one. The specials that have these numbers elsewhere are never
    /// in a box.
    /// </summary>
    private const int RocketSquareInBox = 12,
        OlderRocketSquareInBox = 9;

    /// <summary>The text in which a box remembers the special that is in it.</summary>
    private const string Contents = "contents";

    /// <summary>
    /// The specials in the boxes that the level has yet to place, in the order of their cells. Any other box gets one
    /// by chance.
    /// </summary>
    private List<int> specialsInPlacedBoxes = [];

    /// <summary>What chance can choose from; empty for the usual specials.</summary>
    private List<Choice> giftBoxSpecialChances = [];

    /// <param name="placedBoxes">How many boxes the level places.</param>
    internal void Read(LevelDocument level, int placedBoxes)
    {
        specialsInPlacedBoxes = level.GetPowers("onBoardPowersGift", placedBoxes);
        giftBoxSpecialChances = Choice
            .Read(level, "giftPowerList", "giftPowerProb")
            .ConvertAll(special =>
                special.Id == OlderRocketSquareInBox ? special with { Id = RocketSquareInBox } : special
            );
    }

    internal void Fill(SceneObject gift)
    {
        var written = HiddenSpecials.TakeNext(specialsInPlacedBoxes, giftBoxSpecialChances);
        gift.AddHiddenNumber(Contents, written == RocketSquareInBox ? SpecialType.RocketSquare : written);
    }

    /// <returns>Of <see cref="SpecialType"/>.</returns>
    internal static int TakeSpecial(SceneObject gift)
    {
        var contents = gift.GetNumber(Contents) ?? 0;
        gift.RemovePart(Contents);
        return contents;
    }
}
