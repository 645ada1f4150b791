using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What creatures, mysteries and counters leave on their cell when they go: a gift such as a special sweet, a cover or
/// obstacle such as a stone, or a web. The level says which of them may come and how often. Surprises.Gifts.cs,
/// Surprises.Covers.cs and Surprises.Obstacles.cs say what the numbers in these lists mean.
/// </summary>
public sealed partial class Surprises : ThingOnBoard
{
    /// <summary>If the level has no list, any gift or cover below these numbers comes.</summary>
    private const int UsualGifts = 66,
        UsualCovers = 30,
        UsualCoversOfCounters = 27;

    /// <summary>Gifts that may come.</summary>
    private List<Choice> goodBugSurprises = [],
        goodMysterySurprises = [];

    /// <summary>Covers that may come. Counters leave those of bad bugs.</summary>
    private List<Choice> badBugSurprises = [],
        badMysterySurprises = [];

    /// <summary>Forms of webs that may come, see <see cref="SpiderWebs.Forms"/>.</summary>
    private List<Choice> spiderSurprises = [];

    /// <summary>How likely a mystery leaves a gift, and a cover, in percent.</summary>
    private float goodMysteryChance,
        badMysteryChance;

    internal void Read(LevelDocument level)
    {
        surpriseGiftBoxHits = level.Text("partypackCount", surpriseGiftBoxHits);
        goodBugSurprises = Choice.Read(level, "PosBugSurprise");
        badBugSurprises = Choice.Read(level, "NegBugSurprise");
        spiderSurprises = Choice.Read(level, "spiderSurprise");
        goodMysterySurprises = Choice.Read(level, "posMysterySurprise");
        badMysterySurprises = Choice.Read(level, "negMysterySurprise");

        var good = goodMysterySurprises.Count == 0 ? 0 : level.Text("PosMysteryProb").ToFloatOrDefault(0);
        var bad = badMysterySurprises.Count == 0 ? 0 : level.Text("NegMysteryProb").ToFloatOrDefault(0);
        (goodMysteryChance, badMysteryChance) = CompleteMysteryChances(good, bad);
    }

    /// <summary>Makes both chances add up to 100, unless the level has no mysteries.</summary>
    /// <param name="good">0 if no mystery is good; <see cref="LevelDocument.EqualShare"/> for what the bad ones
    /// leave.</param>
    private static (float Good, float Bad) CompleteMysteryChances(float good, float bad)
    {
        if (good == 0 || bad == 0)
            return (good == 0 ? 0 : 100, bad == 0 ? 0 : 100);

        var isGoodOpen = good == LevelDocument.EqualShare;
        var isBadOpen = bad == LevelDocument.EqualShare;
        var rest = 100 - (isGoodOpen ? 0 : good) - (isBadOpen ? 0 : bad);
        if (rest == 0)
            return (good, bad);
        return (isGoodOpen, isBadOpen) switch
        {
            (true, true) => (50, 50),
            (true, false) => (rest, bad),
            (false, true) => (good, rest),
            (false, false) => (good + rest / 2, bad + rest / 2),
        };
    }

    /// <param name="creature"><see cref="Creatures.GoodBug"/>, <see cref="Creatures.BadBug"/> or
    /// <see cref="Creatures.SpiderBug"/>.</param>
    internal void LeaveAfterCreature(Cell cell, int creature)
    {
        switch (creature)
        {
            case Creatures.GoodBug:
                LeaveGift(cell, Pick(goodBugSurprises, UsualGifts));
                break;
            case Creatures.BadBug:
                LeaveCover(cell, Pick(badBugSurprises, UsualCovers));
                break;
            case Creatures.SpiderBug:
                Board.SpiderWebs.Spin(cell, Choice.Pick(spiderSurprises) ?? Chance.Pick(SpiderWebs.Forms));
                break;
        }
    }

    internal void LeaveAfterMystery(Cell cell)
    {
        if (IsMysteryGood())
            LeaveGift(cell, Pick(goodMysterySurprises, UsualGifts));
        else
            LeaveCover(cell, Pick(badMysterySurprises, UsualCovers));
    }

    private bool IsMysteryGood()
    {
        if (goodMysteryChance == 0)
            return false;
        return badMysteryChance == 0 || Chance.Range(0, 100) < goodMysteryChance;
    }

    internal void LeaveAfterCounter(Cell cell)
    {
        var cover = Choice.Pick(badBugSurprises, elseFirst: true) ?? Chance.Range(0, UsualCoversOfCounters);
        var isKnown = cover is >= 0 and <= LastCover;
        if (!isKnown || HiddenObjects.AreOn(cell))
            EnsureSweet(cell);
        else
            LayCover(cell, cover, emptiesTrays: true);
    }

    /// <param name="usual">If the level has no list, any number below this one is drawn.</param>
    private static int Pick(List<Choice> surprises, int usual) => Choice.Pick(surprises) ?? Chance.Range(0, usual);

    /// <summary>A cell that a creature has just left gets a new sweet. One that has a sweet keeps it.</summary>
    internal SceneObject EnsureSweet(Cell cell)
    {
        if (cell.Piece == null)
        {
            cell.Piece = Board.Refill.TakeNewSweet();
            cell.Piece.LocalScale = Vector3.One;
            cell.Code = CellCode.Filled(cell.Code);
        }

        cell.Piece.LocalPosition = cell.Tile.LocalPosition with { Z = 0 };
        return cell.Piece;
    }
}
