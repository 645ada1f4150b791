using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A won level pays, celebrates and always hands over, whenever the player skips the rest.</summary>
public sealed class ClosingSequenceTests : BoardTest
{
    private const string Sweets = """
        1 2 3 4 5
        3 4 5 1 2
        5 1 2 3 4
        2 3 4 5 1
        4 5 1 2 3
        """;

    private Board board = null!;

    /// <summary>The last move of the level has been made; so many are left.</summary>
    private void Win(int level, int movesLeft)
    {
        board = Build($"{Sweets}\ncolours 5\nlevel {level}\nmoves {movesLeft + 1}");
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        board.Set("isRevealed", true);
        LevelScreen.Instance.OnMoveBegun();
        board.Outcome.Win();
        board.StartRoutine(board.EndMove(countMove: true));
    }

    private void Until(Func<bool> test)
    {
        for (var end = Stage.Time + 60; !test(); Stage.Step())
            Assert.True(Stage.Time < end);
    }

    private void RunToEnd()
    {
        Until(() => board.ClosingSequence.IsOver && InputController.IsInputEnabled);
        Assert.False(board.ClosingSequence.IsCelebrating);
        Assert.False(ScreenStack.Instance.IsScreenOpen("tap_to_skip"));
    }

    [Fact]
    public void Moves_left_are_paid_become_specials_and_go_off()
    {
        Win(level: 12, movesLeft: 5);
        Stage.Run(0.1f);
        Assert.Equal(5000, board.Score.Points);
        Assert.False(InputController.IsInputEnabled);
        var made = 0;
        Until(board.ClosingSequence.HasSpecialToFire);
        for (var end = Stage.Time + 0.7; Stage.Time < end; Stage.Step())
            made = Math.Max(made, board.Grid.GetFilledCells().Count(cell => !cell.Piece!.IsKind(PieceKind.Sweet)));
        Assert.Equal(5, made);
        Assert.Equal("0", LevelScreen.Instance!.MovesText!.Text);
        RunToEnd();
        Assert.False(board.ClosingSequence.HasSpecialToFire());
    }

    [Fact]
    public void The_banner_is_heard_when_it_leaves()
    {
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        Win(level: 12, movesLeft: 0);
        Until(() => heard.Contains(BoardClips.Instance.WinBannerOut));
        var word = Stage.FindFirst<WinBanner>()!.Object.Require("Image-Tag-Bg/Image-Congratulations");
        Assert.True(word.LocalScale.X > 0.95f);
        Stage.Run(0.35f);
        Assert.True(word.LocalScale.X < 0.1f);
    }

    [Theory]
    [InlineData(3, 5, 10000)]
    [InlineData(12, 0, 0)]
    public void Early_levels_pay_twice_and_no_moves_pay_nothing(int level, int movesLeft, int score)
    {
        Win(level, movesLeft);
        RunToEnd();
        Assert.Equal(score, board.Score.Points);
    }

    /// <summary>With the screen that offers it, between two moves, while specials fly, while they go off.</summary>
    public static readonly TheoryData<float> Moments = [0.05f, 0.3f, 0.8f, 1.4f, 2.2f];

