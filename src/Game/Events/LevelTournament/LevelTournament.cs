using System.Globalization;

namespace Pelloria.Game;

/// <summary>A tournament over five or ten levels of its own, as it is stored on the device.</summary>
public sealed record LevelTournament
{
    public TimedEventKind Kind { get; init; } = TimedEventKind.Level_5;

    public bool HasFiveLevels => Kind == TimedEventKind.Level_5;

    public int TotalLevels => LevelCountOf(Kind);

    /// <summary>
    /// How many levels a tournament of this kind has. txt_fiveTitle, txt_fiveStart, txt_tenTitle and txt_tenStart say it
    /// in words.
    /// </summary>
    internal static int LevelCountOf(TimedEventKind kind) => kind == TimedEventKind.Level_5 ? 5 : 10;

    /// <summary>The tier and the set of its levels, such as "2_1".</summary>
    public string LevelSetId { get; init; } = "";

    /// <summary>In UTC, as the cloud's tables write it: 2026-05-01 18:30:00.</summary>
    public string StartTime { get; init; } = "";

    /// <summary>In UTC, too.</summary>
    public string EndTime { get; init; } = "";

    /// <summary>As the cloud's tables write it, such as "Coin_50,HammerPower_1".</summary>
    public string RewardText { get; init; } = "";

    public List<RewardItem> Rewards => RewardTexts.Read(RewardText);

    /// <summary>False if this stands for no tournament.</summary>
    public bool Exists => LevelSetId.Length > 0;

    /// <summary>
    /// Writes "Level_5:5:2_1:2026-05-01 18:30:00:2026-05-04 18:30:00". The rewards are stored under a key of their own.
    /// </summary>
    public string Write() =>
        string.Create(CultureInfo.InvariantCulture, $"{Kind}:{TotalLevels}:{LevelSetId}:{StartTime}:{EndTime}");

    /// <summary>Reads what <see cref="Write"/> has written.</summary>
    /// <returns>One that does not exist if the text is damaged or empty.</returns>
    public static LevelTournament Read(string text, string rewards)
    {
        // Each of the two times has two colons itself: it makes three parts.
        var parts = text.Split(':');
        if (parts is not [var kindName, _, var set, _, _, _, _, _, _])
            return new LevelTournament();
        if (!Enum.TryParse(kindName, out TimedEventKind kind))
            return new LevelTournament();
        return new LevelTournament
        {
            Kind = kind,
            LevelSetId = set,
            StartTime = string.Join(':', parts[3..6]),
            EndTime = string.Join(':', parts[6..]),
            RewardText = rewards,
        };
    }
}
