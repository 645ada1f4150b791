/*
 * Reads the lesson comment in each small level, makes the swap it names and compares one value of
 * the board before and after. A second test plays the same levels to their end with different
 * seeds. Settle stands between the steps, because a value read while pieces still move would prove
 * nothing.
 */
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Tools.LevelCheck;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Small levels that each show one thing. A comment in them names the sentence that explains it, the first swap, and what the
/// board counts after it.
/// </summary>
public sealed partial class TinyLevelTests : StageTest
{
    private const int LongestSentence = 70, Plays = 2;
    private const float Patience = 60;

    /// <summary>
    /// Files without a lesson comment are left out. The fixed order keeps the list the same on
    /// every system.
    /// </summary>
    public static TheoryData<string> Levels =>
        [.. Directory.GetFiles(SampleLevelTests.Folder, "*.xml").Where(path => Lesson().IsMatch(File.ReadAllText(path))).Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

    [Theory]
    [MemberData(nameof(Levels))]
    public void First_swap_shows_the_thing_and_a_sentence_explains_it(string name)
    {
        var file = Path.Combine(SampleLevelTests.Folder, name);
        var lesson = Lesson().Match(File.ReadAllText(file)).Groups;
        Assert.InRange(LocaleManager.instance.GetTextFromID(lesson["text"].Value).Length, 10, LongestSentence);

        LevelScene.Open(file, hasLesson: false);
        Stage.Step();
        var board = GamePlay.instance!;
        Settle();
        // The value must not be there already, or the check after the swap would pass without
        // showing anything.
        Assert.NotEqual(lesson["value"].Value, Read(board, lesson["field"].Value));
        var from = BoardBuilder.CellOf(board, lesson["cell"].Value);
        var to = lesson["way"].Value switch
        {
            "up" => from._UpAdjacentBlock,
            "down" => from._DownAdjacentBlock,
            "left" => from._LeftAdjacentBlock,
            _ => from._RightAdjacentBlock,
        };
        // Set by hand, because the swap is handed over directly and no finger has given a
        // direction. Two cells in the same column make it vertical.
        board.TouchSwipeDirection = from._ColumnID == to!._ColumnID ? GamePlay.VerticalSwipe : GamePlay.HorizontalSwipe;
        GamePlayInput.instance!.swipeChecking(from, to);
        // Also guards the wait below, which would return at once if the input were still open.
        Assert.False(InputController.canInput, "the swap is refused");
        Settle();
        Assert.Equal(lesson["value"].Value, Read(board, lesson["field"].Value));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Can_be_played_to_its_end(string name)
    {
        Stage.Dispose();
        for (var seed = 1; seed <= Plays; seed++)
            Assert.True(LevelPlay.Run(Path.Combine(SampleLevelTests.Folder, name), seed).Fault is var fault && fault is null, $"seed {seed}: {fault}");
    }

    /// <summary>A field of the board, or as "2,3/health" a text on a cell.</summary>
    private static string Read(GamePlay board, string what) => what.Split('/', 2) is [var cell, var text]
        ? BoardBuilder.CellOf(board, cell)._Block.TextOf(text)!.Text
        : BoardBuilder.ReadField(board, what);

    private void Settle()
    {
        // A finished level may keep the input shut, so the end of the level stops the wait too.
        // The limit counts the stage's time, not that of the machine.
        for (var end = Stage.Time + Patience; !InputController.canInput && !GamePlay.instance!.askedOnce; Stage.Step())
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    /// <summary>
    /// Fits, for example, "lesson Ice: 2,3 up, then 2,4/health 1": the text's name, the cell, the
    /// way, the field and its value after the swap.
    /// </summary>
    [GeneratedRegex(@"lesson (?<text>\w+): (?<cell>\d+,\d+) (?<way>up|down|left|right), then (?<field>\S+) (?<value>\S+)")]
    private static partial Regex Lesson();
}
