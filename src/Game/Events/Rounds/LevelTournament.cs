using System.Globalization;

namespace Pelloria.Game;

/// <summary>The running tournament over levels of its own.</summary>
public sealed class LevelTournament
{
    private const char Divider = ':';

    public TournamentTypes tournamentType = TournamentTypes.Level_5;
    public int totalLevels = 5;

    /// <summary>Which levels are played: "tier_set". Empty while none runs.</summary>
    public string levelSlot = "";

    public string startTime = "", endTime = "";
    public List<RewardDetails> rewards = [];

    public LevelTournament()
    {
    }

    public LevelTournament(TournamentTypes _tournamentType, int _totalLevels, string _levelSlot, string _startTime, List<RewardDetails> _rewards, string _endTime) =>
        (tournamentType, totalLevels, levelSlot, startTime, rewards, endTime) = (_tournamentType, _totalLevels, _levelSlot, _startTime, _rewards, _endTime);

    public bool IsRunning => levelSlot.Length > 0;

    /// <summary>As it is stored; the rewards have a text of their own.</summary>
    public string Write() => string.Create(CultureInfo.InvariantCulture, $"{tournamentType}:{totalLevels}:{levelSlot}:{startTime}:{endTime}");

    /// <returns>One that does not run, if the text is damaged.</returns>
    public static LevelTournament Read(string text, string rewards)
    {
        // Each of the two times has two dividers of its own.
        if (text.Split(Divider) is not [var kind, var levels, var slot, _, _, _, _, _, _] parts || !Enum.TryParse(kind, out TournamentTypes type)) return new LevelTournament();
        return new LevelTournament(type, levels.TryParseInt(0), slot, string.Join(Divider, parts[3..6]), RewardRow.Read(rewards), string.Join(Divider, parts[6..]));
    }
}
