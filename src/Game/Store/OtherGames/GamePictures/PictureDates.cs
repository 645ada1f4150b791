namespace Pelloria.Game;

/// <summary>
/// Remembers from when the stored picture of each game is, by the dates in the downloaded list of games. If the list
/// has another date, there is a new picture to be fetched.
/// </summary>
internal sealed class PictureDates
{
    private readonly Dictionary<string, string> dateByGameId = [];

    /// <param name="text">What <see cref="Write"/> has made: "MOTHPOST;2026-12-31 09:00:00,". Null if nothing was
    /// stored.</param>
    internal void Read(string? text)
    {
        foreach (var entry in (text ?? "").Split(','))
            if (entry.Split(';') is [var gameId, var date, ..])
                dateByGameId.TryAdd(gameId, date.Trim());
    }

    internal string Write() => string.Concat(dateByGameId.Select(entry => $"{entry.Key};{entry.Value},"));

    /// <summary>False also for a game without a date in the list: its picture is fetched at every start.</summary>
    internal bool IsCurrent(OtherGame game) =>
        game.PictureDate.Length > 0 && dateByGameId.GetValueOrDefault(game.GameId) == game.PictureDate;

    internal void MarkUpToDate(OtherGame game) => dateByGameId[game.GameId] = game.PictureDate;

    /// <summary>For pictures that were stored before there were dates.</summary>
    internal void SetDateIfMissing(OtherGame game) => dateByGameId.TryAdd(game.GameId, game.PictureDate);
}
