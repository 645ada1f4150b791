using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Every lesson of content/data/Lessons.json must fit the board of its level. See content/levels/LESSONS.md.
/// </summary>
public sealed class LessonDataTests : StageTest
{
    /// <summary>LESSON_SEEDS=200 plays each lesson on so many boards.</summary>
    private static readonly int Seeds = int.TryParse(Environment.GetEnvironmentVariable("LESSON_SEEDS"), out var seeds) ? seeds : 3;

    /// <summary>What the swap makes where it ends, for the lessons that promise something; the others make nothing there.</summary>
    private static readonly Dictionary<string, int[]> Made = new()
    {
        ["first-swap"] = [],
        ["four-in-a-row"] = [ObjectKind.StripeUp, ObjectKind.StripeSide],
        ["corner"] = [ObjectKind.Wrapper],
        ["square"] = [ObjectKind.RocketSquare],
        ["five-in-a-row"] = [ObjectKind.ColourBomb],
        ["positive-areas"] = [ObjectKind.StripeUp, ObjectKind.StripeSide],
    };

    /// <summary>What grows with the swap, for the lessons that show how.</summary>
    private static readonly Dictionary<string, Func<GamePlay, int>> Won = new()
    {
        ["jelly"] = board => -board.Jelly.Left,
        ["biscuits"] = board => -board.Stones.Left,
        ["wires"] = board => -Count(board, cell => CellCode.IsWired(cell._BlockType)),
        ["layers"] = board => -Count(board, cell => cell._BlockType == 16),
        ["clouds"] = board => -Count(board, cell => cell._BlockType is >= CellCode.FirstCloud and <= CellCode.LastCloud),
        ["frozen-fruit"] = board => board.FrozenFruits.FrozenFruitCounter,
        ["licorice"] = board => board.Licorices.ObjectBreakCounter,
        ["honey-jars"] = board => -HitsLeft(board, ObjectKind.CollectorJar),
        ["birds"] = board => -board.Birds.princessCounter,
        ["mines"] = board => -HitsLeft(board, ObjectKind.Mine),
        ["wobble-toys"] = board => board.WobbleToys.objBCounter,
        ["flowers"] = board => Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.CookieDoll)) - 4 * board.Flowers.spObjCounter,
        ["gift-boxes"] = board => board.GiftBoxes.giftCounter,
        ["ovens"] = board => board.Ovens.EMOpenCloseCounter,
        ["butterflies"] = board => board.Butterflies.butterflyObjCounter,
        ["big-worms"] = board => -(board.BigWorms.ringggWormBlocksList[0][0]._Block.CountOf("health") ?? 0),
        ["keys"] = board => -HitsLeft(board, ObjectKind.Lock),
        ["pineapples"] = board => board.FruitSlicers.PineAppleCounter,
        ["cages"] = board => board.Cages.openCloseCounter + Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.Cage) && cell._Candy!.CountOf("status") > 0),
        ["jam-slices"] = board => board.JamSlices.JamSliceCounter,
        ["rocket-boxes"] = board => -HitsLeft(board, ObjectKind.RocketBox),
        ["party-packs"] = board => -HitsLeft(board, ObjectKind.PartyPack),
        ["colour-shells"] = board => board.Licorices.ColodShellCounter,
        ["fruit"] = board => -Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.Ingredient)),
        ["pretzels"] = board => board.PretzelJars.jarCounter - HitsLeft(board, ObjectKind.CollectorJar),
        ["cookie-jars"] = board => board.CookieJars.cookieCounter,
        ["trays"] = board => -board.Trays.flowerContainer.Sum(tray => tray.CountOf("hide") ?? 0),
        ["boss"] = board => (int)board.Boss.DamageInMove,
        ["ice-bags"] = board => -HitsLeft(ObjectKind.ColourDiamond, Lit("ice-bags")),
        ["honeycombs"] = board => -board.Honeycombs.shapedHCList.Where(comb => comb._ShapeBlocks.TrueForAll(Lit("honeycombs").Contains)).Sum(comb => comb._Count),
        ["cakes"] = board => -board.Rings.groupOfRinggg.Sum(ring => ring._ElementCount.Sum()),
        // Spraying gives more points than a match.
        ["paint-pots"] = board => board.Score.Points / 500,
        ["honey-bees"] = board => -HitsLeft(board, ObjectKind.HoneyBee),
        ["power-glasses"] = board => -Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.PowerGenerator)),
        ["yogurt-machines"] = board => 100 * board.IceCreamMachines.icecreamCounter + 10 * Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.IceCreamCup))
            + board.IceCreamMachines.iceCreamFillerContainer.Count(machine => machine.Require("IceCreamFillerMachine/img-red-light").ActiveSelf),
        ["doughnuts"] = board => -Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.DoughnutBox)),
        ["popsicles"] = board => -HealthOf(board.Popsicles.iceCreamBlocksList),
        ["power-breakers"] = board => Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.PowerBreaker), cell => cell._Candy!.CountOf("health") ?? 0),
        ["big-bombs"] = board => -HealthOf(board.BigBombs.bigBombBlocksList),
        ["bears"] = PaperTorn,
        ["spreading-jam"] = board => -Count(board, cell => cell._BlockType is >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam),
        ["cones"] = board => -board.Cones.coneBlocksList.Sum(cells => cells.Count),
        ["mysteries"] = board => -Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.Mystery)),
        ["counters"] = board => -Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.Counter)),
        ["bomb-rings"] = board => -board.BigBombRings.newgroupOfRinggg.Sum(ring => ring._ElementCount.Sum()),
        ["locker-cakes"] = board => -Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.LockerCake)),
        ["candy-bags"] = board => board.CandyBags.candyBagCounter - Count(board, cell => GamePlay.HoldsKind(cell, ObjectKind.CandyBag), cell => cell._Candy!.CountOf("health") ?? 0),
        ["hidden-sweets"] = PaperTorn,
        ["spiders"] = HitsOnBugs,
        ["rainbow-rings"] = board => -(board.Grid.CellAt(2, 4)!._Candy!.Require("RainbowGen").TagNumber()),
        ["jelly-monsters"] = board => board.JellyMonsters.movingObjectCounter,
        ["good-bugs"] = HitsOnBugs,
        ["bad-bugs"] = HitsOnBugs,
        ["caged-worms"] = board => -(board.BigWorms.ringggWormBlocksList[0][0]._Block.Find("ring/MainCage")?.TagNumber() ?? 0),
    };

    /// <summary>What the board must show for the lessons that only tell something.</summary>
    private static readonly Dictionary<string, Func<GamePlay, HelpContent, bool>> Shown = new()
    {
        ["first-star"] = (board, _) => board.Goals.IsOpen(Objective.Score) && board.Read("starTarget").StartsWith($"{board.Score.Target},", StringComparison.Ordinal),
        ["sticks"] = (board, _) => board.Sticks.All.Count > 0,
        ["clock"] = (board, _) => board.LevelClock.IsTimed,
        ["arrows"] = (board, step) => ReadHelp.GetBlocksFromBoard(step.BlockHLlist).All(board.PlusCells.PlusPowerBlocks.Contains),
        ["extra-time"] = (_, step) => ReadHelp.GetBlocksFromBoard(step.CandyHLlist).All(cell => cell._Candy!.IsKind(ObjectKind.ExtraTime)),
        ["teleports"] = (board, _) => board.Teleports.teleportColumns.Count > 0,
        ["wafers"] = (_, step) => ReadHelp.GetBlocksFromBoard(step.BlockHLlist)
            .All(cell => cell._BlockType is >= CellCode.FirstThreeLayer and <= CellCode.LastVacantThreeLayer),
        ["snow"] = (board, _) => board.Goals.IsOpen(Objective.BossHealth) && board.Read("bossAttackInterval") is [> '0', ..],
        ["worms"] = (board, step) => board.Goals.IsOpen(Objective.BossHealth) && board.Worms.wormsBlocksList[0].SequenceEqual(ReadHelp.GetBlocksFromBoard(step.BlockHLlist)),
        ["belts"] = (board, step) => board.Conveyors.Rows.Exists(row => row.Id == ReadHelp.GetBlocksFromBoard(step.BlockHLlist)[0]._RowID),
        ["frogs"] = (board, _) => board.FromTop.Ids.Contains(FromTopId.Frog),
    };

    private static readonly MainHelp Lessons = MainHelp.Parse("Lessons");

    /// <summary>Those about powers need the bar: see <see cref="PowerLessonTests"/>.</summary>
    public static TheoryData<int> Levels => [.. Lessons.ListOfHelpDetails.Where(lesson => !lesson._HelpContent.Exists(step => step.Power > 0)).Select(lesson => lesson.LevelNo)];

    [Theory]
    [InlineData("6", "target star-panel score")]
    [InlineData("21", "back icon-moves Text-Moves moves")]
    public void A_lesson_about_the_head_of_the_screen_leaves_it_in_the_light(string level, string parts)
    {
        GameStart.OpenLevel(level);
        for (var end = Stage.RealTime + 30; (GamePlay.instance == null || GamePlay.instance.Object.Get<ReadHelp>() == null) && Stage.RealTime < end;) Stage.Step();
        Stage.Run(1);
        Assert.All(parts.Split(' '), part => Assert.Equal(SceneLayers.Lifted, GamePlayUI.instance!.TopPanel!.Require("Main-Panel/" + part).Layer));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_lesson_fits_its_board(int level)
    {
        var lesson = Assert.Single(Lessons.ListOfHelpDetails, lesson => lesson.LevelNo == level);
        Assert.Equal(lesson._HelpContent.Count, lesson.Step);
        foreach (var step in lesson._HelpContent)
        {
            var number = lesson._HelpContent.IndexOf(step) + 1;
            Assert.True(!step.isTextBox || LocaleManager.instance.GetTextFromID(step._TextBox.TextID).Length > 0,
                $"Step {number}: content/strings has no text \"{step._TextBox.TextID}\"");
            Assert.True(step.isSkipButton || !(step.isHint || step.Mode == HelpMode.tap), $"Step {number} needs a button");
            Assert.True(!step.isHint || number == lesson.Step, $"Step {number}: OK ends the lesson, so a hint comes last");
            Assert.True(!step.isHandAnim || step.isTextBox, $"Step {number}: the hand comes out of a text box");
        }

        for (var seed = 1; seed <= Seeds; seed++) Play(lesson, seed);
    }

    /// <summary>Does what the hand shows, step by step.</summary>
    private void Play(HelpDetails lesson, int seed)
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { Seed = seed });
        LevelScene.Open(lesson.LevelNo.ToString(CultureInfo.InvariantCulture));
        Stage.Run(0.1f);
        var board = GamePlay.instance!;
        var screen = GamePlayUI.instance!;
        for (var number = 1; number <= lesson.Step; number++)
        {
            var where = $"Level {lesson.LevelNo}, seed {seed}, step {number}";
            Until(() => BlackBgHelp.instance != null && InputController.canInput, where + " does not begin");
            Assert.Equal(number, board.CurrentHelpStep);
            Stage.Run(1);
            var step = lesson._HelpContent[number - 1];
            foreach (var name in $"{step.CandyHLlist},{step.BlockHLlist},{step.WorkBlocks}".Split(',').Where(name => name.Length > 0))
                Assert.True(ReadHelp.GetBlocksFromBoard(name) is [var cell]
                    && (cell._BlockType >= CellCode.FirstCell || board.PlusCells.PlusPowerBlocks.Contains(cell)), $"{where}: there is no cell {name}");
            if (step.isHint || step.Mode == HelpMode.tap)
            {
                Assert.True(Shown[lesson.HelpName](board, step), $"{where}: the board does not show what the text says");
                Stage.FindFirst<ReadHelp>()!.finishThisHelp();
                break;
            }

            var work = ReadHelp.GetBlocksFromBoard(step.WorkBlocks);
            Assert.True(work.Count >= 2 && work[0]._AdjacentBlocks.Contains(work[1]), $"{where}: the first two work cells are no neighbours");
            var (moves, before) = (screen.moveCount, Won.GetValueOrDefault(lesson.HelpName)?.Invoke(board));
            GamePlayInput.instance!.swipeChecking(work[0], work[1]);
            Assert.False(InputController.canInput, $"{where}: {work[0]} and {work[1]} cannot be swapped");
            if (Made.TryGetValue(lesson.HelpName, out var kinds))
            {
                // It may fall at once.
                List<int> made = [];
                for (var i = 0; i < 50 && made.Count == 0; i++, Stage.Step())
                    made = [.. work.Take(2).Where(cell => cell._Candy != null).Select(cell => cell._Candy!.Kind()).Where(kind => kind != ObjectKind.Candy)];
                Assert.True(kinds.Length == 0 ? made.Count == 0 : made is [var kind] && kinds.Contains(kind),
                    $"{where}: the swap makes {(made.Count == 0 ? "nothing" : string.Join(" and ", made))}");
            }

            Until(() => screen.moveCount != moves || (InputController.canInput && screen.moveCount == moves), where + " does not end");
            Assert.True(screen.moveCount < moves, $"{where}: the swap of {work[0]} and {work[1]} makes no match");
            // What the machines and creatures do comes after the move.
            Until(() => board.gameComplete || (InputController.canInput && (number == lesson.Step ? IsOver() : BlackBgHelp.instance != null && board.CurrentHelpStep > number)),
                where + ": the player cannot go on");
            Assert.True(before is null || Won[lesson.HelpName](board) > before, $"{where}: the swap does not do what the text says");
        }

        Until(() => board.gameComplete || (InputController.canInput && IsOver()), $"Level {lesson.LevelNo}, seed {seed}: the player cannot go on after the lesson");
        Assert.False(screen.isHelpOnScreen);
    }

    private bool IsOver() => BlackBgHelp.instance == null && Stage.FindFirst<ReadHelp>() == null;

    /// <summary>Where several could take the sweets, the player must see the one that does.</summary>
    private static List<BlockManager> Lit(string lesson) =>
        ReadHelp.GetBlocksFromBoard(Lessons.ListOfHelpDetails.Single(one => one.HelpName == lesson)._HelpContent[0].BlockHLlist);

    /// <summary>Of all objects of a kind: what their counts still ask for.</summary>
    private static int HitsLeft(GamePlay board, int kind) => HitsLeft(kind, board.Grid);

    private static int HitsLeft(int kind, IEnumerable<BlockManager> cells) => cells.Where(cell => GamePlay.HoldsKind(cell, kind))
        .Sum(cell => cell._Candy!.CountOf("hide") ?? cell._Candy!.CountOf("main") ?? cell._Candy!.CountOf("Rocket/Badge/count") ?? 0);

    private static int HealthOf(List<List<BlockManager>> groups) => groups.Sum(cells => cells is [var first, ..] ? first._Block.CountOf("health") ?? 0 : 0);

    /// <summary>A second hit chases them off.</summary>
    private static int HitsOnBugs(GamePlay board) => board.Creatures.bugContainer.Sum(bug => (bug.CountOf("damage") ?? 0) - 2);

    private static int PaperTorn(GamePlay board) => -board.Grid.Sum(cell => cell._Block == null ? 0 : cell._Block.Get<HiddenObjScript>()?.layer ?? 0);

    private static int Count(GamePlay board, Predicate<BlockManager> fits, Func<BlockManager, int> worth) =>
        board.Grid.Where(cell => fits(cell)).Sum(worth);

    private static int Count(GamePlay board, Predicate<BlockManager> fits) => board.Grid.Count(cell => fits(cell));

    private void Until(Func<bool> reached, string otherwise)
    {
        for (var i = 0; i < 60 * 20; i++)
        {
            if (reached()) return;
            Stage.Step();
        }

        Assert.Fail(otherwise);
    }
}
