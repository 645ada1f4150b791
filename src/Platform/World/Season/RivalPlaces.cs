using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Writes the places and scores of invented neighbours into the tables of <see cref="EventPlaces"/>, in the same form
/// as players have them there.
/// </summary>
internal static class RivalPlaces
{
    /// <summary>
    /// Players of an event compete in groups of limited size, its slots. All neighbours are in the first one.
    /// </summary>
    private const int Slot = 1;

    private const string EventIdColumn = "Tournament_Id";

    internal static bool AreThere(WorldFile file, string placeTable, long eventId, Neighbourhood neighbours)
    {
        var table = WorldSchema.QuoteName(placeTable);
        var players = file.Query(
            $"SELECT {EventPlaces.PlayerColumn} FROM {table} WHERE {EventPlaces.EventColumn} = @0",
            reader => reader.GetString(0),
            eventId.ToString(CultureInfo.InvariantCulture)
        );
        return players.Exists(neighbours.Has);
    }

    /// <summary>
    /// Raises the score of a rival, who gets a place with the first one. A score never falls: a device clock that was
    /// set back takes no points away.
    /// </summary>
    internal static void Write(WorldFile file, string placeTable, Rival rival, int score)
    {
        var row = MakeRow(rival, score);
        file.Execute(
            $"""
            INSERT INTO {WorldSchema.QuoteName(placeTable)} ({EventPlaces.PlayerColumn}, {EventPlaces.EventColumn}, row)
            VALUES (@0, @1, @2)
            ON CONFLICT ({EventPlaces.PlayerColumn}, {EventPlaces.EventColumn})
            DO UPDATE SET row = json_set(row, '$.Score', @3) WHERE json_extract(row, '$.Score') < @3
            """,
            rival.Who.Id,
            row.Text(EventIdColumn),
            RowJson.Write(row),
            (long)score
        );
    }

    private static Row MakeRow(Rival rival, int score)
    {
        var planned = rival.Event;
        var start = WorldTime.Write(planned.Start);
        var row = new Row
        {
            ["Unique_Id"] = rival.Who.Id,
            [EventIdColumn] = planned.Id.ToString(CultureInfo.InvariantCulture),
            ["UserName"] = rival.Who.FirstName,
            ["StartTime"] = start,
            ["EndTime"] = WorldTime.Write(planned.End),
            ["isClaim"] = 0,
            ["SlotNo"] = Slot,
            ["Score"] = score,
        };
        if (rival.League is { } league)
        {
            row["TournamentName"] = planned.Plan.CommonValues.Text("TournamentName");
            row["League"] = SeasonPlan.Leagues[league];
            // The number of the slot, and right behind it when that began: "1" and "2027-01-02 18:00:00".
            row["SlotTime"] = string.Create(CultureInfo.InvariantCulture, $"{Slot}{start}");
        }

        return row;
    }
}
