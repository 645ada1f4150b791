using System.Globalization;

namespace Pelloria.Game;

/// <summary>The running tournament over levels of its own.</summary>
public sealed class LevelTournament
{
    private const char Divider = ':';

    public TournamentType TournamentType = TournamentType.Level_5;
    public int TotalLevels = 5;

    /// <summary>Which levels are played: "tier_set". Empty while none runs.</summary>
    public string LevelSetId = "";

    public string StartTime = "", EndTime = "";
    public List<RewardItem> Rewards = [];

    public LevelTournament()
    {
    }

    public LevelTournament(TournamentType tournamentType, int totalLevels, string levelSetId, string startTime, List<RewardItem> rewards, string endTime) =>
        (TournamentType, TotalLevels, LevelSetId, StartTime, Rewards, EndTime) = (tournamentType, totalLevels, levelSetId, startTime, rewards, endTime);

    public bool IsRunning => LevelSetId.Length > 0;

    /// <summary>As it is stored; the rewards have a text of their own.</summary>
    public string Write() => string.Create(CultureInfo.InvariantCulture, $"{TournamentType}:{TotalLevels}:{LevelSetId}:{StartTime}:{EndTime}");

    /// <returns>One that does not run, if the text is damaged.</returns>
    public static LevelTournament Read(string text, string rewards)
    {
        // Each of the two times has two dividers of its own.
        if (text.Split(Divider) is not [var kind, var levels, var slot, _, _, _, _, _, _] parts || !Enum.TryParse(kind, out TournamentType type)) return new LevelTournament();
        return new LevelTournament(type, levels.ToIntOrDefault(0), slot, string.Join(Divider, parts[3..6]), RewardStrip.Read(rewards), string.Join(Divider, parts[6..]));
    }
}
