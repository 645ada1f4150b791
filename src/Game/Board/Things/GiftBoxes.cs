/*
 * Runs gift boxes from the level's data to the special that comes out. Read loads what the boxes
 * may hold, and Make dresses a piece as a box, storing its special and its first number of hits in
 * a part of the piece. Hit counts down and queues a finished box in GiftBoxesToOpen. Open works
 * through that queue as a routine, one box at a time: it raises both order counts, adds points,
 * tears the paper and unpacks the special.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Gift boxes: a special drawn by the level comes out of them.</summary>
public sealed class GiftBoxes : ThingOnBoard
{
    internal static ThingRules Row => new(Sweet | NeverSpecial | KeepsFrogsOff | KeepsStonesOff)
    {
        Hit = AtOnce((board, hit) => board.GiftBoxes.Hit(hit.Piece)),
        Forms =
        [
            new(LevelId.GiftBoxes, "giftPacking{c}", at => at.Board.GiftBoxes.Make(at.Piece, at.Colour, at.IsFromTop, CountFromLevel))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                Counts = new("GiftCounter", board => ref board.GiftBoxes.giftBoxHits),
                FromTop = [FromTopKind.One(FromTopId.GiftBoxes) with { PieceCounts = FromTopKind.CountList.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.GiftBox, "objSurprisePower", board => ref board.GiftBoxes.giftBoxCount, board => ref board.GiftBoxes.giftBoxText)
            {
                RocketsSeek = PieceKind.GiftBox,
            },
            new(OrderId.Gift, "objGift", board => ref board.GiftBoxes.GiftCount, board => ref board.GiftBoxes.giftText)
            {
                Asks = LevelId.GiftBoxes,
                RocketsSeek = PieceKind.GiftBox,
            },
        ],
    };

    /// <summary>Levels write the rocket square as this in a gift, older ones in another way.</summary>
    private const int Square = 12, OldSquare = SpecialType.SpecialSweet;

    /// <summary>What the level says of those on the board: what is in them, and how many hits they take.</summary>
    private List<int> giftBoxSpecialsOnBoard = [], giftBoxHits = [];

    /// <summary>What is in all others, and how often.</summary>
    private List<int> giftBoxSpecials = [];

    private List<float> giftBoxSpecialChances = [];

    /// <summary>On the board, and those of them that open with the next fall.</summary>
    public readonly List<SceneObject> GiftBoxesOnBoard = [], GiftBoxesToOpen = [];

    /// <summary>Levels order them under two names.</summary>
    public int GiftCount;

    private int giftBoxCount;
    private TextView? giftBoxText, giftText;

    internal void Read(LevelDocument level)
    {
        // The number of hit counts tells how many specials to read, so giftBoxHits must be filled
        // before this.
        giftBoxSpecialsOnBoard = level.Powers("onBoardPowersGift", giftBoxHits.Count);
        level.ReadChances("giftPowerList", ref giftBoxSpecials, ref giftBoxSpecialChances, "giftPowerProb");
        // Only the list for chance is converted. ConvertAll keeps order and length, so each entry
        // stays beside its chance.
        giftBoxSpecials = giftBoxSpecials.ConvertAll(special => special == OldSquare ? Square : special);
    }

    public void Make(SceneObject piece, int colourId, bool fromTop, string counter)
    {
        // Must precede the rest: the pictures and the id from the top are chosen by the colour
        // that the piece has now.
        Recolour(piece, colourId);
        var colour = Digits(piece.Colour());
        var count = StartCount(fromTop ? FromTopId.GiftBoxes + piece.Colour() - 1 : null, counter, giftBoxHits, "1");
        Dress(piece, "GamePlay/giftPacking" + colour, "giftPacking", Vector3.Zero);
        var burst = AddPart(piece, "GamePlay/gift_object_" + colour, "giftBreak", new Vector3(0, 0, -0.1f));
        if (burst != null) burst.SetActive(false);
        Goals.ShowRemaining(piece, count, -0.05f);
        var special = HiddenSpecial(giftBoxSpecialsOnBoard, giftBoxSpecials, giftBoxSpecialChances, 4);
        // The hits kept here don't go down, unlike the number that Hit changes. Open needs them
        // for the score, and reads the special from the tag.
        Remember(piece, Need, count).Object.Tag = Digits(special);
        piece.SetKind(PieceKind.GiftBox);
        GiftBoxesOnBoard.Add(piece);
        ResetPieceScale(piece);
        piece.LocalAngles = Vector3.Zero;
        LoadSoundSet("GiftBoxSounds");
    }

    /// <summary>A gift box opens with the last of its hits.</summary>
    private void Hit(SceneObject gift)
    {
        // A box without a number is queued by its first hit. One with 3 goes to 2, then 1, and is
        // queued by the third.
        if (gift.CountOf(Number) is { } count)
        {
            gift.SetCount(Number, count - 1);
            if (count > 1)
            {
                TickOff(gift.Find("giftPacking"));
                return;
            }

            Destroy(gift.Find(Number));
        }

        GiftBoxesToOpen.AddOnce(gift);
    }

    /// <summary>
    /// A missing number marks a box as ready, since Hit destroys it with the last hit.
    /// </summary>
    internal void FindReady() => NoteReady(GiftBoxesOnBoard, GiftBoxesToOpen, gift => gift.Find(Number) == null);

    internal IEnumerator<Wait> Open()
    {
        // Goes through a copy, as hits during the waits below may add to the list, which would
        // break the loop.
        foreach (var gift in GiftBoxesToOpen.ToList())
        {
            // Done before the check, so that a box which has left the board is dropped from this
            // list, too.
            GiftBoxesOnBoard.Remove(gift);
            if (gift == null || FindCell(gift) is null) continue;
            gift.DoScale(1.25f, 0.15f).SetEase(Ease.InSine).OnComplete(() => gift.DoScale(1, 0.15f).SetEase(Ease.OutSine));
            yield return Wait.Seconds(0.15f);
            // Checked again, because the box may have gone or moved during the wait; the special
            // needs the cell where it is now.
            if (gift == null || FindCell(gift) is not { } cell) continue;
            GiftCount++;
            giftBoxCount++;

            // Special and hits have to be read before RemovePart(Need) takes them away. Without
            // that part, the special is 0.
            var held = gift.Find(Need);
            var special = held == null ? 0 : held.TagNumber();
            // Three hits give (3 + 6) * 1000 = 9,000 points. From ten hits on, the result is
            // capped at int.MaxValue.
            AddPoints(ScoreOf(gift.CountOf(Need) ?? 0));
            gift.RemovePart("giftPacking");
            gift.RemovePart(Need);
            Tear(gift);
            // Waits until the special is unpacked before the next box starts to swell.
            yield return StartRoutine(Unpack(cell, special == Square ? SpecialType.RocketSquare : special));
        }

        GiftBoxesToOpen.Clear();
    }

    /// <summary>One that took many hits is worth far more.</summary>
    private static int ScoreOf(int hits) => (int)Math.Min((hits + (long)GetFactorial(hits)) * 1000, int.MaxValue);

    /// <summary>Ends at the highest score there can be.</summary>
    private static int GetFactorial(int number)
    {
        // A long, for the product may pass int.MaxValue once before the loop stops: 12! still fits
        // into an int, 13! does not. For 0 and 1 the loop is skipped and the result is 1.
        long product = 1;
        for (var factor = 2; factor <= number && product < int.MaxValue; factor++) product *= factor;
        return (int)Math.Min(product, int.MaxValue);
    }

    private void Tear(SceneObject gift)
    {
        var paper = gift.Find("giftBreak");
        if (paper != null)
        {
            // Moved from the piece to the board's object, so that the paper no longer depends on
            // the piece, which is about to change.
            paper.SetParent(Object);
            paper.SetActive(true);
        }

        StartClip(GetSound("GiftBoxSounds", "Gift_box_break"));
        // The swelling may still be shrinking back; unless stopped, it would go on changing the
        // scale set below.
        Tween.Stop(gift);
        gift.LocalScale = Vector3.One;
    }
}
