using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What creatures, mysteries and counters leave on their cell when they go: a gift such as a special sweet, an obstacle
/// such as a stone, or a web. The level says which of them may come and how often.
/// </summary>
public sealed class Surprises : ThingOnBoard
{
    /// <summary>If the level gives no chances, any of the first so many gifts or covers comes.</summary>
    private const int AllGifts = 66,
        AllCovers = 30;

    /// <summary>The number of a cover that is none.</summary>
    private const int None = -1;

    /// <summary>The level of the lesson about good bugs.</summary>
    internal const int GoodBugLevel = 681;

    /// <summary>
    /// Numbers of gifts and covers that may come, and the chance of each. Empty lists are all of them.
    /// </summary>
    private List<int> goodBugSurprises = [],
        badBugSurprises = [],
        spiderSurprises = [],
        goodMysterySurprises = [],
        badMysterySurprises = [];

    private List<float> goodBugSurpriseChances = [],
        badBugSurpriseChances = [],
        spiderSurpriseChances = [],
        goodMysterySurpriseChances = [],
        badMysterySurpriseChances = [];

    /// <summary>Chances in a hundred that a mystery leaves a gift, and that it leaves a cover.</summary>
    private float goodMysteryChance,
        badMysteryChance;

    /// <summary>Hits that a gift box takes which is left behind.</summary>
    private string surpriseGiftBoxHits = CountFromLevel;

    internal void Read(LevelDocument level)
    {
        surpriseGiftBoxHits = level.Text("partypackCount", surpriseGiftBoxHits);
        level.ReadChances("PosBugSurprise", ref goodBugSurprises, ref goodBugSurpriseChances);
        level.ReadChances("NegBugSurprise", ref badBugSurprises, ref badBugSurpriseChances);
        level.ReadChances("spiderSurprise", ref spiderSurprises, ref spiderSurpriseChances);
        var good = level.ReadChances("posMysterySurprise", ref goodMysterySurprises, ref goodMysterySurpriseChances)
            ? level.Text("PosMysteryProb").ToFloatOrDefault(0)
            : 0;
        var bad = level.ReadChances("negMysterySurprise", ref badMysterySurprises, ref badMysterySurpriseChances)
            ? level.Text("NegMysteryProb").ToFloatOrDefault(0)
            : 0;
        (goodMysteryChance, badMysteryChance) = SplitMystery(good, bad);
    }

    /// <summary>
    /// Makes both chances add up to 100. One that the level leaves open gets what the other one leaves; else both share
    /// it.
    /// </summary>
    private static (float Good, float Bad) SplitMystery(float good, float bad)
    {
        const float open = LevelDocument.EqualShare;
        if (good == 0 && bad == 0)
            return (0, 0);
        if (good == 0)
            return (0, 100);
        if (bad == 0)
            return (100, 0);
        var rest = 100 - (good == open ? 0 : good) - (bad == open ? 0 : bad);
        if (rest == 0)
            return (good, bad);
        if (rest == 100)
            return (50, 50);
        if (good == open)
            return (rest, bad);
        return bad == open ? (good, rest) : (good + rest / 2, bad + rest / 2);
    }

    /// <param name="creature"><see cref="Creatures.GoodBug"/>, <see cref="Creatures.BadBug"/> or
    /// <see cref="Creatures.SpiderBug"/>.</param>
    internal void LeaveOfCreature(Cell cell, int creature)
    {
        switch (creature)
        {
            case Creatures.GoodBug:
                LeaveGift(cell, PickSurprise(goodBugSurprises, goodBugSurpriseChances, AllGifts));
                break;
            case Creatures.BadBug:
                LeaveCover(cell, PickSurprise(badBugSurprises, badBugSurpriseChances, AllCovers));
                break;
            case Creatures.SpiderBug:
                Board.Spiders.SpinWebs(
                    cell,
                    spiderSurpriseChances.Count == 0
                        ? Chance.Pick(Spiders.Webs)
                        : PickSurprise(spiderSurprises, spiderSurpriseChances, 0)
                );
                break;
        }
    }

    internal void LeaveOfMystery(Cell cell)
    {
        if (IsMysteryGood())
            LeaveGift(cell, PickSurprise(goodMysterySurprises, goodMysterySurpriseChances, AllGifts));
        else
            LeaveCover(cell, PickSurprise(badMysterySurprises, badMysterySurpriseChances, AllCovers));
    }

    private bool IsMysteryGood() =>
        goodMysteryChance != 0 && (badMysteryChance == 0 || Chance.Range(0, 100) < goodMysteryChance);

    /// <param name="usual">Without chances, any number below this one is drawn.</param>
    private static int PickSurprise(List<int> ids, List<float> weights, int usual) =>
        weights.Count == 0 ? Chance.Range(0, usual) : PickWeighted(ids, weights) ?? None;

