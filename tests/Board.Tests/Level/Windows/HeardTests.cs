using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>Each moment of a level and of what follows it has its sound.</summary>
public sealed class HeardTests : WindowPlayTest
{
    private readonly List<string> heard = [];

    private void Listen()
    {
        heard.Clear();
        Stage.Service<SoundService>().Output = new Listener(heard);
    }

    private void AssertHeard(params string[] clips)
    {
        var silent = clips.Where(clip => !heard.Contains(clip)).ToList();
        Assert.True(silent.Count == 0, $"Silent: {string.Join(", ", silent)}. Heard: {string.Join(", ", heard)}");
    }

    [Fact]
    public void A_won_level_from_its_goals_to_the_next_one_on_the_map()
    {
        OpenMap(12);
        // The player's marker stands where the last session has left it.
        StartAgain();
        ToMap();
        UserProfile.SetCurrentLevel(12);
        Listen();
        StartLevel();
        AssertHeard("levelGoals", "GameplayBgSound");

        Listen();
        Win(stars: 2, score: 1234);
        Stage.Run(3);
        AssertHeard("popupparticle", "starApear", "starApear2", "LevelCompleteBGSound");

        Listen();
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(12);
        AssertHeard("LevelUnlock2");
    }

    /// <summary>One of two words praises the player, at random. This goes on until both have come.</summary>
    [Fact]
    public void The_word_over_a_won_level_is_the_one_that_is_spoken()
    {
        OpenMap(12);
        StartLevel();
        for (HashSet<string> words = []; words.Count < 2;)
        {
            Listen();
            Play.StartRoutine(Play.WinPraise.ShowBanner(Screen));
            Stage.Run(2);
            var banner = Screen.Object.Require("mouth watering animation");
            var word = banner.Require("Image-Tag-Bg/Image-Congratulations").Require<ImageView>().Sprite;
            Assert.Equal(
                word == "praise-mouthwatering" ? "mouthwateringSound" : "scrumptiousSound",
                Assert.Single(heard, clip => clip is "mouthwateringSound" or "scrumptiousSound")
            );
            Component.Destroy(banner);
            words.Add(word);
            Stage.Run(0.1f);
        }
    }

    [Fact]
    public void A_lost_level_has_its_tune()
    {
        OpenMap(12, coins: 0);
        StartLevel();
        Listen();
        Lose();
        AssertHeard("RescueBGSound");
        for (var i = 0; i < 4 && Top != ScreenNames.LevelFail; i++)
        {
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(2);
        }

        Stage.Run(2);
        AssertHeard("LevelFailedSound", "LevelFailBGSound");
    }

    /// <summary>
    /// For the music of the offer that of the level fades. Whoever leaves the offer must not keep it faded.
    /// </summary>
    [Fact]
    public void The_next_level_is_as_loud_however_soon_an_offer_is_left()
    {
        OpenMap(12);
        StartLevel();
        Play.Outcome.Lose();
        Until(() => Top == ScreenNames.RescueScreen);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.LevelFail);
        Stage.Run(1);
        Assert.Equal(1, Screen.Music!.Volume);
    }
}
