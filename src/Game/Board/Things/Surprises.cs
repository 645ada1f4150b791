using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>What creatures, mysteries and counters leave behind: a gift, a cover or a web.</summary>
public sealed class Surprises : ThingOnBoard
{
    /// <summary>If the level gives no chances, any of so many gifts or covers comes.</summary>
    private const int AllGifts = 66, AllCovers = 30;

    private const int None = -1;

    /// <summary>The lesson with good bugs.</summary>
    internal const int GoodBugLevel = 681;

    /// <summary>What good bugs, bad bugs, spiders and mysteries leave behind, and how often.</summary>
    private List<int> posBugSurprise = [], negBugSurprise = [], spiderSurprise = [], posMysterySurprise = [], negMysterySurprise = [];

    private List<float> posBugSurpriseProb = [], negBugSurpriseProb = [], spiderSurpriseProb = [],
        posMysterySurpriseProb = [], negMysterySurpriseProb = [];

    /// <summary>How often a mystery turns out well, and how often badly.</summary>
    private float posMysteryProb, negMysteryProb;

    /// <summary>Hits for a gift box that is left behind.</summary>
    private string partypackCount = CountFromLevel;

    internal void Read(LevelDocument level)
    {
        partypackCount = level.Text("partypackCount", partypackCount);
        if (level.ReadChances("PosBugSurprise", ref posBugSurprise, ref posBugSurpriseProb))
        {
            // The counts of honey jars are fields of their own and have been read with those of the board's objects.
            foreach (var name in LevelReader.Colours.Select(colour => colour + "MoveCount").Append("partypackCount")
                .Concat(LevelReader.Colours.Select(colour => colour + "GiftCount")).Concat(LevelReader.Colours.Select(colour => colour + "TimeCount")))
                if (level.Has(name)) Board.CandyData[name] = level.Text(name);
        }

        level.ReadChances("NegBugSurprise", ref negBugSurprise, ref negBugSurpriseProb);
        level.ReadChances("spiderSurprise", ref spiderSurprise, ref spiderSurpriseProb);
        var good = level.ReadChances("posMysterySurprise", ref posMysterySurprise, ref posMysterySurpriseProb) ? level.Text("PosMysteryProb").TryParseFloat(0) : 0;
        var bad = level.ReadChances("negMysterySurprise", ref negMysterySurprise, ref negMysterySurpriseProb) ? level.Text("NegMysteryProb").TryParseFloat(0) : 0;
        (posMysteryProb, negMysteryProb) = SplitMystery(good, bad);
    }

    /// <summary>The chances that a mystery turns out well or badly, so that they add up to 100.</summary>
    private static (float Good, float Bad) SplitMystery(float good, float bad)
    {
        const float open = LevelDocument.EqualShare;
        if (good == 0 && bad == 0) return (0, 0);
        if (good == 0) return (0, 100);
        if (bad == 0) return (100, 0);
        var rest = 100 - (good == open ? 0 : good) - (bad == open ? 0 : bad);
        if (rest == 0) return (good, bad);
        if (rest == 100) return (50, 50);
        if (good == open) return (rest, bad);
        return bad == open ? (good, rest) : (good + rest / 2, bad + rest / 2);
    }

    /// <summary>Puts what a creature or a mystery leaves behind onto its cell, drawn by the level's weights.</summary>
    /// <param name="type">"1" good bug, "0" bad bug, "2" spider, "4" mystery.</param>
    internal void generateAsPerPro(BlockManager b, string type)
    {
        switch (type)
        {
            case "1":
                positiveGenerations(b, PickSurprise(posBugSurprise, posBugSurpriseProb, AllGifts));
                break;
            case "0":
                nagativeGenerations(b, PickSurprise(negBugSurprise, negBugSurpriseProb, AllCovers), 0);
                break;
            case "2":
                Board.Spiders.spiderGenerations(b, spiderSurpriseProb.Count == 0 ? Chance.Pick(Spiders.Webs) : PickSurprise(spiderSurprise, spiderSurpriseProb, 0));
                break;
            case "4" when IsMysteryGood():
                positiveGenerations(b, PickSurprise(posMysterySurprise, posMysterySurpriseProb, AllGifts));
                break;
            case "4":
                nagativeGenerations(b, PickSurprise(negMysterySurprise, negMysterySurpriseProb, AllCovers), 3);
                break;
        }
    }

