namespace Pelloria.Platform;

/// <summary>What a row of an event's table holds.</summary>
/// <param name="Name">The table.</param>
/// <param name="Id">Attribute of the number of the event.</param>
/// <param name="Texts">Texts that a plan may set.</param>
/// <param name="Numbers">Numbers that a plan may set.</param>
/// <param name="Counters">Numbers that begin at 0.</param>
internal sealed record EventTable(string Name, KeyPart Id, string[] Texts, string[] Numbers, string[] Counters)
{
    internal const string Starts = "StartDate",
        Ends = "EndDate";

    private static readonly string[] Exclusions =
    [
        "GoogleExcludeVersions",
        "IosExcludeVersions",
        "AmazonExcludeVersions",
        "SamsungExcludeVersions",
    ];

    internal static IReadOnlyDictionary<string, EventTable> All { get; } = new EventTable[]
    {
        new("PL_LevelTournament", new("Id", true), ["EventType", "Rewards", .. Exclusions], ["UserLimit"],
            ["TotalUsers", "Total_Completed", "TournamentButtonClick"]),
        new("PL_TrophyTournament", new("Id", true), ["Rewards", .. Exclusions], ["UptoLevels"], ["TotalUsers", "Total_Completed"]),
        new("PL_GiftTournamentDetails", new("Id", true), ["Level_CapLimit_1", "Level_CapLimit_2", "Level_CapLimit_3", "Rewards", .. Exclusions],
            ["UserLimit", "Duration"], ["TotalUsers", "Gifts_1_Completed", "Gifts_2_Completed", "Gifts_3_Completed", "GiftButtonClick"]),
        new("PL_Tournaments", new("Id", false), ["TournamentName", "Duration", "UpgradeValue", "DegradeValue", .. Exclusions],
            ["MinimumScore", "UserLimit", "SloatLimit"],
            ["UserCount", "League1UserCount", "League2UserCount", "League3UserCount", "League4UserCount", "League5UserCount"]),
        new("PL_Seasontournaments", new("Tournament_Id", false), ["SloatStartTime", "Duration", "Reward_1", "Reward_2", "Reward_3", "Reward_4", "Reward_5"],
            ["UserLimit", "SloatLimit"], ["UserCount"]),
    }.ToDictionary(table => table.Name, StringComparer.Ordinal);

    internal bool Knows(string name, bool isNumber) => (isNumber ? Numbers : Texts).Contains(name);

    /// <summary>Attributes that hold rewards.</summary>
    internal static bool IsReward(string name) => name.StartsWith("Reward", StringComparison.Ordinal);
}
