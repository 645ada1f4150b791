using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gifts that good bugs and good <see cref="Mysteries"/> leave: a sweet of some colour, a special, or a thing that
/// helps the player.
/// </summary>
public sealed class SurpriseGifts : BoardThing
{
    private enum Gift
    {
        Sweet,

        /// <summary>The special that the numbers name.</summary>
        Special,

        /// <summary>A stripe up or to the side.</summary>
        AnyStripe,
        HoneyJar,
        GiftBox,
        Key,
    }

    /// <summary>
    /// The numbers of a gift in levels. Most gifts have eight: the first leaves the colour open, the others are colours
    /// 1 to 7. So 17 is a wrapper of any colour, and 20 one of colour 3.
    /// </summary>
    /// <param name="Special">Which <see cref="Gift.Special"/> it is.</param>
    private sealed record GiftNumbers(int First, int Last, Gift Gift, int Special = 0);

    /// <summary>
    /// What the numbers mean. Those between the rows mean nothing. Rocket squares have two rows, which mean the same.
    /// </summary>
    private static readonly GiftNumbers[] Gifts =
    [
        new(0, 7, Gift.Sweet),
        new(8, 8, Gift.Special, SpecialType.ColourBomb),
        new(9, 16, Gift.AnyStripe),
        new(17, 24, Gift.Special, SpecialType.Wrapper),
        new(33, 40, Gift.HoneyJar),
        new(41, 48, Gift.GiftBox),
        new(49, 56, Gift.Key),
        new(57, 64, Gift.Special, SpecialType.RocketSquare),
        new(66, 73, Gift.Special, SpecialType.RocketSquare),
        new(74, 81, Gift.Special, SpecialType.StripeSide),
        new(82, 89, Gift.Special, SpecialType.StripeUp),
    ];

    /// <summary>How many hits a gift box takes that is left behind; null if the level doesn't say so.</summary>
    private int? surpriseGiftBoxHits;

    internal void Read(LevelDocument level) =>
        surpriseGiftBoxHits = SurpriseHoneyJars.ReadCount(level, "partypackCount");

    /// <param name="gifts">Those that the level allows. Without any, chance picks one of the usual numbers.</param>
    internal void PlaceRandom(Cell cell, List<Choice> gifts)
    {
        // All but those of the last three rows of the table, which only levels name. Numbers between the rows are
        // drawn, too: then the sweet is the gift.
        const int usualNumbers = 66;
        var gift = Choice.Pick(gifts) ?? Chance.Range(0, usualNumbers);
        if (GoodBugLesson.IsRunning(Board))
            gift = GoodBugLesson.GiftFor(cell);
        Place(cell, gift);
    }

    /// <param name="number">One of <see cref="Gifts"/>. Any other leaves the sweet as it is.</param>
    private void Place(Cell cell, int number)
    {
        var piece = Board.Surprises.EnsureSweet(cell);
        var numbers = Array.Find(Gifts, gift => number >= gift.First && number <= gift.Last);
        if (numbers is null)
            return;

        // 0 leaves the colour open.
        var colour = number - numbers.First;
        switch (numbers.Gift)
        {
            case Gift.Sweet when colour != 0:
                Recolour(piece, colour);
                break;
            case Gift.Special:
                MakeSpecial(cell, numbers.Special, colour);
                break;
            case Gift.AnyStripe:
                MakeSpecial(cell, Specials.RandomStripe(), colour);
                break;
            case Gift.HoneyJar:
                Board.HoneyJars.Make(
                    piece,
                    colour,
                    Board.SurpriseHoneyJars.CountFor(colour) ?? StartCountSource.Default
                );
                Board.Goals.IncreaseOrder(OrderId.HoneyJar);
                break;
            case Gift.GiftBox:
                Board.GiftBoxes.Make(piece, colour, fromTop: false, surpriseGiftBoxHits);
                Board.Goals.IncreaseOrder(OrderId.GiftBox);
                Board.Goals.IncreaseOrder(OrderId.Gift);
                break;
            case Gift.Key:
                Board.LockKeys.Make(piece, colour);
                break;
        }
    }

    /// <param name="colour">0 keeps that of the sweet.</param>
    private void MakeSpecial(Cell cell, int special, int colour) =>
        StartRoutine(TurnIntoSpecial(cell, special, colour));
}
