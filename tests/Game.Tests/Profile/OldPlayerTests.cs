/*
 * Loads a folder of stored player files into the game and compares what the game then holds with
 * fixed values. The single test depends on its order: the files are copied during the restart,
 * lives and sound switches are brought up next, one second of the game runs, and only then is
 * anything compared. The expected numbers belong to the stored files, so neither can change
 * without the other.
 */
using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>
/// The folder "OldPlayer" was written by an early version of the game. Whoever comes back finds all of theirs.
/// </summary>
public sealed class OldPlayerTests : ProfileTest
{
    /// <summary>
    /// The compiler fills in the path of this source file, so the folder is found beside the source
    /// and not in the build output. Passing an argument would defeat that.
    /// </summary>
    private static string Files([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "OldPlayer");

    [Fact]
    public void Everything_that_an_earlier_version_has_saved_is_there()
    {
        Restart(() =>
        {
            // The copying is done within the restart, so that the game that starts next reads
            // these files. File.Copy throws when the target exists, so none of these names may be
            // taken yet.
            foreach (var file in Directory.GetFiles(Files()))
                File.Copy(file, PathOf(Path.GetFileName(file)));
        });
        var lives = new SceneObject("lives").Add<LifeController>();
        AudioManager.RestoreSwitches();
        Stage.Run(1);

        Assert.Equal(("Ånn", 4), (PlayerName.Chosen, PlayerAvatar.Id));
        Assert.Equal("2026-01-05", PlayingDays.First.ToString("yyyy-MM-dd"));

        Assert.Equal(32, UserProfile.LastUnlockedLevel);
        Assert.Equal(32, LevelRecords.Road.Count);
        Assert.Equal(3, LevelRecords.Find(29, eventName: "")!.LevelStar);
        Assert.Equal(31000, LevelRecords.Find(31, eventName: "")!.LevelScore);

        Assert.Equal(425, Wallet.Balance);
        Assert.Equal((505, 100), (CoinTotal.Free.Count, CoinTotal.Spent.Count));
        Assert.Equal(7, OwnedPowers.CountOf(PowerIds.Hammer));

        Assert.Equal((1, 2), (ShopCounts.Purchases, ShopCounts.Visits));
        Assert.True(AdRemoval.IsOwned);
        Assert.Equal(4.99f, PayingPlayers.Instance.HighestPaidPrice);

        Assert.Equal(3, lives.LivesCount);
        Assert.False(AudioManager.IsSoundOn);
        Assert.True(AudioManager.IsMusicOn);

        // Events that were running.
        var rounds = LevelTournamentManager.Instance;
        Assert.Equal(TimedEventKind.Level_10, rounds.CurrentTournament.Kind);
        Assert.Equal(25, rounds.CurrentTournament.Rewards[0].Amount);
        Assert.Equal(60, HoursOf(LevelTournamentClock.Instance.RemainingTime));

        var streak = TrophyTournamentManager.Instance;
        Assert.Equal((3, 31), (streak.Streak.Wins, streak.Streak.LastCountedLevel));
        Assert.Equal(50, HoursOf(TrophyClock.Instance.RemainingTime));

        var gifts = LevelGiftEventController.Instance;
        Assert.Equal([33, 40, 49], gifts.GiftBoxes.Select(box => box.Level));
        Assert.Equal(90, HoursOf(LevelGiftEventClock.Instance.RemainingTime));

        var stars = StarTournamentController.Instance;
        stars.JoinOrResume();
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
        Assert.Equal((9, 120), (stars.TournamentId, stars.PlayerScore));

        Assert.True(SpinClock.IsPaid);
        Assert.Equal(1, Settings.GetInt(EpisodeRewards.TakenKey(1)));
    }

    /// <summary>
    /// Rounds to whole hours, so the second that has run does not count: 60 hours less one second
    /// is 59.9997 and gives 60.
    /// </summary>
    private static int HoursOf(double seconds) => (int)Math.Round(seconds / 3600);
}
