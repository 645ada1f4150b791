using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the points that the tournament over five levels brings to other tournaments. They count there once all five
/// levels are won or their time is over; a lost level takes them all. Each of the other tournaments has a bank: a
/// setting for the sum, after which the bank is called, and one for each of the five levels.
/// </summary>
internal static class PointBank
{
    private const int Levels = 5;

    public static void AddToSum(string bank, int points) => Settings.SetInt(bank, Settings.GetInt(bank) + points);

    /// <summary>The map shows what each level has brought.</summary>
    public static void NoteLevel(string bank, int level, int points) =>
        Settings.SetInt(KeyOfLevel(bank, level), points);

    public static int PointsOfLevel(string bank, int level) => Settings.GetInt(KeyOfLevel(bank, level));

    /// <summary>All settings of a bank, to empty it.</summary>
    public static IEnumerable<string> KeysOf(string bank) =>
        Enumerable.Range(1, Levels).Select(level => KeyOfLevel(bank, level)).Prepend(bank);

    /// <summary>
    /// All five levels are won, or their time is over. The points count from now on; the map shows later how they fly
    /// there.
    /// </summary>
    public static void HandOverAll()
    {
        LeagueBank.HandOver();
        GhostBank.HandOver();
    }

    /// <summary>One of the five levels has been lost, or all are forgotten, and so are their points.</summary>
    public static void LoseAll()
    {
        // These points may have helped the player into a tournament of the leagues, which takes them back.
        LeagueBank.Lose();
        GhostBank.Empty();
    }

    private static string KeyOfLevel(string bank, int level) =>
        string.Create(CultureInfo.InvariantCulture, $"{bank}_Level_{level}");
}
