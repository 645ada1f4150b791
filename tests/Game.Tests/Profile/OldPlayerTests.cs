using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>The folder "OldPlayer" was written by an early version of the game. Whoever comes back finds all of theirs.</summary>
public sealed class OldPlayerTests : ProfileTest
{
    private static string Files([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "OldPlayer");

    [Fact]
    public void Everything_that_an_earlier_version_has_saved_is_there()
    {
        Restart(() =>
        {
            foreach (var file in Directory.GetFiles(Files())) File.Copy(file, PathOf(Path.GetFileName(file)));
        });
        var lives = new SceneObject("lives").Add<LifeController>();
        AudioManager.initAudioStatus();
        Stage.Run(1);
        Assert.Equal(("Ånn", 4, "2026-01-05"), (UserProfile.UserName, UserProfile.avatarId, UserProfile.firstPlayingDay.ToString("yyyy-MM-dd")));
        Assert.Equal((32, 32, 3, 31000), (UserProfile.LastUnlokedLevel, UserProfile.LevelDetails.Count, Profile.GetLevelData(29, "")!.LevelStar, Profile.GetLevelData(31, "")!.LevelScore));
        Assert.Equal((425, 505, 100, 7), (UserProfile.CurrencyBalance, UserProfile.GetFreeGold(), UserProfile.GetSpentGold(), Profile.GetPowerCount(PowerIds.Hammer)));
        Assert.Equal((1, 2, true, 4.99f), (UserProfile.GetTotalInAppCount(), UserProfile.GetShopOpenCount(), AdRemoval.IsOwned, Paying_NonPayingMangaer.instance.HighestPayAmount));
        Assert.Equal((3, false, true), (lives.livesCount, AudioManager.isSoundEnabled, AudioManager.isMusicEnabled));

        var (rounds, streak, gifts, stars) = (LevelTournamentManager.Instance, TrophyTournamentManager.Instance, LevelGiftEventController.Instance, StarTournamentController.Instance);
        Assert.Equal((TournamentTypes.Level_10, 25, 60), (rounds.CurrentTournamentDetails.tournamentType, rounds.CurrentTournamentDetails.rewards[0].Value, HoursOf(LevelTournamentTimer.Instance.RemainingTime)));
        Assert.Equal((3, 31, 50), (streak.GetTrophyStatus(), streak.TrophyLastLevel, HoursOf(Trophy_Timer.Instance.TrophyTime)));
        Assert.Equal(("33 40 49", 90), (string.Join(' ', gifts.lstLevelGiftDetails.Select(box => box.Level)), HoursOf(LevelGiftEventTimerController.Instance.RemainingTime)));
        stars.InitTournament();
        Assert.Equal((LeagueType.Gold, 9, 120), (LeagueManager.Instance.CurrentLeagueType, stars.TournamentId, stars.TournamentTotalScore));
        Assert.Equal((true, 1), (Spin_Timer.IsPaid, Settings.GetInt(EpisodeCompleteRewards.TakenKey(1))));
    }

    private static int HoursOf(double seconds) => (int)Math.Round(seconds / 3600);
}