    private bool IsMysteryGood() =>
        posMysteryProb != 0 && (negMysteryProb == 0 || Chance.Range(0, 100) < posMysteryProb);

    private static int PickSurprise(List<int> ids, List<float> weights, int usual) =>
        weights.Count == 0 ? Chance.Range(0, usual) : PickWeighted(ids, weights) ?? None;

    /// <summary>A cell that a creature has just left gets a sweet.</summary>
    internal SceneObject NeedSweet(BlockManager cell)
    {
        if (cell._Candy == null)
        {
            cell._Candy = Board.Gravity.GetNewCandy();
            cell._Candy.LocalScale = Vector3.One;
            cell._BlockType = CellCode.Filled(cell._BlockType);
        }

        cell._Candy.LocalPosition = cell._Block.LocalPosition with { Z = 0 };
        return cell._Candy;
    }

    // ---- Gifts ----

    private void positiveGenerations(BlockManager b, int caseId)
    {
        var candy = NeedSweet(b);
        if (Board.currentLevelHelpDetails is { LevelNo: GoodBugLevel })
            // Its lesson shows a wrapper, and a stripe on the cell that the text speaks of.
            caseId = b is { _RowID: 6, _ColumnID: 3 } && UserProfile.CurrentLevel == GoodBugLevel ? 81 : 18;

        switch (caseId)
        {
            case >= 1 and <= 7:
                changeCandyColor(candy, caseId, false);
                break;
            case 8:
                MakeGift(b, PowerType.ColourBomb, 0);
                break;
            case >= 9 and <= 16:
                MakeGift(b, Chance.Range(0, 2) == 0 ? PowerType.StripeUp : PowerType.StripeSide, caseId - 9);
                break;
            case >= 17 and <= 24:
                MakeGift(b, PowerType.Wrapper, caseId - 17);
                break;
            case >= 33 and <= 40:
                Board.HoneyJars.GenerateColorBlastCandy(candy, caseId - 33, false, Board.HoneyJars.CountOfSurprise(caseId - 33), true);
                Board.Goals.AskForMore(OrderId.HoneyJar);
                break;
            case >= 41 and <= 48:
                Board.GiftBoxes.GenerateSurprisePowerCandy(candy, caseId - 41, false, partypackCount);
                Board.Goals.AskForMore(OrderId.SurprisePower);
                Board.Goals.AskForMore(OrderId.Gift);
                break;
            case >= 49 and <= 56:
                Board.KeysAndLocks.GenerateKey(candy, caseId - 49);
                break;
            case >= 57 and <= 64:
                MakeGift(b, PowerType.RocketSquare, caseId - 57);
                break;
            case >= 66 and <= 73:
                MakeGift(b, PowerType.RocketSquare, caseId - 66);
                break;
            case >= 74 and <= 81:
                MakeGift(b, PowerType.StripeSide, caseId - 74);
                break;
            case >= 82 and <= 89:
                MakeGift(b, PowerType.StripeUp, caseId - 82);
                break;
        }
    }

    /// <param name="colour">0 keeps that of the sweet.</param>
    private void MakeGift(BlockManager cell, int power, int colour) =>
        StartRoutine(BecomeSpecial(cell, power, colour));

    // ---- Covers ----

    /// <summary>What each id lays over a cell, as a cell code; 0 is none. Counters know more of them than bugs.</summary>
    private static readonly int[] CoverCodes =
    [
        CellCode.VacantPlain, 9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, 39, 40, 41, CellCode.StrongJelly, CellCode.Jelly,
        CellCode.VacantStrongJelly, CellCode.VacantJelly, 0, 35, 34, 33, 17, 16, 15, CellCode.Tray, 0, 53, 54, 55, 56, 57, 58,
    ];

    private const int LicoriceCover = 20, DoubleLicoriceCover = 28, FirstStackCover = 21, LastStackCover = 26, TrayCover = 27,
        FirstTripleCover = 29, LastTripleCover = 34, FirstShellCover = 35, FirstToyCover = 43, LastCover = 50;

    internal const string FormerCode = "FormerBlockType";

    public void nagativeGenerations(BlockManager b, int caseId, int mode)
    {
        if (b.IsPlayable && !HiddenObjects.AreOn(b) && caseId is not (None or > DoubleLicoriceCover))
        {
            LayCover(b, caseId, emptiesTrays: false);
            return;
        }

        // A cover that lies there already stays: a goal may count it.
        var sweet = NeedSweet(b);
        if (CellCode.IsWired(b._BlockType)) TieUp(sweet);
    }