    /// <summary>A cell that a creature has just left gets a new sweet. One that has a sweet keeps it.</summary>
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

    /// <summary>
    /// The numbers of gifts in levels. 1 to 7 are plain sweets of that colour. Gifts that have a colour come in runs of
    /// eight numbers: the first of a run leaves the colour open, the others are colours 1 to 7.
    /// </summary>
    private const int Run = 8,
        ColourBomb = 8,
        AnyStripe = 9,
        Wrapper = 17,
        HoneyJar = 33,
        GiftBox = 41,
        Key = 49,
        RocketSquare = 57,
        AlsoRocketSquare = 66,
        StripeSide = 74,
        StripeUp = 82;

    /// <param name="gift">A number that has no meaning leaves a plain sweet.</param>
    private void LeaveGift(Cell cell, int gift)
    {
        var piece = EnsureSweet(cell);
        // The lesson shows a wrapper, and a stripe on the cell that its text speaks of.
        if (Board.CurrentLesson is { LevelNo: GoodBugLevel })
            gift =
                cell is { Row: 6, Column: 3 } && UserProfile.CurrentLevel == GoodBugLevel
                    ? StripeSide + 7
                    : Wrapper + 1;

        switch (gift)
        {
            case >= 1 and <= 7:
                ExchangeColour(piece, gift, false);
                break;
            case ColourBomb:
                MakeGift(cell, SpecialType.ColourBomb, 0);
                break;
            case >= AnyStripe and < AnyStripe + Run:
                MakeGift(
                    cell,
                    Chance.Range(0, 2) == 0 ? SpecialType.StripeUp : SpecialType.StripeSide,
                    gift - AnyStripe
                );
                break;
            case >= Wrapper and < Wrapper + Run:
                MakeGift(cell, SpecialType.Wrapper, gift - Wrapper);
                break;
            case >= HoneyJar and < HoneyJar + Run:
                Board.HoneyJars.Make(
                    piece,
                    gift - HoneyJar,
                    false,
                    Board.HoneyJars.CountOfSurprise(gift - HoneyJar),
                    true
                );
                Board.Goals.AskForMore(OrderId.HoneyJar);
                break;
            case >= GiftBox and < GiftBox + Run:
                Board.GiftBoxes.Make(piece, gift - GiftBox, false, surpriseGiftBoxHits);
                Board.Goals.AskForMore(OrderId.GiftBox);
                Board.Goals.AskForMore(OrderId.Gift);
                break;
            case >= Key and < Key + Run:
                Board.KeysAndLocks.MakeKey(piece, gift - Key);
                break;
            case >= RocketSquare and < RocketSquare + Run:
                MakeGift(cell, SpecialType.RocketSquare, gift - RocketSquare);
                break;
            case >= AlsoRocketSquare and < AlsoRocketSquare + Run:
                MakeGift(cell, SpecialType.RocketSquare, gift - AlsoRocketSquare);
                break;
            case >= StripeSide and < StripeSide + Run:
                MakeGift(cell, SpecialType.StripeSide, gift - StripeSide);
                break;
            case >= StripeUp and < StripeUp + Run:
                MakeGift(cell, SpecialType.StripeUp, gift - StripeUp);
                break;
        }
    }

    /// <param name="colour">0 keeps that of the sweet.</param>
    private void MakeGift(Cell cell, int special, int colour) => StartRoutine(BecomeSpecial(cell, special, colour));

    // ---- Covers ----

    /// <summary>
    /// The numbers of covers in levels are places in this list, which has the code that the cell gets. 0 stands for an
    /// obstacle: it takes the place of the sweet, and the cell keeps its code. Bugs and mysteries leave only covers up
    /// to <see cref="DoubleLicorice"/>.
    /// </summary>
    private static readonly int[] CoverCodes =
    [
        CellCode.VacantPlain, 9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, 39, 40, 41, CellCode.StrongJelly, CellCode.Jelly,
        CellCode.VacantStrongJelly, CellCode.VacantJelly, 0, 35, 34, 33, 17, 16, 15, CellCode.Tray, 0, 53, 54, 55, 56, 57, 58,
    ];

    /// <summary>
    /// Places in the list, and behind its end two runs of obstacles that have a colour, as gifts have.
    /// </summary>
    private const int LastWithJelly = 19,
        Licorice = 20,
        FirstStack = 21,
        LastStack = 26,
        Tray = 27,
        DoubleLicorice = 28,
        FirstWafer = 29,
        LastWafer = 34,
        Shell = 35,
        WobbleToy = 43,
        LastCover = 50;

    /// <summary>
    /// Below the tile of a covered cell, a text with the code that the cell gets back when the cover breaks.
    /// </summary>
    internal const string FormerCode = "FormerBlockType";

