/*
 * Plays the lessons that need no power on their own levels, to learn whether each can be done and
 * has its promised effect. A_lesson_fits_its_board first checks the data of the steps, then calls
 * Play once for each seed. Play opens the level on a new stage and goes through the steps: one
 * without a swap is judged by Shown, the others go to Swap, which compares the number from Won
 * before and after the move and lets AssertSwapMakes look for special sweets. The tables Made, Won
 * and Shown are keyed by the name of the lesson, so a name changed in the data must change there,
 * too.
 */
using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Plays every lesson of content/data/Lessons.json on the board of its level: what the lesson asks for must be
/// possible, and do what its text says. See content/levels/LESSONS.md.
/// </summary>
public sealed class LessonDataTests : StageTest
{
    /// <summary>LESSON_SEEDS=200 plays each lesson on so many boards.</summary>
    private static readonly int Seeds = int.TryParse(Environment.GetEnvironmentVariable("LESSON_SEEDS"), out var seeds)
        ? seeds
        : 3;

    /// <summary>Stacks have up to three layers, and a code for each number.</summary>
    private const int StackOfTwoLayers = CellCode.FirstLayerStack + 1;

    /// <summary>
    /// The special sweets that the lesson's swap may make, for the lessons that are about them. An empty list: it must
    /// make none.
    /// </summary>
    private static readonly Dictionary<string, int[]> Made = new()
    {
        ["first-swap"] = [],
        ["four-in-a-row"] = [PieceKind.StripeUp, PieceKind.StripeSide],
        ["corner"] = [PieceKind.Wrapper],
        ["square"] = [PieceKind.RocketSquare],
        ["five-in-a-row"] = [PieceKind.ColourBomb],
        ["positive-areas"] = [PieceKind.StripeUp, PieceKind.StripeSide],
    };

