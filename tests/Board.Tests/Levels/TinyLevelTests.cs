using System.Numerics;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Tools.LevelCheck;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Small levels that each show one thing. A comment in them names the sentence that explains it, the first swap, and
/// what the board counts after it.
/// </summary>
public sealed partial class TinyLevelTests : StageTest
{
    private const int LongestSentence = 70,
        Plays = 2;
    private const float Timeout = 60;

    public static TheoryData<string> Levels =>
        [
            .. Directory
                .GetFiles(SampleLevelTests.Folder, "*.xml")
                .Where(path => Lesson().IsMatch(File.ReadAllText(path)))
                .Select(path => Path.GetFileName(path))
                .Order(StringComparer.Ordinal),
        ];

    [Theory]
    [MemberData(nameof(Levels))]
    public void First_swap_shows_the_thing_and_a_sentence_explains_it(string name)
    {
        var file = Path.Combine(SampleLevelTests.Folder, name);
        var lesson = Lesson().Match(File.ReadAllText(file)).Groups;
        var sentence = LocaleManager.Instance.GetText(lesson["text"].Value);
        Assert.True(sentence.Length is >= 10 and <= LongestSentence, $"{lesson["text"].Value}: \"{sentence}\"");

        LevelScene.Open(file, hasLesson: false);
        Stage.Step();
        var board = Board.Instance!;
        Settle();
        Assert.Equal(0, board.Score.Points);
        Assert.False(
            Shows(board, lesson["what"].Value, lesson["value"].Value),
            $"{lesson["what"].Value} is {lesson["value"].Value} before the swap, too"
        );
        var from = BoardBuilder.CellOf(board, lesson["cell"].Value);
        var to = lesson["way"].Value switch
        {
            "up" => from.Up,
            "down" => from.Down,
            "left" => from.Left,
            _ => from.Right,
        };
        BoardInput.Instance!.AttemptSwap(from, to);
        Assert.False(InputController.IsInputEnabled, "the swap is refused");
        Settle();
        Assert.True(Shows(board, lesson["what"].Value, lesson["value"].Value), Read(board, lesson["what"].Value));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Can_be_played_to_its_end(string name)
    {
        Stage.Dispose();
        List<string> gaps = [];
        Log.Written += Note;
        try
        {
            for (var seed = 1; seed <= Plays; seed++)
                Assert.True(
                    LevelPlay.Run(Path.Combine(SampleLevelTests.Folder, name), seed).Fault is var fault
                        && fault is null,
                    $"seed {seed}: {fault}"
                );
        }
        finally
        {
            Log.Written -= Note;
        }

        Assert.Equal([], gaps.Distinct());

        void Note(LogLevel level, string text)
        {
            if (text.Contains(" has no part ", StringComparison.Ordinal))
                gaps.Add(text);
        }
    }

    /// <summary>Taps and swipes anywhere, also while things fly and fall.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Impatient_fingers_leave_the_board_sound(string name)
    {
        const float playing = 60;
        const int way = 60;
        List<string> errors = [];
        void Note(LogLevel level, string text)
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        }

        LevelScene.Open(Path.Combine(SampleLevelTests.Folder, name), hasLesson: false);
        Stage.Step();
        var board = Board.Instance!;
        var (random, input) = (new Random(1), Stage.Service<InputService>());
        Log.Written += Note;
        try
        {
            while (Stage.Time < playing && !board.IsGameOver && !board.IsWon)
            {
                var place = board.Grid.ElementAt(random.Next(board.Grid.Count())).Tile.Position;
                var start = Stage.View.ToPixel(new Vector2(place.X, place.Y));
                input.Press(0, start);
                Stage.Step();
                if (random.Next(4) > 0)
                    input.Move(
                        0,
                        start
                            + (
                                random.Next(2) == 0
                                    ? new Vector2(random.Next(2) * 2 - 1, 0)
                                    : new Vector2(0, random.Next(2) * 2 - 1)
                            ) * way
                    );
                Stage.Step();
                input.Release(0, start);
                for (var frames = random.Next(6); frames > 0; frames--)
                    Stage.Step();
            }

            if (board.IsGameOver || board.IsWon)
                return;
            Settle();
            Stage.Run(1);
            Settle();
        }
        finally
        {
            Log.Written -= Note;
        }

        Assert.Empty(errors);
        var standing = board.Grid.CellsWhere(cell => cell.Piece != null);
        Assert.Equal(standing.Count, standing.Select(cell => cell.Piece).Distinct().Count());
        // Nothing falls behind the broken panes of a bird that is not free yet.
        var empty = board
            .Grid.CellsWhere(cell => cell.IsPlayable && cell.Piece == null)
            .Except(board.Birds.BirdCells.SelectMany(bird => bird));
        Assert.Equal([], empty.Select(cell => $"{cell}"));
    }

    private static bool Shows(Board board, string what, string value)
    {
        var found = Read(board, what);
        return value[0] == '>' ? found.ToIntOrDefault(0) > value[1..].ToIntOrDefault(0) : found == value;
    }

    /// <summary>
    /// A field of the board, or after a cell the kind, a text or the tag of a part of what stands there.
    /// </summary>
    private static string Read(Board board, string what)
    {
        if (what.Split([' ', '/'], 2) is not [var cell, var part])
            return BoardBuilder.ReadField(board, what);
        var owner = BoardBuilder.TextsAt(BoardBuilder.CellOf(board, cell));
        if (part == "kind")
            return owner.Tag;
        return owner.Find(part) is not { } found ? "nothing"
            : found.Get<TextView>() is { } text ? text.Text
            : found.Tag;
    }

    private void Settle()
    {
        for (
            var end = Stage.Time + Timeout;
            (!InputController.IsInputEnabled || Board.Instance!.PendingFlights.Count > 0)
                && !Board.Instance!.IsWinSettled;
            Stage.Step()
        )
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    [GeneratedRegex(
        @"lesson (?<text>\w+): (?<cell>\d+,\d+) (?<way>up|down|left|right), then (?<what>(\d+,\d+ )?\S+) (?<value>\S+)"
    )]
    private static partial Regex Lesson();
}
