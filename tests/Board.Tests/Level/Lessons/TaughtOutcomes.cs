namespace Pelloria.Game.Tests.Level;

/// <summary>
/// What the lessons of content/data/Lessons.json teach, by their names: what their swap makes or gets on with, and what
/// the board shows where there is nothing to swap. A new lesson needs a row in one of these tables.
/// </summary>
internal static class TaughtOutcomes
{
    /// <summary>
    /// The special sweets that the lesson's swap may make, for the lessons that are about them. An empty list: it must
    /// make none.
    /// </summary>
    internal static readonly Dictionary<string, int[]> SpecialsMade = new()
    {
        ["first-swap"] = [],
        ["four-in-a-row"] = [PieceKind.StripeUp, PieceKind.StripeSide],
        ["corner"] = [PieceKind.Wrapper],
        ["square"] = [PieceKind.RocketSquare],
        ["five-in-a-row"] = [PieceKind.ColourBomb],
        ["positive-areas"] = [PieceKind.StripeUp, PieceKind.StripeSide],
    };

    /// <summary>How far the player has got with what the lesson is about. The swap must raise this number.</summary>
    internal static readonly Dictionary<string, Func<Board, int>> Progress = new()
    {
        // The level counts these for its orders.
        ["frozen-fruit"] = Collected(OrderId.FrozenFruit),
        ["licorice"] = Collected(OrderId.Licorice),
        ["wobble-toys"] = Collected(OrderId.WobbleToy),
        ["gift-boxes"] = Collected(OrderId.Gift),
        ["ovens"] = Collected(OrderId.Oven),
        ["butterflies"] = Collected(OrderId.Butterfly),
        ["pineapples"] = Collected(OrderId.Pineapple),
        ["jam-slices"] = Collected(OrderId.JamSlice),
        ["colour-shells"] = Collected(OrderId.ShelledLicorice),
        ["cookie-jars"] = Collected(OrderId.Cookie),
        ["jelly-monsters"] = Collected(OrderId.JellyMonster),

        // Some of these go.
        ["jelly"] = Fewer(board => board.Jelly.LayersLeft),
        ["biscuits"] = Fewer(board => board.Stones.HitsLeft),
        ["birds"] = Fewer(board => board.Birds.BirdsLeft),
        ["wires"] = FewerCells(cell => CellCode.IsWired(cell.Code)),
        ["layers"] = FewerCells(cell => cell.Code == StackOfTwoLayers),
        ["clouds"] = FewerCells(cell => CellCode.IsCloud(cell.Code)),
        ["spreading-jam"] = FewerCells(cell => cell.Code is >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam),
        ["fruit"] = FewerOfKind(PieceKind.Ingredient),
        ["power-glasses"] = FewerOfKind(PieceKind.PowerGenerator),
        ["doughnuts"] = FewerOfKind(PieceKind.DoughnutBox),
        ["mysteries"] = FewerOfKind(PieceKind.Mystery),
        ["counters"] = FewerOfKind(PieceKind.Counter),
        ["locker-cakes"] = FewerOfKind(PieceKind.LockerCake),
        ["cones"] = Fewer(board => board.Cones.CellsWithIce.Sum(cells => cells.Count)),
        ["bears"] = Fewer(PapersLeft),
        ["hidden-sweets"] = Fewer(PapersLeft),

        // These need fewer hits or sweets than before.
        ["honey-jars"] = FewerHitsLeft(PieceKind.CollectorJar),
        ["mines"] = FewerHitsLeft(PieceKind.Mine),
        ["keys"] = FewerHitsLeft(PieceKind.Lock),
        ["rocket-boxes"] = FewerHitsLeft(PieceKind.RocketBox),
        ["party-packs"] = FewerHitsLeft(PieceKind.PartyPack),
        ["honey-bees"] = FewerHitsLeft(PieceKind.HoneyBee),
        ["ice-bags"] = Fewer(_ => HitsLeft(PieceKind.IceBag, LitCells("ice-bags"))),
        ["honeycombs"] = Fewer(SweetsLeftOfLitHoneycomb),
        ["cakes"] = Fewer(board => board.CakeBoxes.AllBoxes.Sum(ring => ring.Slots.Sum(slot => slot.Need))),
        ["bomb-rings"] = Fewer(board => board.SlottedBombs.BombsWithSlots.Sum(ring => ring.Slots.Sum(slot => slot.Need))),
        ["trays"] = Fewer(board => board.Trays.TraysToFill.Sum(tray => tray.GetNumber("hide") ?? 0)),
        ["big-worms"] = Fewer(board => board.BigWorms.BigWormCells[0][0].Tile.GetNumber("health") ?? 0),
        ["caged-worms"] = Fewer(board => board.WormCages.HitsLeftOf(board.BigWorms.BigWormCells[0][0].Tile.Require("ring"))),
        ["popsicles"] = Fewer(board => HealthOf(board.Popsicles.CellsOfAll)),
        ["big-bombs"] = Fewer(board => HealthOf(board.BigBombs.CellsOfAll)),
        ["rainbow-rings"] = Fewer(board => board.Grid.CellAt(2, 4)!.Piece!.Require("RainbowGen").TagNumber()),

        // These go through several steps, and the swap may bring any of them.
        ["flowers"] = FlowerSteps,
        ["cages"] = board => board.Counted(OrderId.Cage) + board.Grid.Count(IsOpenedCage),
        ["pretzels"] = board => board.Counted(OrderId.PretzelJar) - HitsLeft(PieceKind.CollectorJar, board.Grid),
        ["candy-bags"] = board => board.Counted(OrderId.CandyBag) - HealthOfKind(board, PieceKind.CandyBag),
        ["yogurt-machines"] = YogurtSteps,

        // Others.
        ["boss"] = board => (int)board.BossStun.DamageInMove,
        ["power-breakers"] = board => HealthOfKind(board, PieceKind.PowerBreaker),
        ["paint-pots"] = board => board.Score.Points / MorePointsThanAMatch,
        ["spiders"] = HitsOnBugs,
        ["good-bugs"] = HitsOnBugs,
        ["bad-bugs"] = HitsOnBugs,
    };