    /// <summary>
    /// A number that must be greater after the lesson's swap than before. Where the swap clears something, this is what
    /// is left of it, below zero.
    /// </summary>
    private static readonly Dictionary<string, Func<Board, int>> Won = new()
    {
        ["jelly"] = board => -board.Jelly.Left,
        ["biscuits"] = board => -board.Stones.Left,
        ["wires"] = board => -Count(board, cell => CellCode.IsWired(cell.Code)),
        ["layers"] = board => -Count(board, cell => cell.Code == StackOfTwoLayers),
        ["clouds"] = board => -Count(board, cell => CellCode.IsCloud(cell.Code)),
        ["frozen-fruit"] = board => board.Counted(OrderId.FrozenFruit),
        ["licorice"] = board => board.Counted(OrderId.Licorice),
        ["honey-jars"] = board => -HitsLeft(board, PieceKind.CollectorJar),
        ["birds"] = board => -board.Birds.BirdsLeft,
        ["mines"] = board => -HitsLeft(board, PieceKind.Mine),
        ["wobble-toys"] = board => board.Counted(OrderId.WobbleToy),
        ["flowers"] = board => Count(board, cell => Board.HoldsKind(cell, PieceKind.CookieDoll)) - 4 * board.CookieDolls.DollsLeft,
        ["gift-boxes"] = board => board.Counted(OrderId.Gift),
        ["ovens"] = board => board.Counted(OrderId.Oven),
        ["butterflies"] = board => board.Counted(OrderId.Butterfly),
        ["big-worms"] = board => -(board.BigWorms.BigWormCells[0][0].Tile.CountOf("health") ?? 0),
        ["keys"] = board => -HitsLeft(board, PieceKind.Lock),
        ["pineapples"] = board => board.Counted(OrderId.Pineapple),
        ["cages"] = board => board.Counted(OrderId.Cage) + Count(board, cell => Board.HoldsKind(cell, PieceKind.Cage) && cell.Piece!.CountOf("status") > 0),
        ["jam-slices"] = board => board.Counted(OrderId.JamSlice),
        ["rocket-boxes"] = board => -HitsLeft(board, PieceKind.RocketBox),
        ["party-packs"] = board => -HitsLeft(board, PieceKind.PartyPack),
        ["colour-shells"] = board => board.Counted(OrderId.ShelledLicorice),
        ["fruit"] = board => -Count(board, cell => Board.HoldsKind(cell, PieceKind.Ingredient)),
        ["pretzels"] = board => board.Counted(OrderId.PretzelJar) - HitsLeft(board, PieceKind.CollectorJar),
        ["cookie-jars"] = board => board.Counted(OrderId.Cookie),
        ["trays"] = board => -board.Trays.TraysToFill.Sum(tray => tray.CountOf("hide") ?? 0),
        ["boss"] = board => (int)board.BossStun.DamageInMove,
        ["ice-bags"] = board => -HitsLeft(PieceKind.IceBag, Lit("ice-bags")),
        ["honeycombs"] = board => -board.Honeycombs.HoneycombsOnBoard.Where(comb => comb.Cells.TrueForAll(Lit("honeycombs").Contains)).Sum(comb => comb.SweetsLeft),
        ["cakes"] = board => -board.Rings.AllRings.Sum(ring => ring.Slots.Sum(slot => slot.Need)),
        // Spraying gives more points than a match.
        ["paint-pots"] = board => board.Score.Points / 500,
        ["honey-bees"] = board => -HitsLeft(board, PieceKind.HoneyBee),
        ["power-glasses"] = board => -Count(board, cell => Board.HoldsKind(cell, PieceKind.PowerGenerator)),
        ["yogurt-machines"] = board => 100 * board.Counted(OrderId.IceCream) + 10 * Count(board, cell => Board.HoldsKind(cell, PieceKind.IceCreamCup))
            + Count(board, cell => Board.HoldsKind(cell, PieceKind.IceCreamMachine) && cell.Piece!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf),
        ["doughnuts"] = board => -Count(board, cell => Board.HoldsKind(cell, PieceKind.DoughnutBox)),
        ["popsicles"] = board => -HealthOf(board.Popsicles.CellsOfAll),
        ["power-breakers"] = board => Count(board, cell => Board.HoldsKind(cell, PieceKind.PowerBreaker), cell => cell.Piece!.CountOf("health") ?? 0),
        ["big-bombs"] = board => -HealthOf(board.BigBombs.CellsOfAll),
        ["bears"] = PaperTorn,
        ["spreading-jam"] = board => -Count(board, cell => cell.Code is >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam),
        ["cones"] = board => -board.Cones.CellsWithIce.Sum(cells => cells.Count),
        ["mysteries"] = board => -Count(board, cell => Board.HoldsKind(cell, PieceKind.Mystery)),
        ["counters"] = board => -Count(board, cell => Board.HoldsKind(cell, PieceKind.Counter)),
        ["bomb-rings"] = board => -board.BigBombRings.BombsWithSlots.Sum(ring => ring.Slots.Sum(slot => slot.Need)),
        ["locker-cakes"] = board => -Count(board, cell => Board.HoldsKind(cell, PieceKind.LockerCake)),
        ["candy-bags"] = board => board.Counted(OrderId.CandyBag) - Count(board, cell => Board.HoldsKind(cell, PieceKind.CandyBag), cell => cell.Piece!.CountOf("health") ?? 0),
        ["hidden-sweets"] = PaperTorn,
        ["spiders"] = HitsOnBugs,
        ["rainbow-rings"] = board => -(board.Grid.CellAt(2, 4)!.Piece!.Require("RainbowGen").TagNumber()),
        ["jelly-monsters"] = board => board.Counted(OrderId.JellyMonster),
        ["good-bugs"] = HitsOnBugs,
        ["bad-bugs"] = HitsOnBugs,
        ["caged-worms"] = board => -board.WormCages.HitsLeftOf(board.BigWorms.BigWormCells[0][0].Tile.Require("ring")),
    };

    /// <summary>What must be true of the board for the lessons that only tell something, without a swap.</summary>
    private static readonly Dictionary<string, Func<Board, LessonStep, bool>> Shown = new()
    {
        ["first-star"] = (board, _) => board.Goals.IsOpen(Objective.Score) && board.Read("starScores").StartsWith($"{board.Score.Target},", StringComparison.Ordinal),
        ["sticks"] = (board, _) => board.Sticks.All.Count > 0,
        ["clock"] = (board, _) => board.LevelClock.IsTimed,
        ["arrows"] = (board, step) => LessonCells.Find(step.BrightTiles).All(board.PlusCells.ArrowCells.Contains),
        ["extra-time"] = (_, step) => LessonCells.Find(step.BrightSweets).All(cell => cell.Piece!.IsKind(PieceKind.ExtraTime)),
        ["teleports"] = (board, _) => board.Teleports.Chains.Count > 0,
        ["wafers"] = (_, step) => LessonCells.Find(step.BrightTiles)
            .All(cell => CellCode.IsWafer(cell.Code)),
        ["snow"] = (board, _) => board.Goals.IsOpen(Objective.BossHealth) && board.Read("attackSchedule") is [> '0', ..],
        ["worms"] = (board, step) => board.Goals.IsOpen(Objective.BossHealth) && board.Worms.AllWorms[0].CellsToHit.SequenceEqual(LessonCells.Find(step.BrightTiles)),
        ["belts"] = (board, step) => board.Conveyors.Rows.Exists(row => row.Id == LessonCells.Find(step.BrightTiles)[0].Row),
        ["frogs"] = (board, _) => board.FromTopRules.Ids.Contains(FromTopId.Frog),
    };

