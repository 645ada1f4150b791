using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The game is started before there is a network, as on a computer that has just woken up.</summary>
public sealed class LateNetworkTests : WindowPlayTest
{
    private const int Level = 60;

    /// <summary>What each win brings in the tournament for blasts.</summary>
    private const int PointsOfWin = 60;

    /// <summary>
    /// What the game has asked the cloud for, without what is counted once on each device, and what the map asks for
    /// each time it is shown.
    /// </summary>
    private static IEnumerable<string> Requests =>
        Online
            .Current.History.Select(line => line[..line.IndexOf(':')])
            .Where(what => !what.StartsWith("count", StringComparison.Ordinal) && what != "what friends have sent")
            .Order();

    private static bool HasClip => AdMobController.Instance.IsClipAvailable();

    /// <param name="isLoggedIn">The player has a social account.</param>
    /// <param name="isInLevel">They are playing a level when the network comes; otherwise the map is open.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void All_that_a_start_asks_for_is_asked_once_when_the_network_comes(bool isLoggedIn, bool isInLevel)
    {
        (HasEvents, Player) = (true, "me");
        OpenMap(Level);
        if (isLoggedIn)
        {
            Online.Switches.ForcedLogin = new Person("4711", "Ann", "neighbour-1");
            FacebookManager.Instance.Login();
            Stage.Run(1);
        }

        // The player has a place in the tournament of the league, with 100 points. An event with gifts would open a box
        // at the next start, and save that.
        var points = 100;
        LeagueManager.Instance.Entry.Points.Add(points);
        LevelGiftEventController.Instance.ClearEvent();
        Stage.Run(1);

        // There is no network yet. Meanwhile a level may be won, and the next one begun.
        Restart();
        Online.Switches.IsOffline = true;
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        Stage.Run(10);
        UserProfile.SetCurrentLevel(Level);
        if (isInLevel)
        {
            StartLevel();
            WinWithBlasts();
            Tap("btn-close");
            Until(() => Top == "EpisodeScreen");
            UserProfile.SetCurrentLevel(Level + 1);
            StartLevel();
        }

        // The network comes and goes at first.
        for (var i = 0; i < 9; i++)
        {
            Online.Switches.IsOffline = i % 2 == 1;
            Stage.Run(0.4f);
        }

        Stage.Run(15);
        var requests = Requests.ToArray();
        Assert.True(HasClip);
        Assert.Equal(isLoggedIn, FacebookManager.Instance.Friends.All.Count > 0);

        // Points from before the network came and from now on count.
        if (isInLevel)
            WinWithBlasts();
        else
            WinWithoutPlaying();
        Assert.Equal(points, BlastTournamentController.Instance.PlayerScore);

        // A start with a network asks for the same.
        StartAgain();
        Stage.Run(15);
        Assert.Equal(Requests, requests);

        void WinWithBlasts()
        {
            if (Play.EventCounts.CountsBlasts)
                Play.EventCounts.BlastCount = PointsOfWin;
            Win(stars: 3, score: 1000);
            points += PointsOfWin;
        }

        void WinWithoutPlaying()
        {
            EventCredits.OnLevelWon(WonLevels.Of(Level, blasts: PointsOfWin));
            points += PointsOfWin;
        }
    }
}
