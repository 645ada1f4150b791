using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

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
    private List<int> goodBugSurprises = [], badBugSurprises = [], spiderSurprises = [], goodMysterySurprises = [], badMysterySurprises = [];

    private List<float> goodBugSurpriseChances = [], badBugSurpriseChances = [], spiderSurpriseChances = [],
        goodMysterySurpriseChances = [], badMysterySurpriseChances = [];

    /// <summary>How often a mystery turns out well, and how often badly.</summary>
    private float goodMysteryChance, badMysteryChance;

    /// <summary>Hits for a gift box that is left behind.</summary>
    private string surpriseGiftBoxHits = CountFromLevel;

    internal void Read(LevelDocument level)
    {
        surpriseGiftBoxHits = level.Text("partypackCount", surpriseGiftBoxHits);
        level.ReadChances("PosBugSurprise", ref goodBugSurprises, ref goodBugSurpriseChances);
        level.ReadChances("NegBugSurprise", ref badBugSurprises, ref badBugSurpriseChances);
        level.ReadChances("spiderSurprise", ref spiderSurprises, ref spiderSurpriseChances);
        var good = level.ReadChances("posMysterySurprise", ref goodMysterySurprises, ref goodMysterySurpriseChances) ? level.Text("PosMysteryProb").ToFloatOrDefault(0) : 0;
        var bad = level.ReadChances("negMysterySurprise", ref badMysterySurprises, ref badMysterySurpriseChances) ? level.Text("NegMysteryProb").ToFloatOrDefault(0) : 0;
        (goodMysteryChance, badMysteryChance) = SplitMystery(good, bad);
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
    internal void LeaveBehind(Cell cell, string type)
    {
        switch (type)
        {
            case "1":
                LeaveGift(cell, PickSurprise(goodBugSurprises, goodBugSurpriseChances, AllGifts));
                break;
            case "0":
                LeaveCover(cell, PickSurprise(badBugSurprises, badBugSurpriseChances, AllCovers));
                break;
            case "2":
                Board.Spiders.SpinWebs(cell, spiderSurpriseChances.Count == 0 ? Chance.Pick(Spiders.Webs) : PickSurprise(spiderSurprises, spiderSurpriseChances, 0));
                break;
            case "4" when IsMysteryGood():
                LeaveGift(cell, PickSurprise(goodMysterySurprises, goodMysterySurpriseChances, AllGifts));
                break;
            case "4":
                LeaveCover(cell, PickSurprise(badMysterySurprises, badMysterySurpriseChances, AllCovers));
                break;
        }
    }

    private bool IsMysteryGood() =>
        goodMysteryChance != 0 && (badMysteryChance == 0 || Chance.Range(0, 100) < goodMysteryChance);

    private static int PickSurprise(List<int> ids, List<float> weights, int usual) =>
        weights.Count == 0 ? Chance.Range(0, usual) : PickWeighted(ids, weights) ?? None;

    /// <summary>A cell that a creature has just left gets a sweet.</summary>
    internal SceneObject EnsureSweet(Cell cell)
    {
        if (cell.Piece == null)
        {
            cell.Piece = Board.Gravity.TakeNewSweet();
            cell.Piece.LocalScale = Vector3.One;
            cell.Code = CellCode.Filled(cell.Code);
        }

        cell.Piece.LocalPosition = cell.Tile.LocalPosition with { Z = 0 };
        return cell.Piece;
    }

    // ---- Gifts ----

    private void LeaveGift(Cell ownCell, int caseId)
    {
        var piece = EnsureSweet(ownCell);
        if (Board.CurrentLesson is { LevelNo: GoodBugLevel })
            // Its lesson shows a wrapper, and a stripe on the cell that the text speaks of.
            caseId = ownCell is { Row: 6, Column: 3 } && UserProfile.CurrentLevel == GoodBugLevel ? 81 : 18;

        switch (caseId)
        {
            case >= 1 and <= 7:
                ExchangeColour(piece, caseId, false);
                break;
            case 8:
                MakeGift(ownCell, SpecialType.ColourBomb, 0);
                break;
            case >= 9 and <= 16:
                MakeGift(ownCell, Chance.Range(0, 2) == 0 ? SpecialType.StripeUp : SpecialType.StripeSide, caseId - 9);
                break;
            case >= 17 and <= 24:
                MakeGift(ownCell, SpecialType.Wrapper, caseId - 17);
                break;
            case >= 33 and <= 40:
                Board.HoneyJars.Make(piece, caseId - 33, false, Board.HoneyJars.CountOfSurprise(caseId - 33), true);
                Board.Goals.AskForMore(OrderId.HoneyJar);
                break;
            case >= 41 and <= 48:
                Board.GiftBoxes.Make(piece, caseId - 41, false, surpriseGiftBoxHits);
                Board.Goals.AskForMore(OrderId.GiftBox);
                Board.Goals.AskForMore(OrderId.Gift);
                break;
            case >= 49 and <= 56:
                Board.KeysAndLocks.MakeKey(piece, caseId - 49);
                break;
            case >= 57 and <= 64:
                MakeGift(ownCell, SpecialType.RocketSquare, caseId - 57);
                break;
            case >= 66 and <= 73:
                MakeGift(ownCell, SpecialType.RocketSquare, caseId - 66);
                break;
            case >= 74 and <= 81:
                MakeGift(ownCell, SpecialType.StripeSide, caseId - 74);
                break;
            case >= 82 and <= 89:
                MakeGift(ownCell, SpecialType.StripeUp, caseId - 82);
                break;
        }
    }

    /// <param name="colour">0 keeps that of the sweet.</param>
    private void MakeGift(Cell cell, int special, int colour) =>
        StartRoutine(BecomeSpecial(cell, special, colour));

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

    public void LeaveCover(Cell cell, int caseId)
    {
        if (cell.IsPlayable && !HiddenObjects.AreOn(cell) && caseId is not (None or > DoubleLicoriceCover))
        {
            LayCover(cell, caseId, emptiesTrays: false);
            return;
        }

        // A cover that lies there already stays: a goal may count it.
        var sweet = EnsureSweet(cell);
        if (CellCode.IsWired(cell.Code)) TieUp(sweet);
    }

    /// <summary>Counters know more covers than bugs, but draw from the same weights.</summary>
    internal void LeaveAfterCounter(Cell cell)
    {
        const int coversOfCounters = 27;
        var id = badBugSurpriseChances.Count == 0
            ? Chance.Range(0, coversOfCounters)
            : PickWeighted(badBugSurprises, badBugSurpriseChances, elseFirst: true) ?? None;
        if (id is None or > LastCover || HiddenObjects.AreOn(cell)) EnsureSweet(cell);
        else LayCover(cell, id, emptiesTrays: true);
    }

    /// <param name="emptiesTrays">A tray that a counter leaves has no sweet on it.</param>
    private void LayCover(Cell cell, int id, bool emptiesTrays)
    {
        // Drops come only as long as trays are asked for. Without them it would lie there for good.
        if (id == TrayCover && !IsOpen(Objective.Tray))
        {
            EnsureSweet(cell);
            return;
        }

        var code = id < CoverCodes.Length ? CoverCodes[id] : 0;
        if (code == CellCode.Tray ? emptiesTrays : code != 0 && !CellLook.HasSweet(code)) EmptyCell(cell);
        else EnsureSweet(cell);

        if (id is <= 19 or (>= FirstTripleCover and <= LastTripleCover)) TakeJelly(cell);
        if (code == 0)
        {
            PutObstacle(cell.Piece!, id);
            return;
        }

        // What lies over jelly gives it back when it breaks.
        if (id is >= FirstStackCover and <= TrayCover) RememberCode(cell);
        var look = Board.CellMaker.CoverCell(cell, code);
        Board.Jelly.Add(look.JellyCount);
        Board.Stones.Add(look.Hits);
        if (look.Jelly is not null) Board.HiddenObjects.AddBearCellToHit(cell);
        if (id is >= FirstStackCover and <= LastStackCover) Board.LayerStacks.AskForOneMore();
        if (CellCode.IsWired(code)) TieUp(cell.Piece!);
        else Board.RemoveCountBadge(cell.Piece);
    }

    private void PutObstacle(SceneObject piece, int id)
    {
        switch (id)
        {
            case LicoriceCover:
                Board.Licorices.Make(piece);
                Board.Goals.AskForMore(OrderId.Licorice);
                break;
            case DoubleLicoriceCover:
                Board.Licorices.Make(piece, isTwoLayered: true);
                break;
            case >= FirstShellCover and < FirstToyCover:
                Board.Licorices.Make(piece, ColourOf(id - FirstShellCover));
                Board.Goals.AskForMore(OrderId.ShelledLicorice);
                break;
            case >= FirstToyCover and <= LastCover:
                Board.WobbleToys.Make(piece, ColourOf(id - FirstToyCover));
                Board.Goals.AskForMore(OrderId.WobbleToy);
                break;
        }

        Board.RemoveCountBadge(piece);

        static int ColourOf(int colour) => colour == 0 ? Chance.Pick(Board.Instance!.ColourBag.Colours) : colour;
    }

    private void EmptyCell(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null) return;
        cell.Piece = null;
        StartRoutine(RecyclePiece(piece));
        NoteToFall(cell);
    }

    private void TakeJelly(Cell cell)
    {
        ShowJelly(cell, null);
        var layers = CellLook.Of(cell.Code).JellyCount;
        if (layers == 0 || !cell.IsPlayable) return;
        Board.Jelly.Add(-layers);
        Board.HiddenObjects.RemoveBearCellToHit(cell);
    }

    private static void RememberCode(Cell cell)
    {
        Destroy(cell.Tile.Find(FormerCode));
        Remember(cell.Tile, FormerCode, cell.Code);
    }

    /// <summary>Wired like one of the start, see <see cref="Board.CutWire"/>.</summary>
    private static void TieUp(SceneObject piece)
    {
        piece.LocalPosition = piece.LocalPosition with { Z = -1 };
        piece.LocalScale = new Vector3(0.85f, 0.85f, 1);
        var picture = piece.Get<BoardSprite>();
        if (picture != null) picture.Color = picture.Color.WithAlpha(0.5f);
    }
}
