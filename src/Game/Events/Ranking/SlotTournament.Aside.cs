using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts a tournament aside that has not begun yet, going by the device's clock: that stands wrong now, or did when the
/// player joined. The place, its points and a prize that may wait are kept until their time comes. Meanwhile the player
/// can take part in others.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>
    /// Settings key: tournaments that are put aside, each with its beginning, such as "7 2026-05-01 10:00:00;".
    /// </summary>
    private const string AsideKey = "TournamentsAhead";

    /// <summary>
    /// The points of each tournament that is put aside are kept under these keys with its id behind them: the cloud may
    /// not know them yet.
    /// </summary>
    private static readonly string[] PointKeys = [ScoreKey, UnsentKey];

    /// <summary>A clock that is wrong by less does no harm.</summary>
    private static readonly TimeSpan ClockSlack = TimeSpan.FromHours(1);

    private bool HasNotBegun => IsAhead(TournamentStartTime);

    private static bool IsAhead(string start) => DateText.Read(start) > Clock.Utc + ClockSlack;

    private void PutAside()
    {
        foreach (var points in PointKeys)
            Settings.SetInt(Key(points) + TournamentId, Settings.GetInt(Key(points)));
        Settings.SetText(
            Key(AsideKey),
            string.Create(
                CultureInfo.InvariantCulture,
                $"{Settings.GetText(Key(AsideKey))}{TournamentId} {TournamentStartTime};"
            )
        );
        ResetTournament();
    }

    /// <summary>Without a place, the player gets back one that was put aside, if its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    internal int TakeUpPlace()
    {
        if (StoredId != 0)
            return StoredId;
        var id = TakeFromAside();
        if (id == 0)
            return 0;
        foreach (var points in PointKeys)
        {
            Settings.SetInt(Key(points), Settings.GetInt(Key(points) + id));
            Settings.Delete(Key(points) + id);
        }

        return StoredId = id;
    }

    private int TakeFromAside()
    {
        var aside = Settings.GetText(Key(AsideKey));
        var due = aside
            .Split(';', StringSplitOptions.RemoveEmptyEntries)
            .FirstOrDefault(one => !IsAhead(one[(one.IndexOf(' ') + 1)..]));
        if (due is null)
            return 0;
        Settings.SetText(Key(AsideKey), aside.Replace(due + ";", "", StringComparison.Ordinal));
        return due.Split(' ')[0].ToIntOrDefault(0);
    }
}