    /// <summary>Counters know more covers than bugs, but draw from the same weights.</summary>
    internal void LeaveAfterCounter(BlockManager cell)
    {
        const int coversOfCounters = 27;
        var id = negBugSurpriseProb.Count == 0
            ? Chance.Range(0, coversOfCounters)
            : PickWeighted(negBugSurprise, negBugSurpriseProb, elseFirst: true) ?? None;
        if (id is None or > LastCover || HiddenObjects.AreOn(cell)) NeedSweet(cell);
        else LayCover(cell, id, emptiesTrays: true);
    }

    /// <param name="emptiesTrays">A tray that a counter leaves has no sweet on it.</param>
    private void LayCover(BlockManager cell, int id, bool emptiesTrays)
    {
        // Drops come only as long as trays are asked for. Without them it would lie there for good.
        if (id == TrayCover && !IsOpen(Objective.Tray))
        {
            NeedSweet(cell);
            return;
        }

        var code = id < CoverCodes.Length ? CoverCodes[id] : 0;
        if (code == CellCode.Tray ? emptiesTrays : code != 0 && !CellLook.HasCandy(code)) EmptyCell(cell);
        else NeedSweet(cell);

        if (id is <= 19 or (>= FirstTripleCover and <= LastTripleCover)) TakeJelly(cell);
        if (code == 0)
        {
            PutObstacle(cell._Candy!, id);
            return;
        }

        // What lies over jelly gives it back when it breaks.
        if (id is >= FirstStackCover and <= TrayCover) RememberCode(cell);
        var look = Board.CellMaker.CoverCell(cell, code);
        Board.Jelly.Add(look.JellyCount);
        Board.Stones.Add(look.Hits);
        if (look.Jelly is not null) Board.HiddenObjects.AddBlockToRocketList(cell);
        if (id is >= FirstStackCover and <= LastStackCover) Board.SixLayers.AskForOneMore();
        if (CellCode.IsWired(code)) TieUp(cell._Candy!);
        else Board.disableBadge(cell._Candy);
    }

    private void PutObstacle(SceneObject candy, int id)
    {
        switch (id)
        {
            case LicoriceCover:
                Board.Licorices.GenerateObjectBreak(candy);
                Board.Goals.AskForMore(OrderId.Licorice);
                break;
            case DoubleLicoriceCover:
                Board.Licorices.GenerateObjectBreak(candy, isTwoLayered: true);
                break;
            case >= FirstShellCover and < FirstToyCover:
                Board.Licorices.GenerateObjectBreak(candy, ColourOf(id - FirstShellCover));
                Board.Goals.AskForMore(OrderId.ColourShell);
                break;
            case >= FirstToyCover and <= LastCover:
                Board.WobbleToys.GenerateObjB(candy, ColourOf(id - FirstToyCover));
                Board.Goals.AskForMore(OrderId.WobbleToy);
                break;
        }

        Board.disableBadge(candy);

        static int ColourOf(int colour) => colour == 0 ? Chance.Pick(GamePlay.instance!.ColourBag.ColorComb) : colour;
    }

    private void EmptyCell(BlockManager cell)
    {
        var candy = cell._Candy;
        if (candy == null) return;
        cell._Candy = null;
        StartRoutine(RecycleThisCandy(candy));
        affectedColumns.AddOnce(cell._ColumnID);
    }

    private void TakeJelly(BlockManager cell)
    {
        ShowJelly(cell, null);
        var layers = CellLook.Of(cell._BlockType).JellyCount;
        if (layers == 0 || !cell.IsPlayable) return;
        Board.Jelly.Add(-layers);
        Board.HiddenObjects.RemoveBlockFromRocketList(cell);
    }

    private static void RememberCode(BlockManager cell)
    {
        Destroy(cell._Block.Find(FormerCode));
        Remember(cell._Block, FormerCode, cell._BlockType);
    }

    /// <summary>Wired like one of the start, see <see cref="GamePlay.CutWire"/>.</summary>
    private static void TieUp(SceneObject candy)
    {
        candy.LocalPosition = candy.LocalPosition with { Z = -1 };
        candy.LocalScale = new Vector3(0.85f, 0.85f, 1);
        var picture = candy.Get<sp2dSprite>();
        if (picture != null) picture.Color = picture.Color.WithAlpha(0.5f);
    }
}