    /// <summary>
    /// Static, because xUnit reads Levels, which needs the lessons, without an instance of this
    /// class. The field has the same name as its type: Parse is called on the type, while
    /// Lessons.All further down reads this field.
    /// </summary>
    private static readonly Lessons Lessons = Lessons.Parse("Lessons");

    /// <summary>Those about powers need the bar: see <see cref="PowerLessonTests"/>.</summary>
    public static TheoryData<int> Levels =>
        [.. Lessons.All.Where(lesson => !lesson.Steps.Exists(step => step.Power > 0)).Select(lesson => lesson.LevelNo)];

    [Theory]
    [InlineData("6", "target star-panel score")]
    [InlineData("21", "back icon-moves Text-Moves moves")]
    public void A_lesson_about_the_head_of_the_screen_leaves_it_in_the_light(string level, string parts)
    {
        GameStart.OpenLevel(level);
        // Board.Instance is null until the scene of the level is there, so the condition tests it
        // before it asks for the runner.
        Until(
            () => Board.Instance != null && Board.Instance.Object.Get<LessonRunner>() != null,
            "The lesson does not begin"
        );
        Stage.Run(1);
        // The parts are split at blanks and looked up below Main-Panel, so a part whose name has a
        // blank can't be listed in the test data.
        Assert.All(parts.Split(' '), part =>
            Assert.Equal(SceneLayers.Lifted, LevelScreen.Instance!.TopPanel!.Require("Main-Panel/" + part).Layer)
        );
    }

    /// <summary>
    /// Each case is a level number only, which keeps the test names short; the lesson is looked up
    /// again by it.
    /// </summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void A_lesson_fits_its_board(int level)
    {
        // Single also fails if two lessons claim the same level.
        var lesson = Assert.Single(Lessons.All, lesson => lesson.LevelNo == level);
        // StepCount is a number of its own in the data. Play counts up to it and takes steps from
        // the list by it, so a greater one would run past the list and a smaller one would leave
        // steps unplayed.
        Assert.Equal(lesson.Steps.Count, lesson.StepCount);
        foreach (var step in lesson.Steps)
        {
            // Steps count from 1 here, as LessonCourse.StepNumber does.
            var number = lesson.Steps.IndexOf(step) + 1;
            Assert.True(
                !step.HasTextBox || LocaleManager.Instance.GetText(step.TextBox.TextId).Length > 0,
                $"Step {number}: content/strings has no text \"{step.TextBox.TextId}\""
            );
            // Only a swap step ends by what the player does on the board. A hint or a tap step has
            // no swap, so without its button the player would be stuck.
            Assert.True(
                step.HasSkipButton || !(step.IsHint || step.Mode == LessonMode.tap),
                $"Step {number} needs a button"
            );
            Assert.True(
                !step.IsHint || number == lesson.StepCount,
                $"Step {number}: OK ends the lesson, so a hint comes last"
            );
            Assert.True(!step.HasHand || step.HasTextBox, $"Step {number}: the hand comes out of a text box");
        }

        // Seeds run from 1, so the default of 3 plays seeds 1, 2 and 3. With LESSON_SEEDS=0 no
        // board is played, and only the checks above count.
        for (var seed = 1; seed <= Seeds; seed++)
            Play(lesson, seed);
    }