    public void LeaveCover(Cell cell, int cover)
    {
        if (cell.IsPlayable && !HiddenObjects.AreOn(cell) && cover is not (None or > DoubleLicorice))
        {
            LayCover(cell, cover, emptiesTrays: false);
            return;
        }

        // A cover that lies there already stays: a goal may count it.
        var sweet = EnsureSweet(cell);
        if (CellCode.IsWired(cell.Code))
            TieUp(sweet);
    }

    /// <summary>Counters know more covers than bugs, but draw from the same weights.</summary>
    internal void LeaveAfterCounter(Cell cell)
    {
        const int allCovers = 27;
        var cover =
            badBugSurpriseChances.Count == 0
                ? Chance.Range(0, allCovers)
                : PickWeighted(badBugSurprises, badBugSurpriseChances, elseFirst: true) ?? None;
        if (cover is None or > LastCover || HiddenObjects.AreOn(cell))
            EnsureSweet(cell);
        else
            LayCover(cell, cover, emptiesTrays: true);
    }

    /// <param name="emptiesTrays">A tray that a counter leaves has no sweet on it.</param>
    private void LayCover(Cell cell, int cover, bool emptiesTrays)
    {
        // Drops come only as long as trays are asked for. Without them a tray would lie there for good.
        if (cover == Tray && !IsOpen(Objective.Tray))
        {
            EnsureSweet(cell);
            return;
        }

        var code = cover < CoverCodes.Length ? CoverCodes[cover] : 0;
        var isObstacle = code == 0;
        var keepsSweet = code == CellCode.Tray ? !emptiesTrays : isObstacle || CellLook.HasSweet(code);
        if (keepsSweet)
            EnsureSweet(cell);
        else
            EmptyCell(cell);

        // The codes of these covers say themselves what jelly lies below them.
        var bringsOwnJelly = cover is <= LastWithJelly or (>= FirstWafer and <= LastWafer);
        if (bringsOwnJelly)
            TakeJelly(cell);
        if (isObstacle)
        {
            PutObstacle(cell.Piece!, cover);
            return;
        }

        // Stacks and trays don't: when they break, the cell gets its old code back, and its jelly with it.
        if (cover is >= FirstStack and <= Tray)
            RememberCode(cell);
        var look = Board.CellMaker.CoverCell(cell, code);
        Board.Jelly.Add(look.JellyCount);
        Board.Stones.Add(look.Hits);
        if (look.Jelly is not null)
            Board.HiddenObjects.AddBearCellToHit(cell);
        if (cover is >= FirstStack and <= LastStack)
            Board.LayerStacks.AskForOneMore();
        if (CellCode.IsWired(code))
            TieUp(cell.Piece!);
        else
            Board.RemoveCountBadge(cell.Piece);
    }

    private void PutObstacle(SceneObject piece, int cover)
    {
        switch (cover)
        {
            case Licorice:
                Board.Licorices.Make(piece);
                Board.Goals.AskForMore(OrderId.Licorice);
                break;
            case DoubleLicorice:
                Board.Licorices.Make(piece, isTwoLayered: true);
                break;
            case >= Shell and < Shell + Run:
                Board.Licorices.Make(piece, ColourOf(cover - Shell));
                Board.Goals.AskForMore(OrderId.ShelledLicorice);
                break;
            case >= WobbleToy and <= LastCover:
                Board.WobbleToys.Make(piece, ColourOf(cover - WobbleToy));
                Board.Goals.AskForMore(OrderId.WobbleToy);
                break;
        }

        Board.RemoveCountBadge(piece);

        static int ColourOf(int colour) => colour == 0 ? Chance.Pick(Board.Instance!.ColourBag.Colours) : colour;
    }

    private void EmptyCell(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null)
            return;
        cell.Piece = null;
        StartRoutine(RecyclePiece(piece));
        NoteToFall(cell);
    }

    private void TakeJelly(Cell cell)
    {
        ShowJelly(cell, null);
        var layers = CellLook.Of(cell.Code).JellyCount;
        if (layers == 0 || !cell.IsPlayable)
            return;
        Board.Jelly.Add(-layers);
        Board.HiddenObjects.RemoveBearCellToHit(cell);
    }

    private static void RememberCode(Cell cell)
    {
        Destroy(cell.Tile.Find(FormerCode));
        Remember(cell.Tile, FormerCode, cell.Code);
    }

    /// <summary>A sweet behind wires looks smaller and paler, until <see cref="Board.CutWire"/> frees it.</summary>
    private static void TieUp(SceneObject piece)
    {
        piece.LocalPosition = piece.LocalPosition with { Z = -1 };
        piece.LocalScale = new Vector3(0.85f, 0.85f, 1);
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
            picture.Color = picture.Color.WithAlpha(0.5f);
    }
}
