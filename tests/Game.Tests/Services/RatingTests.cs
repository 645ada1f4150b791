using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>Players are asked for their opinion seldom, and not again after a no.</summary>
public sealed class RatingTests : WindowPlayTest
{
    [Theory]
    [InlineData("SessionCount=1", false)]
    [InlineData("SessionCount=2", true)]
    [InlineData("SessionCount=2 RateUsDone=1", false)]
    [InlineData("SessionCount=17 UserDislikeGame=1 UserDislikeGameSessionCount=10", false)]
    [InlineData("SessionCount=18 UserDislikeGame=1 UserDislikeGameSessionCount=10", true)]
    [InlineData("SessionCount=13 PressedAskLater=1 AskLaterSessionCount=10", false)]
    [InlineData("SessionCount=14 PressedAskLater=1 AskLaterSessionCount=10", true)]
    [InlineData("SessionCount=99 UserDislikeGame=1 PressedNoThanks=1", false)]
    [InlineData("SessionCount=99 PressedNoThanks=2", false)]
    public void Asks_only_who_may_like_it(string past, bool isAsked)
    {
        foreach (var entry in past.Split(' '))
            Settings.SetInt(entry.Split('=')[0], int.Parse(entry.Split('=')[1]));
        Assert.Equal(isAsked, RatingManager.Instance.DecideWhetherToAsk());
        FirebaseController.Instance.Config.RatingSwitch = 0;
        Assert.False(RatingManager.Instance.DecideWhetherToAsk());
    }

    [Fact]
    public void Stars_are_asked_for_twice_in_a_players_life()
    {
        OpenMap(level: 5);
        var reviews = StoreReviewManager.Instance;
        Settings.SetInt(SessionManager.CountKey, 20);
        Assert.False(reviews.PrepareReviewIfDue(12));
        Assert.True(Ask(13));
        Assert.False(Ask(13));
        Settings.SetInt(SessionManager.CountKey, 24);
        Assert.False(Ask(50));
        Settings.SetInt(SessionManager.CountKey, 25);
        Assert.False(Ask(47));
        Assert.True(Ask(50));
        Settings.SetInt(SessionManager.CountKey, 99);
        Assert.False(Ask(99));

        bool Ask(int level)
        {
            if (!reviews.PrepareReviewIfDue(level))
                return false;
            reviews.AskSoon();
            Stage.Run(1);
            ServiceWindow.Newest!.OnClose();
            Stage.Run(1);
            return true;
        }
    }

    [Fact]
    public void What_is_sent_waits_for_a_star()
    {
        OpenMap(level: 5);
        Settings.SetInt(SessionManager.CountKey, 20);
        Assert.True(StoreReviewManager.Instance.PrepareReviewIfDue(13));
        StoreReviewManager.Instance.AskSoon();
        Stage.Run(1);
        var window = ServiceWindow.Newest!.Object;
        var send = window.Require("Window/btn-send");
        Assert.Equal("button-grey", Look());
        window.Require<ReviewWindow>().OnStar(window.Require("Window/stars/star-3").Require<Button>());
        Assert.Equal("button-green", Look());
        ServiceWindow.Newest!.OnClose();

        string Look()
        {
            // Whoever hides and shows it finds it as it was.
            send.SetActive(false);
            send.SetActive(true);
            return send.Require<ImageView>().Sprite;
        }
    }

    [Fact]
    public void Answers_are_counted_once_however_the_window_closes()
    {
        OpenMap(level: 5);
        Settings.SetInt("SessionCount", 3);
        RatingManager.Instance.AskIfDue();
        Stage.Run(1);
        Tap("btn-like");
        Stage.Run(1);
        Assert.Equal((1, 0), (Settings.GetInt("UserLikeGame"), Settings.GetInt("UserDislikeGame")));
        RatingManager.Instance.AskIfDue();
        Stage.Run(1);
        Assert.Equal("RateusScreen", Top);
        Tap("btn-no");
        Stage.Run(1);
        Assert.Equal((1, 0, "EpisodeScreen"), (Settings.GetInt("PressedNoThanks"), Settings.GetInt("RateUsDone"), Top));
        Assert.False(RatingManager.Instance.DecideWhetherToAsk());
    }
}