    /// <summary>What must be true of the board for the lessons that only tell something, without a swap.</summary>
    internal static readonly Dictionary<string, Func<Board, LessonStep, bool>> Shown = new()
    {
        ["first-star"] = (board, _) => board.Goals.IsOpen(Objective.Score)
            && board.Read("starScores").StartsWith($"{board.Score.Target},", StringComparison.Ordinal),
        ["sticks"] = (board, _) => board.Sticks.All.Count > 0,
        ["clock"] = (board, _) => board.LevelClock.IsTimed,
        ["arrows"] = (board, step) => LessonCells.Find(step.BrightTiles).All(board.PlusCells.ArrowCells.Contains),
        ["extra-time"] = (_, step) => LessonCells.Find(step.BrightSweets).All(cell => cell.Piece!.IsKind(PieceKind.ExtraTime)),
        ["teleports"] = (board, _) => board.Teleports.Chains.Count > 0,
        ["wafers"] = (_, step) => LessonCells.Find(step.BrightTiles)
            .All(cell => CellCode.IsWafer(cell.Code)),
        ["snow"] = (board, _) => board.Goals.IsOpen(Objective.BossHealth) && board.Read("attackSchedule") is [> '0', ..],
        ["worms"] = (board, step) => board.Goals.IsOpen(Objective.BossHealth)
            && board.Worms.AllWorms[0].CellsToHit.SequenceEqual(LessonCells.Find(step.BrightTiles)),
        ["belts"] = (board, step) => board.Conveyors.Rows.Exists(row => row.Id == LessonCells.Find(step.BrightTiles)[0].Row),
        ["frogs"] = (board, _) => board.FromTopRules.Ids.Contains(FromTopId.Frog),
    };

    /// <summary>Stacks have up to three layers, and a code for each number.</summary>
    private const int StackOfTwoLayers = CellCode.FirstLayerStack + 1;

