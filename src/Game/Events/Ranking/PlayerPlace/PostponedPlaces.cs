using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tournaments in which the player has a place, but which have not begun yet, going by the device's clock. That clock
/// is wrong now, or was wrong when the player joined. The places are stored until their time comes.
/// </summary>
/// <param name="key">The setting that holds them, such as "7 2026-05-01 10:00:00;9 2026-05-08 10:00:00;".</param>
internal sealed class PostponedPlaces(string key)
{
    /// <summary>A clock that is wrong by less does no harm.</summary>
    private static readonly TimeSpan ClockSlack = TimeSpan.FromHours(1);

    private readonly record struct Postponed(int TournamentId, string StartTime);

    /// <param name="startTime">As the cloud's tables write it.</param>
    public static bool IsWellInFuture(string startTime) => DateText.Read(startTime) > Clock.UtcNow + ClockSlack;

    public void Add(int tournamentId, string startTime) => Write([.. Read(), new Postponed(tournamentId, startTime)]);

    /// <summary>Takes out the first tournament whose time has come.</summary>
    /// <returns>Its id; 0 if there is none.</returns>
    public int RemoveFirstDue()
    {
        var all = Read();
        var due = all.Find(one => !IsWellInFuture(one.StartTime));
        if (due == default)
            return 0;
        Write(all.Where(one => one != due));
        return due.TournamentId;
    }

    private List<Postponed> Read()
    {
        List<Postponed> all = [];
        foreach (var text in Settings.GetText(key).Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (text.Split(' ', 2) is [var id, var startTime])
                all.Add(new Postponed(id.ToIntOrDefault(0), startTime));
        return all;
    }

    private void Write(IEnumerable<Postponed> all)
    {
        var texts = all.Select(one =>
            string.Create(CultureInfo.InvariantCulture, $"{one.TournamentId} {one.StartTime};")
        );
        Settings.SetText(key, string.Concat(texts));
    }
}