    /// <summary>On the same board it brings the same as to those who watch.</summary>
    [Theory]
    [MemberData(nameof(Moments))]
    public void The_show_can_be_skipped_at_any_moment(float after)
    {
        var watched = Show();
        Assert.Equal(3, watched.Stars);
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test);
        Assert.Equal(watched, Show(after));
    }

    private (int Score, int Stars, int Chance) Show(float? skippedAfter = null)
    {
        Win(level: 12, movesLeft: 8);
        // The moves alone bring two.
        board.Set("starScores", (int[])[5000, 8000, 12000]);
        board.Set("starMarks", (int[])[100, 100, 100]);
        Until(() => ScreenStack.Instance.IsScreenOpen("tap_to_skip"));
        if (skippedAfter is { } after)
        {
            Stage.Run(after);
            Assert.False(InputController.IsInputEnabled);
            var time = Clock.Utc;
            Skip();
            Assert.True(board.ClosingSequence.IsOver && board.ClosingSequence.IsSkipped);
            Assert.True(Clock.Utc - time < TimeSpan.FromSeconds(0.4));
        }

        RunToEnd();
        Assert.Equal("GamePlay", ScreenStack.Instance.PeekScreenName());
        return (
            board.Score.Points + (board.ClosingSequence.IsSkipped ? board.ClosingSequence.PointsMissed : 0),
            board.Score.Stars,
            Chance.Range(0, int.MaxValue)
        );
    }

    private void Skip()
    {
        Stage.Service<InputService>().Script = new InputScript(Stage, "tap tap_to_skip/area");
        Stage.Run(0.1f);
        // It gets dark before anything is left out, and the words fade with the light.
        Assert.False(board.ClosingSequence.IsSkipped);
        Assert.InRange(Stage.Find("tap_to_skip/hint")!.Require<TextView>().Alpha, 0, 0.9f);
        Stage.Run(0.2f);
    }

    [Fact]
    public void A_show_without_end_is_cut_and_the_rest_estimated()
    {
        Win(level: 12, movesLeft: 8);
        Until(() => ScreenStack.Instance.IsScreenOpen("tap_to_skip"));
        board.StartRoutine(AlwaysOneMore());
        // A tap in the frame in which the offer opens would be lost.
        Stage.Run(0.1f);
        Skip();
        Assert.True(board.ClosingSequence.IsSkipped);
        RunToEnd();
        Assert.InRange(board.ClosingSequence.PointsMissed, 8 * 400, 8 * 750);
    }

    /// <summary>Two cells take turns: a show that finds the same special twice would end.</summary>
    private IEnumerator<Wait> AlwaysOneMore()
    {
        for (var turn = 0; !board.ClosingSequence.IsOver;)
        {
            if (!board.ClosingSequence.HasSpecialToFire())
                At(turn++ % 2 == 0 ? "2,2" : "3,3").Piece?.SetKind(PieceKind.StripeUp);
            yield return Wait.Frame;
        }
    }

    /// <summary>Effects that outlive their level would lie on the next board for good.</summary>
    [Theory]
    [MemberData(nameof(Moments))]
    public void Nothing_of_the_show_outlives_the_level(float after)
    {
        Win(level: 12, movesLeft: 8);
        Until(() => ScreenStack.Instance.IsScreenOpen("tap_to_skip"));
        Stage.Run(after);
        EngineObject.Destroy(board.Object);
        Stage.Run(5);
        Assert.Empty(
            ParticleSpawner.ParticlePoolRoot.Children.Where(effect => effect.ActiveSelf).Select(effect => effect.Name)
        );
    }

    [Fact]
    public void The_next_level_is_opened_at_once_and_told_to_others_once()
    {
        new SceneObject("profile").Add<UserProfile>();
        Stage.Run(1);
        for (var time = 0; time < 2; time++)
        {
            Win(level: 12, movesLeft: 0);
            Stage.Run(0.1f);
            Assert.NotNull(UserProfile.Instance.GetLevelRecord(13, ""));
        }

        Assert.Single(CloudGateway.Instance.Calls, call => call == "UpdateLevel 13");
    }

    [Fact]
    public void Stars_that_were_jumped_over_are_lit_too()
    {
        board = Build(Sweets);
        var panel = new SceneObject("panel", LevelScreen.Instance!.Object);
        LevelScreen.Instance.StarPanel = LevelScreen.Instance.TopPanel = panel;
        for (var star = 1; star <= 3; star++)
        {
            var place = new SceneObject("star-enable", new SceneObject($"star-panel-{star}", panel));
            place.SetActive(false);
        }

        board.Set("isRevealed", true);
        board.Set("starScores", (int[])[10, 20, 30]);
        board.Set("starMarks", (int[])[30, 60, 90]);
        board.Score.AddScore(30);
        Assert.Equal("11", Lit(panel));
        Stage.Run(3);
        Assert.Equal("111", Lit(panel));
        Assert.False(panel.Require("star-active").ActiveSelf);
    }

    private static string Lit(SceneObject panel) =>
        string.Concat(
            Enumerable
                .Range(1, 3)
                .Where(star => panel.Require($"star-panel-{star}/star-enable").ActiveSelf)
                .Select(_ => '1')
        );
}
