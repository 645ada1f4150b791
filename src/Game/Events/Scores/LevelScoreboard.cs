using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Shows after a won level, before its result, how the player's score climbs over those of others. No service tells the
/// scores of others yet, so this is off for players. The developer panel switches it on, with invented ones.
/// </summary>
public static class LevelScoreboard
{
    public static bool IsSwitchedOn { get; set; }

    /// <summary>Only levels of the road have such a list, and those who make levels see none.</summary>
    internal static bool IsDueAfter(WonLevel win) =>
        IsSwitchedOn && win.EventName.Length == 0 && Internet.IsReachable && !GameEditor.IsMakingLevels;

    /// <summary>Opens the list with invented scores, in which the player climbs to the second place.</summary>
    internal static void OpenSample()
    {
        const int players = 14,
            oldPlace = 7,
            ownPlace = 2;
        List<PlayerScore> scores = [.. Enumerable.Range(1, players).Select(CreateSampleScore)];
        scores[ownPlace - 1] = new PlayerScore(PlayerName.ForOthers, SampleScoreAt(ownPlace), UserProfile.PlayerId);
        LeaderboardScreen.Open(scores, oldRank: oldPlace, newRank: ownPlace);
    }

    private static PlayerScore CreateSampleScore(int place)
    {
        var number = place.ToString(CultureInfo.InvariantCulture);
        return new PlayerScore("Player " + number, SampleScoreAt(place), "sample" + number);
    }

    private static int SampleScoreAt(int place) => 100000 - 5000 * place;
}
