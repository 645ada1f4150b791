using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Plays levels of the game from their start to their result. The player also pauses, turns the window and swipes when
/// they should not. Whenever they have the board, it must look as it is. CAMPAIGN=20 plays each of the first forty
/// levels on so many boards; otherwise only four of them are played.
/// </summary>
public sealed class CampaignTests : StageTest
{
    private const int Levels = 40;

    /// <summary>Seconds that a level may last, and that the input may stay shut.</summary>
    private const float LongestLevel = 900,
        LongestShow = 60;

    /// <summary>What the game has reported, apart from mere information.</summary>
    private readonly List<string> complaints = [];

    /// <summary>Levels, and seeds of their boards.</summary>
    public static TheoryData<int, int> Plays
    {
        get
        {
            TheoryData<int, int> plays = [];
            if (int.TryParse(Environment.GetEnvironmentVariable("CAMPAIGN"), out var boards))
                for (var play = 0; play < boards * Levels; play++)
                    plays.Add(play % Levels + 1, play / Levels + 1);
            else
                // A sample; any other levels and boards would do.
                foreach (var level in (int[])[7, 13, 25, 28])
                    plays.Add(level, 3);
            return plays;
        }
    }

    [Theory]
    [MemberData(nameof(Plays))]
    public void A_level_can_be_played_to_its_end(int level, int seed)
    {
        var random = new Random(seed * 100 + level);
        Stage.Random = new Random(random.Next());
        Log.Written += Note;
        try
        {
            // The first level only opens the game's windows.
            GameStart.OpenLevel("1");
            Stage.Run(12);
            UserProfile.SetCurrentLevel(level);
            UserProfile.SetLastUnlockedLevel(Levels);
            LevelLaunch.Open(boosts: [], crownPowers: []);
            Play(random);
        }
        catch (Xunit.Sdk.XunitException fault)
        {
            var cells = Board.Instance == null ? [] : Board.Instance.Grid.Rows;
            var board = string.Join(
                '\n',
                cells.Select(row => string.Join(' ', row.Select(cell => CasePiece.Write(cell).PadRight(4))))
            );
            Assert.Fail(
                $"Level {level}, seed {seed}, {Stage.Time:0.0} s: {fault.Message}\n{board}\nRunning: {string.Join(", ", Stage.Waiting)}"
            );
        }
        finally
        {
            Log.Written -= Note;
        }
    }

    [Fact]
    public void The_window_can_be_turned_while_a_board_with_areas_comes_in()
    {
        Log.Written += Note;
        GameStart.OpenLevel("51");
        Stage.Run(1);
        Stage.View.Resize(1136, 640);
        Stage.Run(8);
        Log.Written -= Note;
        Assert.Empty(complaints);
        Assert.All(Board.Instance!.PositiveAreas.Cells, cell =>
            Assert.True(cell.Tile.Require(PositiveAreas.Glitter).ActiveInTree)
        );
    }

    private void Play(Random random)
    {
        var player = new SimplePlayer(Stage, random) { UsesPowers = random.Next(2) == 0 };
        // The game stands still while a player is asked for stars.
        Online.Switches.StarsGiven = 5;
        var start = Stage.Time;
        var lastOpen = Stage.Time;
        while (player.Seen.Count == 0 || player.Seen[^1] is not (ScreenNames.LevelComplete or ScreenNames.LevelFail))
        {
            Assert.True(Stage.Time - start < LongestLevel && Stage.Time - lastOpen < LongestShow, "it does not end");
            Stage.Step();
            Assert.Empty(complaints);
            if (random.Next(20) == 0)
                SwipeWildly(random);
            if (!InputController.IsInputEnabled)
                continue;
            lastOpen = Stage.Time;
            if (HasPlayerTheBoard)
            {
                AssertShownAsItIs(Board.Instance!);
                // The player takes some time to think.
                if (random.Next(3) > 0)
                    continue;
            }

            if (random.Next(12) > 0)
                player.Act();
            else if (random.Next(2) == 0)
                Stage.Service<InputService>().Back();
            else
                Stage.View.Resize(Stage.View.IsPortrait ? 1136 : 640, Stage.View.IsPortrait ? 640 : 1136);
        }
    }

    private static bool HasPlayerTheBoard =>
        Board.Instance != null
        && Board.Instance.AcceptsMoves
        && ScreenStack.Instance.PeekScreenName() == ScreenNames.Level
        && !LevelScreen.Instance!.IsGamePaused;

    private void SwipeWildly(Random random)
    {
        if (
            Board.Instance == null
            || Board.Instance.Grid.IsEmpty
            || ScreenStack.Instance.PeekScreenName() != ScreenNames.Level
        )
            return;
        var row = Board.Instance.Grid.Rows[random.Next(Board.Instance.Grid.RowCount)];
        var place = row[random.Next(row.Count)].Tile.Position;
        var start = Stage.View.ToPixel(new Vector2(place.X, place.Y));
        var input = Stage.Service<InputService>();
        input.Press(0, start);
        Stage.Step();
        input.Move(0, start + new Vector2(random.Next(-70, 70), random.Next(-70, 70)));
        Stage.Step();
        input.Release(0, start);
        Stage.Step();
    }

    /// <summary>
    /// The number of moves and each sweet are seen as the board has them, and nothing hangs in the air.
    /// </summary>
    private void AssertShownAsItIs(Board board)
    {
        var screen = LevelScreen.Instance!;
        var left = board.LevelClock.IsTimed ? board.LevelClock.SecondsLeft : screen.MovesLeft;
        // Bought moves are counted up one by one, once they have flown there.
        if (!screen.MovesBadge.IsShown && !Stage.Waiting.Contains("LevelScreen.CountUpMoves"))
            Assert.Equal(left.ToString(CultureInfo.InvariantCulture), screen.MovesText!.Text);
        HashSet<SceneObject> seen = [];
        foreach (var cell in board.Grid.Where(cell => !cell.IsHole))
        {
            if (cell.Piece == null)
            {
                var couldFall = cell.IsPlayable && Above(cell).Any(other => other.IsPlayable && HoldsSweet(other));
                Assert.False(couldFall, $"nothing has fallen to {cell}");
                continue;
            }

            var piece = cell.Piece;
            Assert.True(seen.Add(piece), $"the sweet on {cell} stands on another cell too");
            Assert.True(
                piece.ActiveInTree && (!piece.IsKind(PieceKind.Sweet) || piece.Require<SpriteView>().Enabled),
                $"the sweet on {cell} is not seen"
            );
            Assert.True(
                Tween.IsMoving(piece) || Vector2.Distance(Flat(piece), Flat(cell.Tile)) < 0.02f,
                $"the sweet on {cell} is drawn at {piece.LocalPosition}"
            );
        }
    }

    private static bool HoldsSweet(Cell cell) => cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet);

    /// <summary>The three cells of the row above, from which a sweet can fall to this one.</summary>
    private static IEnumerable<Cell> Above(Cell cell) =>
        new[] { -1, 0, 1 }.Select(side => Board.Instance!.Grid.CellAt(cell.Row - 1, cell.Column + side)).OfType<Cell>();

    private static Vector2 Flat(SceneObject item) => new(item.LocalPosition.X, item.LocalPosition.Y);

    private void Note(LogLevel level, string text)
    {
        if (level != LogLevel.Info)
            complaints.Add(text);
    }
}