    /// <summary>Does what the hand shows, step by step.</summary>
    private void Play(Lesson lesson, int seed)
    {
        // The seed is an option of the stage, so another seed takes another stage. The old one
        // goes first, because the code reaches the board and the screen through static instances.
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { Seed = seed });
        LevelScene.Open(lesson.LevelNo.ToString(CultureInfo.InvariantCulture));
        Stage.Run(0.1f);
        var board = Board.Instance!;
        for (var number = 1; number <= lesson.StepCount; number++)
        {
            var where = $"Level {lesson.LevelNo}, seed {seed}, step {number}";
            // The darkness alone is not enough: a step can be played only once input is enabled,
            // too. After a swap this also waits for the next step to light its cells.
            Until(() => LessonDarkness.Instance != null && InputController.IsInputEnabled, where + " does not begin");
            // Shows that no step was passed over. A swap that comes back, for example, moves the
            // course on by two steps.
            Assert.Equal(number, board.LessonCourse.StepNumber);
            Stage.Run(1);

            var step = lesson.Steps[number - 1];
            AssertCellsExist(step, where);
            if (step.IsHint || step.Mode == LessonMode.tap)
            {
                // A lesson that has a step without a swap needs an entry in Shown; without one
                // this lookup throws instead of giving the message.
                Assert.True(Shown[lesson.Name](board, step), $"{where}: the board does not show what the text says");
                // This ends the whole lesson, not just the step, so the loop stops here even if
                // the data has more steps.
                Stage.FindFirst<LessonRunner>()!.FinishLesson();
                break;
            }

            Swap(lesson, number, where);
        }

