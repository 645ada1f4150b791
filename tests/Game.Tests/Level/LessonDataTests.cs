/*
 * Checks each lesson twice: first the form of its steps, then by playing them on the real board
 * with several seeds, since a lesson must not depend on how the board happens to be filled. Play
 * makes the swap that each step asks for and waits for its match before the next step. Steps are
 * numbered from 1, as the board counts them, while their list begins at 0.
 */
using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Every lesson of content/data/Lessons.json must fit the board of its level. See content/levels/LESSONS.md.
/// </summary>
public sealed class LessonDataTests : StageTest
{
    private const int Seeds = 3;

    private static readonly MainHelp Lessons = MainHelp.Parse("Lessons");

    public static TheoryData<int> Levels => [.. Lessons.ListOfHelpDetails.Select(lesson => lesson.LevelNo)];

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_lesson_fits_its_board(int level)
    {
        // Two lessons for one level fail here, as nothing could tell which of them is meant.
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
        // A fresh stage for each seed, so the board is filled from that seed and nothing is left
        // of the play before.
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
            // Empty lists leave empty pieces between the commas, which are dropped. Each remaining
            // name must lead to exactly one cell, either a real cell of the board or one of its
            // plus power blocks.
            foreach (var name in $"{step.CandyHLlist},{step.BlockHLlist},{step.WorkBlocks}".Split(',').Where(name => name.Length > 0))
                Assert.True(ReadHelp.GetBlocksFromBoard(name) is [var cell]
                    && (cell._BlockType >= CellCode.FirstCell || board.PlusPowerBlocks.Contains(cell)), $"{where}: there is no cell {name}");
            // These steps ask for no swap, so the play ends with the first of them.
            if (step.isHint || step.Mode == HelpMode.tap) break;

            var work = ReadHelp.GetBlocksFromBoard(step.WorkBlocks);
            Assert.True(work.Count >= 2 && work[0]._AdjacentBlocks.Contains(work[1]), $"{where}: the first two work cells are no neighbours");
            // Remembered because a lower count is the proof of a match: a swap that is turned back
            // leaves it as it was.
            var moves = screen.moveCount;
            GamePlayInput.instance!.swipeChecking(work[0], work[1]);
            // Must come before the wait. Were the input still open, the wait would end at once,
            // with the count unchanged.
            Assert.False(InputController.canInput, $"{where}: {work[0]} and {work[1]} cannot be swapped");
            // Ends either with a changed count or with the input open again at the same count,
            // which means that the swap came to nothing.
            Until(() => screen.moveCount != moves || (InputController.canInput && screen.moveCount == moves), where + " does not end");
            Assert.True(screen.moveCount < moves, $"{where}: the swap of {work[0]} and {work[1]} makes no match");
        }
    }

    private void Until(Func<bool> reached, string otherwise)
    {
        // Gives up after 1200 steps. The condition is asked before each step, so one that already
        // holds costs no time.
        for (var i = 0; i < 60 * 20; i++)
        {
            if (reached()) return;
            Stage.Step();
        }

        Assert.Fail(otherwise);
    }
}
