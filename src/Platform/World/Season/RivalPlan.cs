namespace Pelloria.Platform;

/// <summary>How many invented neighbours compete with the players in an event, and how well they do.</summary>
/// <param name="PerLeague">How many neighbours are in each league; 0 for events without leagues.</param>
/// <param name="InSlot">
/// How many are in the player's slot, the group with which they compete, in an event without leagues; 0 for others.
/// </param>
/// <param name="Wins">
/// How often the laziest and the keenest win in a day. In higher leagues all win more on average.
/// </param>
/// <param name="Points">The fewest and the most points that a win brings.</param>
internal sealed record RivalPlan(int PerLeague, int InSlot, (int Low, int High) Wins, (int Low, int High) Points)
{
    /// <summary>Attributes of the event's row in which these numbers stand.</summary>
    private const string PerLeagueColumn = "RivalsPerLeague",
        InSlotColumn = "RivalsInSlot",
        LowWinsColumn = "RivalWinsLow",
        HighWinsColumn = "RivalWinsHigh",
        LowPointsColumn = "RivalPointsLow",
        HighPointsColumn = "RivalPointsHigh";

    private static readonly string[] Columns =
    [
        PerLeagueColumn,
        InSlotColumn,
        LowWinsColumn,
        HighWinsColumn,
        LowPointsColumn,
        HighPointsColumn,
    ];

    /// <summary>The event keeps them in its row: a plan that changes later is for the next one.</summary>
    internal void WriteTo(Row row)
    {
        row[PerLeagueColumn] = PerLeague;
        row[InSlotColumn] = InSlot;
        row[LowWinsColumn] = Wins.Low;
        row[HighWinsColumn] = Wins.High;
        row[LowPointsColumn] = Points.Low;
        row[HighPointsColumn] = Points.High;
    }

    /// <summary>Null if the event began in an older version, which did not write them.</summary>
    internal static RivalPlan? Of(Row row)
    {
        if (!Array.TrueForAll(Columns, row.ContainsKey))
            return null;
        return new RivalPlan(
            row.Number(PerLeagueColumn),
            row.Number(InSlotColumn),
            Wins: (row.Number(LowWinsColumn), row.Number(HighWinsColumn)),
            Points: (row.Number(LowPointsColumn), row.Number(HighPointsColumn))
        );
    }
}