    /// <summary>Only the colour that a paint pot sprays brings so many points at once.</summary>
    private const int MorePointsThanAMatch = 500;

    private static Func<Board, int> Collected(int order) => board => board.Counted(order);

    private static Func<Board, int> Fewer(Func<Board, int> left) => board => -left(board);

    private static Func<Board, int> FewerCells(Func<Cell, bool> fits) => Fewer(board => board.Grid.Count(fits));

    private static Func<Board, int> FewerOfKind(int kind) => Fewer(board => CountOfKind(board, kind));

    private static Func<Board, int> FewerHitsLeft(int kind) => Fewer(board => HitsLeft(kind, board.Grid));

    private static int CountOfKind(Board board, int kind) => board.Grid.Count(cell => Board.HoldsKind(cell, kind));

    /// <summary>Of all things of a kind: what their counts still ask for.</summary>
    private static int HitsLeft(int kind, IEnumerable<Cell> cells) =>
        cells
            .Where(cell => Board.HoldsKind(cell, kind))
            .Sum(cell =>
                cell.Piece!.GetNumber("hide")
                ?? cell.Piece!.GetNumber("main")
                ?? cell.Piece!.GetNumber("Rocket/Badge/count")
                ?? 0
            );

    private static int HealthOfKind(Board board, int kind) =>
        board.Grid.Where(cell => Board.HoldsKind(cell, kind)).Sum(cell => cell.Piece!.GetNumber("health") ?? 0);

    /// <summary>Of things that lie on several cells. The first cell has the count.</summary>
    private static int HealthOf(IEnumerable<List<Cell>> things) =>
        things.Sum(cells => cells is [var first, ..] ? first.Tile.GetNumber("health") ?? 0 : 0);

    /// <summary>The hits that bugs have taken. A second one chases a bug off.</summary>
    private static int HitsOnBugs(Board board) =>
        board.Creatures.CreaturesOnBoard.Sum(bug => (bug.GetNumber("damage") ?? 0) - 2);

    private static int PapersLeft(Board board) =>
        board.Grid.Sum(cell => cell.Tile == null ? 0 : cell.Tile.Get<HiddenObjectCell>()?.CoversLeft ?? 0);

    /// <summary>The first hit opens a cage, and the next one takes what is in it.</summary>
    private static bool IsOpenedCage(Cell cell) =>
        Board.HoldsKind(cell, PieceKind.Cage) && cell.Piece!.GetNumber("status") > 0;

    /// <summary>
    /// A matched flower becomes a cookie doll. Later three dolls match, and one of them is collected: that counts more
    /// than the three that the board has lost.
    /// </summary>
    private static int FlowerSteps(Board board) =>
        CountOfKind(board, PieceKind.CookieDoll) - 4 * board.CookieDolls.DollsLeft;

    /// <summary>
    /// A machine lights up, then it fills a cup, and then the player has the cup. Each step counts more than those
    /// before it.
    /// </summary>
    private static int YogurtSteps(Board board)
    {
        var lights = board.Grid.Count(cell =>
            Board.HoldsKind(cell, PieceKind.IceCreamMachine)
            && cell.Piece!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf
        );
        return lights + 10 * CountOfKind(board, PieceKind.IceCreamCup) + 100 * board.Counted(OrderId.IceCream);
    }

    private static int SweetsLeftOfLitHoneycomb(Board board)
    {
        var lit = LitCells("honeycombs");
        return board
            .Honeycombs.HoneycombsOnBoard.Where(comb => comb.Cells.TrueForAll(lit.Contains))
            .Sum(comb => comb.SweetsLeft);
    }

    /// <summary>
    /// The cells that the lesson lights. Where several things could take the sweets, one of those must do it: the
    /// player looks at them.
    /// </summary>
    private static List<Cell> LitCells(string lesson) =>
        LessonCells.Find(Lessons.Parse("Lessons").All.Single(one => one.Name == lesson).Steps[0].BrightTiles);
}
