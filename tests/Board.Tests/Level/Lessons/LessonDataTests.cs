/*
 * Checks the lessons in two ways: the data of each step by itself, then the whole lesson played on
 * the level it belongs to. A_lesson_fits_its_board does the first and calls Play once for each
 * seed; Play opens the level on a fresh stage and takes the steps in order, either checking what
 * the board shows or making the swap. What a lesson must bring about is looked up in
 * TaughtOutcomes by the lesson's name. Waiting goes through Until, which steps the stage until a
 * condition holds, so the board is read only once it has reached the expected state.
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
        // The board is missing until the level has opened, so it is tested for null before its
        // runner is looked up.
        Until(
            () => Board.Instance != null && Board.Instance.Object.Get<LessonRunner>() != null,
            "The lesson does not begin"
        );
        Stage.Run(1);
        Assert.All(parts.Split(' '), part =>
            Assert.Equal(SceneLayers.Lifted, LevelScreen.Instance!.TopPanel!.Require("Main-Panel/" + part).Layer)
        );
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_lesson_fits_its_board(int level)
    {
        // This fails as well if two lessons share a level number.
        var lesson = Assert.Single(Lessons.All, lesson => lesson.LevelNo == level);
        // StepCount is a value of its own in the lesson, and Play and Swap go by it to find the
        // last step. If it were larger than the list, Play would index past its end; if smaller,
        // steps would go unplayed.
        Assert.Equal(lesson.Steps.Count, lesson.StepCount);
        foreach (var step in lesson.Steps)
        {
            var number = lesson.Steps.IndexOf(step) + 1;
            Assert.True(
                !step.HasTextBox || LocaleManager.Instance.GetText(step.TextBox.TextId).Length > 0,
                $"Step {number}: content/strings has no text \"{step.TextBox.TextId}\""
            );
            Assert.True(
                step.HasSkipButton || !(step.IsHint || step.Mode == LessonMode.Tap),
                $"Step {number} needs a button"
            );
            Assert.True(
                !step.IsHint || number == lesson.StepCount,
                $"Step {number}: OK ends the lesson, so a hint comes last"
            );
            Assert.True(!step.HasHand || step.HasTextBox, $"Step {number}: the hand comes out of a text box");
        }

        for (var seed = 1; seed <= Seeds; seed++)
            Play(lesson, seed);
    }

    /// <summary>Does what the hand shows, step by step.</summary>
    private void Play(Lesson lesson, int seed)
    {
        // Each seed gets its own stage, so nothing of the board before it carries over. The
        // messages name the seed, so that a failing board can be played again.
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { Seed = seed });
        LevelScene.Open(lesson.LevelNo.ToString(CultureInfo.InvariantCulture));
        Stage.Run(0.1f);
        var board = Board.Instance!;
        for (var number = 1; number <= lesson.StepCount; number++)
        {
            var where = $"Level {lesson.LevelNo}, seed {seed}, step {number}";
            Until(() => LessonDarkness.Instance != null && InputController.IsInputEnabled, where + " does not begin");
            Assert.Equal(number, board.LessonCourse.StepNumber);
            Stage.Run(1);

            var step = lesson.Steps[number - 1];
            AssertCellsExist(step, where);
            if (step.IsHint || step.Mode == LessonMode.Tap)
            {
                // Every lesson with a hint or tap step needs an entry in Shown, while Progress and
                // SpecialsMade may lack one.
                Assert.True(
                    TaughtOutcomes.Shown[lesson.Name](board, step),
                    $"{where}: the board does not show what the text says"
                );
                Stage.FindFirst<LessonRunner>()!.FinishLesson();
                break;
            }

            Swap(lesson, number, where);
        }

        // A won level counts as the end too, even if input stays off.
        Until(
            () => board.IsWon || (InputController.IsInputEnabled && IsOver()),
            $"Level {lesson.LevelNo}, seed {seed}: the player cannot go on after the lesson"
        );
        Assert.False(LevelScreen.Instance!.IsHelpOpen);
    }

    private static void AssertCellsExist(LessonStep step, string where)
    {
        // An empty list leaves an empty name, which is dropped below: "1_1", "" and "2_1" join to
        // "1_1,,2_1".
        var names = $"{step.BrightSweets},{step.BrightTiles},{step.WorkCells}".Split(',');
        foreach (var name in names.Where(name => name.Length > 0))
        {
            // Cells with arrows hold no sweets, and count as holes.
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
        // Find returns cells in board order, not as written: "2_2,2_1" gives 2,1 first.
        var work = LessonCells.Find(lesson.Steps[number - 1].WorkCells);
        Assert.True(
            work.Count >= 2 && work[0].Neighbours.Contains(work[1]),
            $"{where}: the first two work cells are no neighbours"
        );

        // Moves and progress are read before the swap, as the checks below compare against them.
        var moves = screen.MovesLeft;
        var progress = TaughtOutcomes.Progress.GetValueOrDefault(lesson.Name);
        var before = progress?.Invoke(board);
        PlayerSwap.TrySwap(work[0], work[1]);
        // Input that goes off at once is the sign that the swap was accepted.
        Assert.False(InputController.IsInputEnabled, $"{where}: {work[0]} and {work[1]} cannot be swapped");
        if (TaughtOutcomes.SpecialsMade.TryGetValue(lesson.Name, out var kinds))
            AssertSwapMakes(kinds, work, where);

        // The swap has cost a move, or was taken back.
        Until(() => screen.MovesLeft != moves || InputController.IsInputEnabled, where + " does not end");
        // If input came back with the moves unchanged, the swap was undone.
        Assert.True(screen.MovesLeft < moves, $"{where}: the swap of {work[0]} and {work[1]} makes no match");

        // Machines and creatures act after the move. Then the next step begins, or the lesson is over.
        Until(
            () => board.IsWon || (InputController.IsInputEnabled && IsStepOver()),
            where + ": the player cannot go on"
        );
        Assert.True(progress is null || progress(board) > before, $"{where}: the swap does not do what the text says");

        // After the last step no higher number can come, so the lesson itself must be gone. Before
        // that, the darkness must be there again with a later step.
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
        for (var frame = 0; frame < 50 && made.Count == 0; frame++)
        {
            var pieces = work.Take(2).Where(cell => cell.Piece != null).Select(cell => cell.Piece!.Kind());
            // The list is filled before the stage steps, so it holds what lay on the two cells in
            // this frame.
            made = [.. pieces.Where(kind => kind != PieceKind.Sweet)];
            Stage.Step();
        }

        // With no kinds given, all 50 frames must pass without a special sweet. Otherwise the
        // first frame that shows any must show exactly one, so two at once fail.
        var isRight = kinds.Length == 0 ? made.Count == 0 : made is [var kind] && kinds.Contains(kind);
        Assert.True(isRight, $"{where}: the swap makes {(made.Count == 0 ? "nothing" : string.Join(" and ", made))}");
    }

    private bool IsOver() => LessonDarkness.Instance == null && Stage.FindFirst<LessonRunner>() == null;

    private void Until(Func<bool> reached, string otherwise)
    {
        // The condition is tested before each step, so one that already holds costs no frame.
        // After 1200 steps the test fails instead of hanging.
        for (var i = 0; i < 60 * 20; i++)
        {
            if (reached())
                return;
            Stage.Step();
        }

        Assert.Fail(otherwise);
    }
}
