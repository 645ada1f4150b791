using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>
/// The folder "OldPlayer" was written by an early version of the game. Whoever comes back finds all of theirs.
/// </summary>
public sealed class OldPlayerTests : ProfileTest
{
    private static string Files([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "OldPlayer");

    [Fact]
    public void Everything_that_an_earlier_version_has_saved_is_there()
    {
        Restart(() =>
        {
            foreach (var file in Directory.GetFiles(Files()))
                File.Copy(file, PathOf(Path.GetFileName(file)));
        });
        var lives = new SceneObject("lives").Add<LifeController>();
        AudioManager.RestoreSwitches();
        Stage.Run(1);
        Assert.Equal(
            ("Ånn", 4, "2026-01-05"),
            (UserProfile.UserName, UserProfile.AvatarId, UserProfile.FirstPlayingDay.ToString("yyyy-MM-dd"))
        );
        Assert.Equal(
            (32, 32, 3, 31000),
            (
                UserProfile.LastUnlockedLevel,
                UserProfile.LevelRecords.Count,
                Profile.GetLevelRecord(29, "")!.LevelStar,
                Profile.GetLevelRecord(31, "")!.LevelScore
            )
        );
        Assert.Equal(
            (425, 505, 100, 7),
            (
                UserProfile.CoinBalance,
                UserProfile.GetFreeCoins(),
                UserProfile.GetSpentCoins(),
                Profile.GetPowerCount(PowerIds.Hammer)
            )
        );
        Assert.Equal(
            (1, 2, true, 4.99f),
            (
                UserProfile.GetPurchaseCount(),
                UserProfile.GetShopVisits(),
                AdRemoval.IsOwned,
                PayingPlayers.Instance.HighestPaidPrice
            )
        );
        Assert.Equal((3, false, true), (lives.LivesCount, AudioManager.IsSoundOn, AudioManager.IsMusicOn));

        var (rounds, streak, gifts, stars) = (
            LevelTournamentManager.Instance,
            TrophyTournamentManager.Instance,
            LevelGiftEventController.Instance,
            StarTournamentController.Instance
        );
        Assert.Equal(
            (TournamentType.Level_10, 25, 60),
            (
                rounds.CurrentTournament.TournamentType,
                rounds.CurrentTournament.Rewards[0].Value,
                HoursOf(LevelTournamentClock.Instance.RemainingTime)
            )
        );
        Assert.Equal(
            (3, 31, 50),
            (streak.GetWins(), streak.LastCountedLevel, HoursOf(TrophyClock.Instance.RemainingTime))
        );
        Assert.Equal(
            ("33 40 49", 90),
            (
                string.Join(' ', gifts.GiftBoxes.Select(box => box.Level)),
                HoursOf(LevelGiftEventClock.Instance.RemainingTime)
            )
        );
        stars.JoinOrResume();
        Assert.Equal((LeagueType.Gold, 9, 120), (LeagueManager.Instance.League, stars.TournamentId, stars.OwnScore));
        Assert.Equal((true, 1), (SpinClock.IsPaid, Settings.GetInt(EpisodeRewards.TakenKey(1))));
    }

    private static int HoursOf(double seconds) => (int)Math.Round(seconds / 3600);
}