        // A swap may win the level, and then input need not come back. Otherwise the player must
        // have input again, with nothing left of the lesson.
        Until(
            () => board.IsWon || (InputController.IsInputEnabled && IsOver()),
            $"Level {lesson.LevelNo}, seed {seed}: the player cannot go on after the lesson"
        );
        Assert.False(LevelScreen.Instance!.IsHelpOpen);
    }

    private static void AssertCellsExist(LessonStep step, string where)
    {
        // A list that is empty leaves an empty name between the commas: with only the tile 2_0 the
        // text is ",2_0,", which gives one real name and two empty ones to skip.
        var names = $"{step.BrightSweets},{step.BrightTiles},{step.WorkCells}".Split(',');
        foreach (var name in names.Where(name => name.Length > 0))
        {
            // Find leaves out names it doesn't know, so each name is looked up alone to tell which
            // one is missing. A hole counts as a cell only where it carries an arrow.
            var isThere =
                LessonCells.Find(name) is [var cell]
                && (!cell.IsHole || Board.Instance!.PlusCells.ArrowCells.Contains(cell));
            Assert.True(isThere, $"{where}: there is no cell {name}");
        }
    }

    /// <summary>Makes the swap of a step, and waits until the player can go on.</summary>
    private void Swap(Lesson lesson, int number, string where)
    {
        var board = Board.Instance!;
        var screen = LevelScreen.Instance!;
        // Find gives the cells in board order, whatever their order in the data: "2_2,2_1" becomes
        // 2,1 and 2,2. So the two to swap are the first two on the board, not the first two
        // written.
        var work = LessonCells.Find(lesson.Steps[number - 1].WorkCells);
        Assert.True(
            work.Count >= 2 && work[0].Neighbours.Contains(work[1]),
            $"{where}: the first two work cells are no neighbours"
        );

        var moves = screen.MovesLeft;
        // Must be read before the swap. It is null for a lesson without an entry in Won, and then
        // the comparison at the end is left out.
        var before = Won.GetValueOrDefault(lesson.Name)?.Invoke(board);
        PlayerSwap.Attempt(work[0], work[1]);
        // A swap that is taken switches input off at once. If input is still on, the swap was
        // refused.
        Assert.False(InputController.IsInputEnabled, $"{where}: {work[0]} and {work[1]} cannot be swapped");
        // This steps the stage itself, so it has to come right after the swap, before any other
        // waiting lets the new sweet fall away.
        if (Made.TryGetValue(lesson.Name, out var kinds))
            AssertSwapMakes(kinds, work, where);

        // The swap has cost a move, or was taken back.
        Until(() => screen.MovesLeft != moves || InputController.IsInputEnabled, where + " does not end");
        // Input that came back with the moves unchanged means that the swap was undone.
        Assert.True(screen.MovesLeft < moves, $"{where}: the swap of {work[0]} and {work[1]} makes no match");

        // Machines and creatures act after the move. Then the next step begins, or the lesson is over.
        Until(
            () => board.IsWon || (InputController.IsInputEnabled && IsStepOver()),
            where + ": the player cannot go on"
        );
        // What is left counts below zero, so progress is a greater number: jelly going from 9 to 8
        // gives -9 before and -8 after. No change fails.
        Assert.True(
            before is null || Won[lesson.Name](board) > before,
            $"{where}: the swap does not do what the text says"
        );

        // Between two steps the darkness is gone for a while, so a middle step is over only when
        // the darkness is back and the course has moved on.
        bool IsStepOver() =>
            number == lesson.StepCount
                ? IsOver()
                : LessonDarkness.Instance != null && board.LessonCourse.StepNumber > number;
    }

    /// <summary>The swap makes one special sweet, of one of these kinds; none if there are no kinds.</summary>
    private void AssertSwapMakes(int[] kinds, List<Cell> work, string where)
    {
        // The special sweet may fall away at once, so this looks at each frame.
        List<int> made = [];
        // Stops at the first frame that shows something special. Where nothing may be made, all 50
        // frames must pass without it.
        for (var frame = 0; frame < 50 && made.Count == 0; frame++)
        {
            // A cell is empty for a moment while its sweet is cleared, so cells without a piece
            // are passed over.
            var pieces = work.Take(2).Where(cell => cell.Piece != null).Select(cell => cell.Piece!.Kind());
            made = [.. pieces.Where(kind => kind != PieceKind.Sweet)];
            Stage.Step();
        }

        // Exactly one is asked for: with the wrapper allowed, a wrapper alone passes, but a
        // wrapper and a stripe in the same frame fail.
        var isRight = kinds.Length == 0 ? made.Count == 0 : made is [var kind] && kinds.Contains(kind);
        Assert.True(isRight, $"{where}: the swap makes {(made.Count == 0 ? "nothing" : string.Join(" and ", made))}");
    }

    /// <summary>
    /// Also true before a lesson has begun, so ask only after its first step was seen.
    /// </summary>
    private bool IsOver() => LessonDarkness.Instance == null && Stage.FindFirst<LessonRunner>() == null;

    /// <summary>
    /// The cells that the lesson lights. Where several things could take the sweets, one of those must do it: the
    /// player looks at them.
    /// </summary>
    private static List<Cell> Lit(string lesson) =>
        LessonCells.Find(Lessons.All.Single(one => one.Name == lesson).Steps[0].BrightTiles);

    /// <summary>Of all things of a kind: what their counts still ask for.</summary>
    private static int HitsLeft(Board board, int kind) => HitsLeft(kind, board.Grid);

    /// <summary>
    /// Things keep their count under different names; the first that exists is taken, and a thing
    /// with none adds 0. Two jars that show 3 and 1 give 4. Taking cells instead of the board lets
    /// a lesson count only those it lights.
    /// </summary>
    private static int HitsLeft(int kind, IEnumerable<Cell> cells) =>
        cells
            .Where(cell => Board.HoldsKind(cell, kind))
            .Sum(cell =>
                cell.Piece!.CountOf("hide")
                ?? cell.Piece!.CountOf("main")
                ?? cell.Piece!.CountOf("Rocket/Badge/count")
                ?? 0
            );

    /// <summary>
    /// Each group is the cells of one big thing, whose count sits on the tile of the first cell.
    /// Reading only that one counts the thing once; an empty group adds 0.
    /// </summary>
    private static int HealthOf(IEnumerable<List<Cell>> groups) =>
        groups.Sum(cells => cells is [var first, ..] ? first.Tile.CountOf("health") ?? 0 : 0);

    /// <summary>The hits that bugs have taken. A second one chases a bug off.</summary>
    private static int HitsOnBugs(Board board) =>
        board.Creatures.CreaturesOnBoard.Sum(bug => (bug.CountOf("damage") ?? 0) - 2);

    /// <summary>
    /// The covers still left, below zero, so that tearing one raises the number. Cells without a
    /// tile or without anything hidden add 0.
    /// </summary>
    private static int PaperTorn(Board board) =>
        -board.Grid.Sum(cell => cell.Tile == null ? 0 : cell.Tile.Get<HiddenObjectCell>()?.CoversLeft ?? 0);

    /// <summary>
    /// Adds up a worth for each fitting cell, where the overload below only counts the cells.
    /// </summary>
    private static int Count(Board board, Predicate<Cell> fits, Func<Cell, int> worth) =>
        board.Grid.Where(cell => fits(cell)).Sum(worth);

    private static int Count(Board board, Predicate<Cell> fits) => board.Grid.Count(cell => fits(cell));

    /// <summary>
    /// Asks before each step, so a condition that already holds costs no frame. After 1200 frames
    /// the test fails with the given message, rather than hanging.
    /// </summary>
    private void Until(Func<bool> reached, string otherwise)
    {
        for (var i = 0; i < 60 * 20; i++)
        {
            if (reached())
                return;
            Stage.Step();
        }

        Assert.Fail(otherwise);
    }
}
