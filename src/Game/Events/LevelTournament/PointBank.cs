using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the points that the tournament over five levels brings to another tournament: one of the leagues, or that of
/// the ghosts. They count there once all five levels are won or their time is over; a lost level takes them all.
/// </summary>
/// <param name="key">The setting with the sum. Each of the five levels has a setting, too, called after this
/// one.</param>
internal sealed class PointBank(string key)
{
    public int Sum => Settings.GetInt(key);

    /// <summary>A level has been won, or has brought more.</summary>
    /// <param name="newPoints">Points that are not in the sum yet.</param>
    /// <param name="pointsOfLevel">
    /// All points of this level. The window before each of the five levels shows them.
    /// </param>
    public void Add(int level, int newPoints, int pointsOfLevel)
    {
        Settings.SetInt(key, Sum + newPoints);
        Settings.SetInt(KeyOf(level), pointsOfLevel);
    }

    public int PointsOf(int level) => Settings.GetInt(KeyOf(level));

    public void Clear()
    {
        Settings.Delete(key);
        var levels = LevelTournament.LevelCountOf(TimedEventKind.Level_5);
        for (var level = 1; level <= levels; level++)
            Settings.Delete(KeyOf(level));
    }

    private string KeyOf(int level) => string.Create(CultureInfo.InvariantCulture, $"{key}_Level_{level}");
}
