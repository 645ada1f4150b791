using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// After a level is won, each move left is paid and becomes a special, and these go off. Whenever the player skips that
/// show, the level ends well.
/// </summary>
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

    /// <summary>Wins a level with its last move, and begins the show.</summary>
    private void Win(int level, int movesLeft)
    {
        board = Build($"{Sweets}\ncolours 5\nlevel {level}\nmoves {movesLeft + 1}");
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        board.Set("IsRevealed", true);
        LevelScreen.Instance.OnMoveStarted();
        board.Outcome.Win();
        board.StartRoutine(board.EndMove(countMove: true));
    }

    /// <param name="points">What each star needs.</param>
    private void SetStars(params int[] points)
    {
        board.Set("starScores", points);
        // The bar of the score has a mark for each star, in percent of its length. With the third one it is full.
        board.Set("starMarks", points.Select(needed => needed * 100 / points[^1]));
    }

    private void Until(Func<bool> test)
    {
        for (var end = Stage.Time + 60; !test(); Stage.Step())
            Assert.True(Stage.Time < end);
    }

    private void UntilSkipIsOffered() => Until(() => ScreenStack.Instance.IsScreenOpen("tap_to_skip"));

    /// <summary>Runs until the level controller may record the result.</summary>
    private void RunToEnd()
    {
        Until(() => board.ClosingSequence.IsOver && InputController.IsInputEnabled);
        Assert.False(board.Victory.IsShown);
        Assert.False(ScreenStack.Instance.IsScreenOpen("tap_to_skip"));
    }

    [Fact]
    public void Moves_left_are_paid_become_specials_and_go_off()
    {
        const int movesLeft = 5,
            pointsForMove = 1000;
        Win(level: 12, movesLeft);
        Stage.Run(0.1f);
        Assert.Equal(movesLeft * pointsForMove, board.Score.Points);
        Assert.False(InputController.IsInputEnabled);

        // Soon there is a special on the board for each of them.
        var specials = 0;
        Until(() => board.LastSpecials.HasAny);
        for (var end = Stage.Time + 0.7; Stage.Time < end; Stage.Step())
        {
            var now = board.Grid.GetFilledCells().Count(cell => !cell.Piece!.IsKind(PieceKind.Sweet));
            specials = Math.Max(specials, now);
        }

        Assert.Equal(movesLeft, specials);
        Assert.Equal("0", LevelScreen.Instance!.MovesText!.Text);

        // In the end none is left.
        RunToEnd();
        Assert.False(board.LastSpecials.HasAny);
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

    /// <summary>
    /// Seconds after the player may skip: as the offer opens, between two moves, while specials fly, while they go off.
    /// </summary>
    public static readonly TheoryData<float> MomentsToSkip = [0.05f, 0.3f, 0.8f, 1.4f, 2.2f];

    /// <summary>On the same board it brings the same as to those who watch.</summary>
    [Theory]
    [MemberData(nameof(MomentsToSkip))]
    public void The_show_can_be_skipped_at_any_moment(float after)
    {
        var watched = PlayShow(skippedAfter: null);
        Assert.Equal(3, watched.Stars);
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test);
        Assert.Equal(watched, PlayShow(after));
    }

    /// <param name="NextDraw">The next random number, by which one sees that as many were drawn.</param>
    private sealed record ShowResult(int Score, int Stars, int NextDraw);

    /// <param name="skippedAfter">Null for a player who watches all of it.</param>
    private ShowResult PlayShow(float? skippedAfter)
    {
        Win(level: 12, movesLeft: 8);
        // The points for the moves bring two stars, those of the blasts the third.
        SetStars(5000, 8000, 12000);
        UntilSkipIsOffered();
        if (skippedAfter is { } after)
        {
            Stage.Run(after);
            Assert.False(InputController.IsInputEnabled);
            var time = Clock.UtcNow;
            Skip();
            Assert.True(board.ClosingSequence.IsOver && board.ClosingSkip.IsSkipped);
            Assert.True(Clock.UtcNow - time < TimeSpan.FromSeconds(0.4));
        }

        RunToEnd();
        Assert.Equal("GamePlay", ScreenStack.Instance.PeekScreenName());
        var missed = board.ClosingSkip.IsSkipped ? board.ClosingSkip.PointsMissed : 0;
        return new ShowResult(board.Score.Points + missed, board.Score.StarsInLevel, Chance.Range(0, int.MaxValue));
    }

    private void Skip()
    {
        Stage.Service<InputService>().Script = new InputScript(Stage, "tap tap_to_skip/area");
        Stage.Run(0.1f);
        // It gets dark before anything is left out, and the words fade with the light.
        Assert.False(board.ClosingSkip.IsSkipped);
        Assert.InRange(Stage.Find("tap_to_skip/hint")!.Require<TextView>().Alpha, 0, 0.9f);
        Stage.Run(0.2f);
    }

    [Fact]
    public void A_tap_that_comes_a_little_late_skips_the_last_picture()
    {
        Win(level: 12, movesLeft: 2);
        UntilSkipIsOffered();
        Until(() => board.Victory.IsShown);
        var time = Clock.UtcNow;
        Stage.Service<InputService>().Script = new InputScript(Stage, "tap tap_to_skip/area");
        RunToEnd();
        Assert.True(Clock.UtcNow - time < TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void A_show_without_end_is_cut_and_the_rest_estimated()
    {
        const int specials = 8;
        Win(level: 12, movesLeft: specials);
        UntilSkipIsOffered();
        board.StartRoutine(AlwaysOneMore());
        // A tap in the frame in which the offer opens would be lost.
        Stage.Run(0.1f);
        Skip();
        Assert.True(board.ClosingSkip.IsSkipped);
        RunToEnd();
        Assert.InRange(board.ClosingSkip.PointsMissed, specials * 400, specials * 750);
    }

    /// <summary>
    /// Puts a new stripe on the board whenever none is left. Two cells take turns: a show that finds the same special
    /// twice would end.
    /// </summary>
    private IEnumerator<Wait> AlwaysOneMore()
    {
        var (next, other) = ("2,2", "3,3");
        while (!board.ClosingSequence.IsOver)
        {
            if (!board.LastSpecials.HasAny)
            {
                At(next).Piece?.SetKind(PieceKind.StripeUp);
                (next, other) = (other, next);
            }

            yield return Wait.Frame;
        }
    }

    /// <summary>Effects that outlive their level would lie on the next board for good.</summary>
    [Theory]
    [MemberData(nameof(MomentsToSkip))]
    public void Nothing_of_the_show_outlives_the_level(float after)
    {
        Win(level: 12, movesLeft: 8);
        UntilSkipIsOffered();
        Stage.Run(after);
        EngineObject.Destroy(board.Object);
        Stage.Run(5);
        var leftOver = ParticleSpawner.ParticlePoolRoot.Children.Where(effect => effect.ActiveSelf);
        Assert.Empty(leftOver.Select(effect => effect.Name));
    }

    [Fact]
    public void The_next_level_is_opened_at_once_and_told_to_others_once()
    {
        new SceneObject("profile").Add<UserProfile>();
        Stage.Run(1);
        // The player wins the same level twice.
        for (var time = 0; time < 2; time++)
        {
            Win(level: 12, movesLeft: 0);
            Stage.Run(0.1f);
            Assert.NotNull(LevelRecords.Find(13, ""));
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

        board.Set("IsRevealed", true);
        SetStars(10, 20, 30);

        // The score jumps to the third star, which still flies to its place.
        board.Score.AddScore(30);
        Assert.Equal([1, 2], LitStars(panel));
        Stage.Run(3);
        Assert.Equal([1, 2, 3], LitStars(panel));
        Assert.False(panel.Require("star-active").ActiveSelf);
    }

    private static IEnumerable<int> LitStars(SceneObject panel) =>
        Enumerable.Range(1, 3).Where(star => panel.Require($"star-panel-{star}/star-enable").ActiveSelf);
}
