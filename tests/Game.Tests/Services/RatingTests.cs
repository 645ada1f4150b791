using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>When the game asks players whether they like it, and when it has the store ask them for stars.</summary>
public sealed class RatingTests : WindowPlayTest
{
    /// <summary>
    /// The game asks from the second session on. After a "no" it waits for 8 sessions, after a "later" for 4. Who has
    /// rated it, or refused twice, is left alone.
    /// </summary>
    /// <param name="past">Settings in which the player's answers are stored.</param>
    /// <param name="isAsked">Whether the player is asked now.</param>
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
        {
            var parts = entry.Split('=');
            Settings.SetInt(parts[0], int.Parse(parts[1]));
        }

        Assert.Equal(isAsked, RatingManager.Instance.MayAsk);

        FirebaseController.Instance.Config.RatingSwitch = 0;
        Assert.False(RatingManager.Instance.MayAsk);
    }

    [Fact]
    public void Whoever_says_later_is_left_alone_for_now()
    {
        Settings.SetInt(SessionManager.CountKey, 2);
        Assert.True(RatingManager.Instance.MayAsk);
        RatingManager.Instance.OnLoveOurGamePopupResult(GameOpinion.Postpones);
        Assert.False(RatingManager.Instance.MayAsk);
    }

    /// <summary>Once at level 13, and again from level 48 on, at least five sessions later.</summary>
    [Fact]
    public void Stars_are_asked_for_twice_in_a_players_life()
    {
        OpenMap(level: 5);
        var remote = FirebaseController.Instance.Config;
        (remote.FirstReviewLevel, remote.SecondReviewLevel, remote.SessionsBetweenReviews) = (13, 48, 5);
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
    public void A_review_can_be_sent_only_with_a_star()
    {
        OpenMap(level: 5);
        Settings.SetInt(SessionManager.CountKey, 20);
        Assert.True(StoreReviewManager.Instance.PrepareReviewIfDue(13));
        StoreReviewManager.Instance.AskSoon();
        Stage.Run(1);
        var window = ServiceWindow.Newest!.Object;
        var send = window.Require("Window/btn-send");
        Assert.Equal("button-grey", ButtonPicture());
        window.Require<ReviewWindow>().OnStar(window.Require("Window/stars/star-3").Require<Button>());
        Assert.Equal("button-green", ButtonPicture());
        ServiceWindow.Newest!.OnClose();

        string ButtonPicture()
        {
            // Whoever hides and shows the button finds it as it was.
            send.SetActive(false);
            send.SetActive(true);
            return send.Require<ImageView>().Sprite;
        }
    }

    [Fact]
    public void Each_answer_is_counted_once()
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
        Assert.Equal("EpisodeScreen", Top);
        Assert.Equal((1, 0), (Settings.GetInt("PressedNoThanks"), Settings.GetInt("RateUsDone")));
        Assert.False(RatingManager.Instance.MayAsk);
    }
}
