using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Gift boxes match like sweets of their colour. Some take several hits, and show how many are left. The last one opens
/// the box, and a special comes out, which <see cref="GiftBoxContents"/> has put there.
/// </summary>
public sealed class GiftBoxes : BoardThing
{
    /// <summary>How many hits a box takes of which the level says nothing.</summary>
    internal const int UsualHits = 1;

    /// <summary>How many hits each box takes that the level has yet to place, in the order of their cells.</summary>
    private readonly List<int> giftBoxHits = [];

    /// <summary>Boxes that have taken their last hit. They open with the next fall.</summary>
    public readonly List<SceneObject> GiftBoxesToOpen = [];

    /// <summary>Every box that opens counts for both orders.</summary>
    private readonly OrderTally openedGiftBoxes = new(),
        openedGifts = new();

    internal void Read(LevelDocument level) => Board.GiftBoxContents.Read(level, placedBoxes: giftBoxHits.Count);

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="hits">How many it takes; null for as many as the level lists.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, int? hits = null)
    {
        Recolour(piece, colour);
        GiftBoxLook.AddTo(piece);
        Board.GiftBoxContents.Fill(piece);

        // Those from the top have an id for each colour.
        int? fromTopId = fromTop ? FromTopId.GiftBoxes + piece.Colour() - 1 : null;
        var hitsToOpen = hits ?? StartCount(fromTopId, giftBoxHits, UsualHits);
        // The number on the box goes down with each hit. This one stays, and decides the score.
        piece.AddHiddenNumber(NeedPart, hitsToOpen);
        PieceNumbers.AddCount(piece, hitsToOpen, depth: -0.05f);

        piece.SetKind(PieceKind.GiftBox);
        ResetPieceScale(piece);
        piece.LocalAngles = Vector3.Zero;
        LoadSoundSet("GiftBoxSounds");
    }

    // ---- Hits ----

    private void Hit(SceneObject box)
    {
        var hitsLeft = (box.GetNumber(CountPart) ?? 1) - 1;
        if (hitsLeft > 0)
        {
            box.SetNumber(CountPart, hitsLeft);
            Board.ShowCountDown(box.Find(GiftBoxLook.Box));
            return;
        }

        Destroy(box.Find(CountPart));
        GiftBoxesToOpen.AddOnce(box);
    }

    // ---- Opening ----

    /// <summary>Boxes without any hits left open, one after the other.</summary>
    internal IEnumerator<Wait> Open()
    {
        foreach (var box in ReadyThings.Take(GiftBoxesToOpen))
        {
            if (box != null && box.IsKind(PieceKind.GiftBox) && FindCell(box) is not null)
                yield return StartRoutine(OpenBox(box));
        }
    }

    private IEnumerator<Wait> OpenBox(SceneObject box)
    {
        GiftBoxLook.Swell(box);
        yield return Wait.Seconds(GiftBoxLook.TimeToSwell);
        if (box == null || FindCell(box) is not { } cell)
            yield break;
        var special = GiftBoxContents.TakeSpecial(box);
        CountOpened(box);
        box.RemovePart(NeedPart);
        GiftBoxLook.Tear(box, Object);
        PlaySound(GetSound("GiftBoxSounds", "Gift_box_break"));
        yield return StartRoutine(RevealSpecial(cell, special));
    }

    private void CountOpened(SceneObject box)
    {
        openedGiftBoxes.Count++;
        openedGifts.Count++;
        AddPoints(ScoreOf(hits: box.GetNumber(NeedPart) ?? 0));
    }

    /// <summary>
    /// A box that took many hits is worth far more: 2,000 points for one hit, 4,000 for two, 9,000 for three, 28,000
    /// for four. That is the number of hits and its factorial, in thousands.
    /// </summary>
    private static int ScoreOf(int hits)
    {
        const int highestScore = int.MaxValue;
        long factorial = 1;
        for (var factor = 2; factor <= hits && factorial < highestScore; factor++)
            factorial *= factor;
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        return (int)Math.Min((hits + factorial) * 1000, highestScore);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | NeverSpecial | BlocksFrogs | BlocksStones)
    {
        Hit = AtOnce((board, hit) => board.GiftBoxes.Hit(hit.Piece)),
        Forms =
        [
            new(LevelId.GiftBoxes, "giftPacking{c}", at => at.Board.GiftBoxes.Make(at.Piece, at.Colour, at.IsFromTop))
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("GiftCounter", board => board.GiftBoxes.giftBoxHits),
                FromTop = [FromTopKind.Group(FromTopId.GiftBoxes)],
            },
        ],
        // Levels order gift boxes under two ids. Each has a number of its own on the screen.
        Orders =
        [
            new(OrderId.GiftBox, "objSurprisePower", board => board.GiftBoxes.openedGiftBoxes)
            {
                RocketTargetKind = PieceKind.GiftBox,
            },
            new(OrderId.Gift, "objGift", board => board.GiftBoxes.openedGifts)
            {
                FormId = LevelId.GiftBoxes,
                RocketTargetKind = PieceKind.GiftBox,
            },
        ],
    };
}
