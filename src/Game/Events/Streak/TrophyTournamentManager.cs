using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tournament for wins in a row.</summary>
public sealed class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    public bool isTrophyRunning;
    public int TrophyStatusCount, TrophyLastLevel;

    /// <summary>What one, three and five wins in a row bring at the start of the next level.</summary>
    public List<List<RewardDetails>> Rewards = [];

    public List<RewardDetails> CurrentRewards =>
        (TrophyStatusCount < 3 ? 0 : TrophyStatusCount < 5 ? 1 : 2) is var place && place < Rewards.Count ? Rewards[place] : [];

    /// <summary>The level being played can end the player's row of wins.</summary>
    public bool isTrophyProgressStart => isTrophyRunning && Trophy_Timer.Instance.TrophyTime > 0 && TrophyStatusCount > 0
        && UserProfile.LastUnlokedLevel > FirebaseController.Instance.remoteConfig.trophy_tournament_min_level
        && UserProfile.CurrentLevel == UserProfile.LastUnlokedLevel;

    /// <summary>The row of wins has just been lost; the map tells it.</summary>
    public bool isLossTrophy;

    /// <summary>Its window opens by itself on the map, not by its button.</summary>
    public bool isfromEpisodeScreen;

    /// <summary>It has begun (true) or ended.</summary>
    public static event Action<bool>? TrophyTournamentStartStopEvent;

    public void TellStartStop(bool isStart) => Listeners.Call(TrophyTournamentStartStopEvent, isStart);

    /// <summary>Which of the three crowns so many wins give; 0 for none.</summary>
    /// <param name="isUpdated">Those that are stored; if not, those that the map has shown last.</param>
    public int GetCurrentTrophyNO(bool isUpdated) => CrownOf(isUpdated ? GetTrophyStatus() : TrophyStatusCount);

    public bool isTrophyChange() => GetCurrentTrophyNO(false) != GetCurrentTrophyNO(true);

    public static int CrownOf(int wins) => wins < 1 ? 0 : wins < 3 ? 1 : wins < 5 ? 2 : 3;

    /// <summary>Wins in a row; stored as "wins_level".</summary>
    public int GetTrophyStatus()
    {
        var parts = Settings.GetText("TrophyStatus").Split('_');
        if (parts.Length < 2) return 0;
        TrophyLastLevel = parts[1].TryParseInt(0);
        return parts[0].TryParseInt(1);
    }

    public int GetLastTrophyLevel() => Settings.GetText("TrophyStatus").Split('_') is [_, var level, ..] ? level.TryParseInt(0) : 0;

    /// <summary>One runs, and the player may join it.</summary>
    public void StartTropyTournament(TrophyTournamentDetails row) => EventsToCome.Note($"Trophy {row.Id} until {row.EndDate}: {row.Rewards}");

    public void InitTrophyTournament()
    {
    }
}
