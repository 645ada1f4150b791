namespace Pelloria.Platform;

/// <summary>
/// Describes one of the cloud's tables of events: which attributes its rows have, and which of them a plan of events
/// may set. All names are spelt as in the cloud, such as "SloatLimit" for the limit of a slot.
/// </summary>
/// <param name="Name">The table.</param>
/// <param name="Id">The attribute with the number of the event, by which its row is found. In some tables it is written
/// as a text.</param>
internal sealed record EventTable(string Name, KeyPart Id)
{
    internal const string StartColumn = "StartDate",
        EndColumn = "EndDate";

    /// <summary>Versions of the game that do not have the event, by store.</summary>
    private static readonly string[] Exclusions =
    [
        "GoogleExcludeVersions",
        "IosExcludeVersions",
        "AmazonExcludeVersions",
        "SamsungExcludeVersions",
    ];

    internal static IReadOnlyDictionary<string, EventTable> All { get; } = new EventTable[]
    {
        new("PL_LevelTournament", new("Id", IsNumber: true))
        {
            Texts = ["EventType", "Rewards", .. Exclusions],
            Numbers = ["UserLimit"],
            Counters = ["TotalUsers", "Total_Completed", "TournamentButtonClick"],
        },
        new("PL_TrophyTournament", new("Id", IsNumber: true))
        {
            Texts = ["Rewards", .. Exclusions],
            Numbers = ["UptoLevels"],
            Counters = ["TotalUsers", "Total_Completed"],
        },
        new("PL_GiftTournamentDetails", new("Id", IsNumber: true))
        {
            Texts = ["Level_CapLimit_1", "Level_CapLimit_2", "Level_CapLimit_3", "Rewards", .. Exclusions],
            Numbers = ["UserLimit", "Duration"],
            Counters = ["TotalUsers", "Gifts_1_Completed", "Gifts_2_Completed", "Gifts_3_Completed", "GiftButtonClick"],
        },
        new("PL_Tournaments", new("Id", IsNumber: false))
        {
            Texts = ["TournamentName", "Duration", "UpgradeValue", "DegradeValue", .. Exclusions],
            Numbers = ["MinimumScore", "UserLimit", "SloatLimit"],
            Counters =
            [
                "UserCount", "League1UserCount", "League2UserCount", "League3UserCount", "League4UserCount",
                "League5UserCount",
            ],
        },
        new("PL_Seasontournaments", new("Tournament_Id", IsNumber: false))
        {
            Texts = ["SloatStartTime", "Duration", "Reward_1", "Reward_2", "Reward_3", "Reward_4", "Reward_5"],
            Numbers = ["UserLimit", "SloatLimit"],
            Counters = ["UserCount"],
        },
    }.ToDictionary(table => table.Name, StringComparer.Ordinal);

    /// <summary>Texts that a plan may set.</summary>
    internal required string[] Texts { get; init; }

    /// <summary>Numbers that a plan may set.</summary>
    internal required string[] Numbers { get; init; }

    /// <summary>Numbers that begin at 0. Those of players begin with the neighbours who compete.</summary>
    internal required string[] Counters { get; init; }

    /// <summary>Those of them that count the players in each league, such as "League1UserCount".</summary>
    internal IEnumerable<string> LeagueCounters =>
        Counters.Where(name => name.StartsWith("League", StringComparison.Ordinal));

    internal bool Knows(string name, bool isNumber) => (isNumber ? Numbers : Texts).Contains(name);

    /// <summary>Attributes that hold rewards.</summary>
    internal static bool IsReward(string name) => name.StartsWith("Reward", StringComparison.Ordinal);
}
