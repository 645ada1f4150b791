using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The game is started before there is a network, as on a computer that has just woken up.</summary>
public sealed class LateNetworkTests : WindowPlayTest
{
    /// <summary>Without what is counted once on each device, and what the map asks for each time it is shown.</summary>
    private static IEnumerable<string> Asked =>
        Online
            .Current.History.Select(line => line[..line.IndexOf(':')])
            .Where(what => !what.StartsWith("count", StringComparison.Ordinal) && what != "what friends have sent")
            .Order();

    private static bool HasClip => AdMobController.Instance.IsAdAvailable();

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void All_that_a_start_asks_for_is_asked_once_when_the_network_comes(bool isLoggedIn, bool isInLevel)
    {
        (HasEvents, Player) = (true, "me");
        OpenMap(60);
        if (isLoggedIn)
        {
            Online.Switches.LogsInAs = new Person("4711", "Ann", "neighbour-1");
            FacebookManager.Instance.Login();
            Stage.Run(1);
        }

        LeagueManager.Instance.AddEntryScore(100);
        // Opened at the next start, one of its boxes would be saved then.
        LevelGiftEventController.Instance.ForgetEvent();
        Stage.Run(1);
        Restart();
        Online.Switches.Offline = true;
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        Stage.Run(10);
        UserProfile.SetCurrentLevel(60);
        if (isInLevel)
        {
            StartLevel();
            WinWithBlasts();
            Tap("btn-close");
            Until(() => Top == "EpisodeScreen");
            UserProfile.SetCurrentLevel(61);
            StartLevel();
        }

        // It comes and goes at first.
        for (var i = 0; i < 9; i++)
        {
            Online.Switches.Offline = i % 2 == 1;
            Stage.Run(0.4f);
        }

        Stage.Run(15);
        var asked = Asked.ToArray();
        Assert.True(HasClip);
        Assert.Equal(isLoggedIn, FacebookManager.Instance.PlayingFriends.Count > 0);
        if (isInLevel)
            WinWithBlasts();
        else
            EventCredits.LevelWon(WonLevels.Of(60, blasts: 60));

        Assert.Equal(isInLevel ? 220 : 160, BlastTournamentController.Instance.OwnScore);
        StartAgain();
        Stage.Run(15);
        Assert.Equal(Asked, asked);
    }

    private void WinWithBlasts()
    {
        if (Play.EventCounts.CountsBlasts)
            Play.EventCounts.BlastCount = 60;
        Win(stars: 3, score: 1000);
    }
}
