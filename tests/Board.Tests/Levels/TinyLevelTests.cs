using System.Numerics;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Tools.LevelCheck;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Small levels that each show one thing. A comment in them, like "lesson help_good_bug: 3,3 up, then 1,2/damage 1",
/// names the sentence that explains the thing, the first swap, and what must be true after it. <see cref="Read"/> says
/// what can stand there.
/// </summary>
public sealed partial class TinyLevelTests : StageTest
{
    private const int LongestSentence = 70,
        Plays = 2;
    private const float Timeout = 60,
        LongestFlight = 3;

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
        var (text, what, value) = (lesson["text"].Value, lesson["what"].Value, lesson["value"].Value);
        var sentence = LocaleManager.Instance.GetText(text);
        Assert.True(sentence.Length is >= 10 and <= LongestSentence, $"{text}: \"{sentence}\"");

        // As the level begins, nothing has happened yet.
        LevelScene.Open(file, hasLesson: false);
        Stage.Step();
        var board = Board.Instance!;
        Settle();
        Assert.Equal(0, board.Score.Points);
        Assert.False(Shows(board, what, value), $"{what} is {value} before the swap, too");

        var from = BoardBuilder.CellOf(board, lesson["cell"].Value);
        var to = lesson["way"].Value switch
        {
            "up" => from.Up,
            "down" => from.Down,
            "left" => from.Left,
            _ => from.Right,
        };
        PlayerSwap.TrySwap(from, to);
        Assert.False(InputController.IsInputEnabled, "the swap is refused");
        Settle();
        // The number on a cake falls when sweets land there, which the board doesn't wait for.
        var end = Stage.Time + LongestFlight;
        while (Stage.Time < end && !Shows(board, what, value))
            Stage.Step();
        Assert.True(
            Shows(board, what, value),
            $"{what} is {Read(board, what)} and not {value}, as the head of tests/levels/{name} says"
        );
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Can_be_played_to_its_end(string name)
    {
        Stage.Dispose();
        // The game logs it if a template lacks a part.
        List<string> gaps = [];
        Log.Written += Note;
        try
        {
            for (var seed = 1; seed <= Plays; seed++)
            {
                var play = LevelPlay.Run(Path.Combine(SampleLevelTests.Folder, name), seed);
                Assert.True(play.Fault is null, $"seed {seed}: {play.Fault}");
            }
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
        const float longestPlay = 60;
        List<string> errors = [];

        LevelScene.Open(Path.Combine(SampleLevelTests.Folder, name), hasLesson: false);
        Stage.Step();
        var board = Board.Instance!;
        var random = new Random(1);
        Log.Written += Note;
        try
        {
            while (Stage.Time < longestPlay && !board.IsGameOver && !board.IsWon)
            {
                TouchAnyCell(board, random);
                for (var frames = random.Next(6); frames > 0; frames--)
                    Stage.Step();
            }

            if (!board.IsGameOver && !board.IsWon)
            {
                Settle();
                Stage.Run(1);
                Settle();
            }
        }
        finally
        {
            Log.Written -= Note;
        }

        Assert.Empty(errors);
        if (board.IsGameOver || board.IsWon)
            return;

        // No piece stands on two cells.
        var standing = board.Grid.CellsWhere(cell => cell.Piece != null);
        Assert.Equal(standing.Count, standing.Select(cell => cell.Piece).Distinct().Count());
        // Nothing falls behind the broken panes of a bird that is not free yet.
        var empty = board.Grid.CellsWhere(cell => cell.IsPlayable && cell.Piece == null).Except(board.Birds.AllCells);
        Assert.Equal([], empty.Select(cell => $"{cell}"));

        void Note(LogLevel level, string text)
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        }
    }

    /// <summary>A tap, or three times as often a swipe in any direction.</summary>
    private void TouchAnyCell(Board board, Random random)
    {
        const int finger = 0,
            pixels = 60;
        var input = Stage.Service<InputService>();
        var place = board.Grid.ElementAt(random.Next(board.Grid.Count())).Tile.Position;
        var start = Stage.View.ToPixel(new Vector2(place.X, place.Y));

        input.Press(finger, start);
        Stage.Step();
        var isSwipe = random.Next(4) > 0;
        if (isSwipe)
        {
            var isSideways = random.Next(2) == 0;
            var way = random.Next(2) == 0 ? -pixels : pixels;
            input.Move(finger, start + (isSideways ? new Vector2(way, 0) : new Vector2(0, way)));
        }

        Stage.Step();
        input.Release(finger, start);
    }

    /// <param name="value">What is to be read there; ">500" for any number above 500.</param>
    private static bool Shows(Board board, string what, string value)
    {
        var found = Read(board, what);
        return value[0] == '>' ? found.ToIntOrDefault(0) > value[1..].ToIntOrDefault(0) : found == value;
    }

    /// <param name="what">A field of the board ("takenJams"), or something on a cell: the kind of what stands there
    /// ("0,3 kind"), or one of its parts ("0,3 health", "2,2/ring/bomb1/counter"). After the cell a blank means the same
    /// as "/".</param>
    private static string Read(Board board, string what)
    {
        var beginsWithCell = char.IsDigit(what[0]);
        if (!beginsWithCell)
            return NamedFields.Read(board, what);
        var endOfCell = what.IndexOfAny([' ', '/']);
        var (cell, part) = (what[..endOfCell], what[(endOfCell + 1)..]);
        var owner = BoardBuilder.TextsAt(BoardBuilder.CellOf(board, cell));
        if (part == "kind")
            return owner.Tag;
        return owner.Find(part) is not { } found ? "nothing"
            : found.Get<TextView>() is { } text ? text.Text
            : found.Tag;
    }

    /// <summary>
    /// Runs the game until the player may move again and nothing flies any more, or the level is won.
    /// </summary>
    private void Settle()
    {
        var end = Stage.Time + Timeout;
        while (!IsAtRest(Board.Instance!))
        {
            Assert.True(Stage.Time < end, "the input stays shut");
            Stage.Step();
        }

        static bool IsAtRest(Board board) =>
            board.IsWinFinal || (InputController.IsInputEnabled && board.PendingFlights.CountFlying() == 0);
    }

    [GeneratedRegex(
        @"lesson (?<text>\w+): (?<cell>\d+,\d+) (?<way>up|down|left|right), then (?<what>(\d+,\d+ )?\S+) (?<value>\S+)"
    )]
    private static partial Regex Lesson();
}
