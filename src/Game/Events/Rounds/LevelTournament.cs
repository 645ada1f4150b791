using System.Globalization;

namespace Pelloria.Game;

/// <summary>The running tournament over levels of its own.</summary>
public sealed record LevelTournament
{
    private const char Divider = ':';

    public TournamentType TournamentType { get; init; } = TournamentType.Level_5;

    public int TotalLevels { get; init; } = 5;

    /// <summary>Which levels are played: "tier_set". Empty while none runs.</summary>
    public string LevelSetId { get; init; } = "";

    public string StartTime { get; init; } = "";

    public string EndTime { get; init; } = "";

    public List<RewardItem> Rewards { get; init; } = [];

    public bool IsRunning => LevelSetId.Length > 0;

    /// <summary>As it is stored; the rewards have a text of their own.</summary>
    public string Write() => string.Create(CultureInfo.InvariantCulture, $"{TournamentType}:{TotalLevels}:{LevelSetId}:{StartTime}:{EndTime}");

    /// <returns>One that does not run, if the text is damaged.</returns>
    public static LevelTournament Read(string text, string rewards)
    {
        // Each of the two times has two dividers of its own.
        if (text.Split(Divider) is not [var kind, var levels, var set, _, _, _, _, _, _] parts || !Enum.TryParse(kind, out TournamentType type)) return new LevelTournament();
        return new LevelTournament
        {
            TournamentType = type,
            TotalLevels = levels.ToIntOrDefault(0),
            LevelSetId = set,
            StartTime = string.Join(Divider, parts[3..6]),
            EndTime = string.Join(Divider, parts[6..]),
            Rewards = RewardStrip.Read(rewards),
        };
    }
}
