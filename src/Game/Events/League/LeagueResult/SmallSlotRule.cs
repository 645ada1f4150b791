namespace Pelloria.Game;

/// <summary>
/// Says who rises into the next league and who falls, in a slot with few players. In larger ones percents decide; see
/// <see cref="LeagueRules"/>.
/// </summary>
/// <param name="LastPromoted">This place and all better ones rise; 0 if nobody does.</param>
/// <param name="FirstDemoted">This place and all worse ones fall. In the lowest league they stay.</param>
internal sealed record SmallSlotRule(int LastPromoted, int FirstDemoted)
{
    /// <summary>
    /// With this many players or more, percents decide. The comments in blast.json and star.json of the season
    /// say one less, for they count only rivals.
    /// </summary>
    private const int SmallestFullSlot = 15;

    private static readonly Dictionary<LeagueType, SmallSlotRule> Rules = new()
    {
        [LeagueType.Bronze] = new(LastPromoted: 10, FirstDemoted: 11),
        [LeagueType.Silver] = new(LastPromoted: 7, FirstDemoted: 8),
        [LeagueType.Gold] = new(LastPromoted: 5, FirstDemoted: 6),
        [LeagueType.Emerald] = new(LastPromoted: 3, FirstDemoted: 5),
        [LeagueType.Ruby] = new(LastPromoted: 0, FirstDemoted: 7),
    };

    internal static bool AppliesTo(int players) => players < SmallestFullSlot;

    internal static SmallSlotRule Of(LeagueType league) => Rules[league];
}
