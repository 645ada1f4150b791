using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Words and numbers that appear over the board: praise, points and the score.</summary>
public sealed class BoardWordTests : BoardTest
{
    /// <summary>
    /// The steps of the count are floats, and this is the first whole number that a float can't hold.
    /// </summary>
    [Fact]
    public void A_large_score_ends_exact()
    {
        const int beyondFloats = 16_777_217;
        var text = new SceneObject("score").Add<TextView>();
        text.Object.Add<ScoreCountUp>().CountUpTo(beyondFloats);
        Stage.Run(2);
        Assert.Equal("16,777,217", text.Text);
    }

    [Fact]
    public void A_score_counts_up_to_its_value()
    {
        var text = new SceneObject("score").Add<TextView>();
        var score = text.Object.Add<ScoreCountUp>();
        score.CountUpTo(12345);

        // Half of the way is half of the score.
        Stage.Run(score.CountTime / 2);
        var shown = text.Text.Replace(",", "", StringComparison.Ordinal).ToIntOrDefault(0);
        Assert.InRange(shown, 5500, 6900);

        Stage.Run(1);
        Assert.Equal("12,345", text.Text);
        Assert.Equal(1f, text.Object.LocalScale.X);
    }

    [Fact]
    public void Every_fourth_word_for_ice_cream_is_the_great_one()
    {
        Build("1 2 / 3 4");
        _ = LocaleManager.Instance;
        var word = new SceneObject("word").Add<TasteWord>();

        // Three others follow each great one. Chance makes four in five of them the lesser word: 2.4 in each row.
        const int rows = 100;
        var lesser = 0;
        for (var row = 0; row < rows; row++)
        {
            Assert.True(SaysGreatOne());
            for (var other = 0; other < 3; other++)
                if (!SaysGreatOne())
                    lesser++;
        }

        Assert.InRange(lesser, 2 * rows, 2.9 * rows);

        bool SaysGreatOne()
        {
            word.Text = new SceneObject("text").Add<TextView>();
            word.Say();
            return word.Text.Text == Words.Of("txt_mouthwatering");
        }
    }

    [Fact]
    public void Points_grow_in_the_colour_of_their_sweet_and_go_back_to_the_pool()
    {
        Build("1 2 / 3 4");
        var points = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
        var text = points.Add<TextView>();
        const int red = 6;
        points.Add<RisingPoints>().Show("60", red);
        Assert.Equal(("60", Color.Parse("#ea1f2c")), (text.Text, text.Color));
        Stage.Run(0.7f);
        Assert.Equal(2, points.LocalScale.X, 0.01f);
        Assert.True(points.ActiveSelf && text.Alpha < 1);
        Stage.Run(0.2f);
        Assert.False(points.ActiveSelf);
    }

    [Theory]
    [InlineData(PraisePopup.Sweet, "sweetSound")]
    [InlineData(PraisePopup.Yummy, "yummySound")]
    [InlineData(PraisePopup.Delicious, "deliciousSound")]
    public void Praise_is_heard_comes_and_goes(string kind, string sound)
    {
        var board = Build("1 2 / 3 4");
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        board.StartRoutine(board.Praise.Show(kind));
        Stage.Run(1);
        Assert.Equal([sound], heard);
        Assert.True(IsWordShown());

        // The word goes even when the board has gone before.
        EngineObject.Destroy(board);
        Stage.Run(1.6f);
        Assert.False(IsWordShown());

        static bool IsWordShown() => Stage.Current.FindFirst<PraisePopup>() != null;
    }
}
