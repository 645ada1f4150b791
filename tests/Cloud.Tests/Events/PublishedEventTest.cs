using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Base of tests in which the makers publish events. Each kind has a table in the cloud, whose rows say when an event
/// runs and for whom.
/// </summary>
public abstract class PublishedEventTest : CloudTest
{
    /// <summary>
    /// Tables of events: levels of their own, wins in a row, boxes with gifts, tournaments of the leagues.
    /// </summary>
    protected const string Levels = "PL_LevelTournament",
        Trophies = "PL_TrophyTournament",
        Gifts = "PL_GiftTournamentDetails",
        Leagues = "PL_Tournaments";

    /// <summary>
    /// Store the numbers of the events that the player takes part in: levels of their own, and gifts.
    /// </summary>
    protected const string LevelsIdKey = "LevelTournamentId",
        GiftsIdKey = "GiftEventId";

    /// <summary>
    /// Stores that the leagues have been cleared up after a version long before this one. Otherwise the game would do
    /// that at its first look for events, and forget the player's place and points.
    /// </summary>
    protected const string LeaguesClearedUpKey = "LeaguePrefsResetManually";

    /// <summary>Hours until an event ends. The last ones are too few to begin it.</summary>
    protected static readonly double LongEnough = EventTime.MinTimeLeft.TotalHours + 7;

    /// <summary>The number of <see cref="League"/>'s tournament.</summary>
    protected const int LeagueId = 44;

    /// <summary>Makes events that began an hour ago the only ones of their table.</summary>
    protected void Publish(string table, double hoursLeft, params Row[] rows)
    {
        Empty(table);
        foreach (var row in rows)
        {
            row.TryAdd("StartDate", WorldTime.Write(Time.UtcNow.AddHours(-1)));
            row.TryAdd("EndDate", WorldTime.Write(Time.UtcNow.AddHours(hoursLeft)));
            Put(table, row);
        }
    }

    /// <summary>A tournament over five levels of its own.</summary>
    protected static Row OwnLevels(long id) => new() { ["Id"] = id, ["EventType"] = "Level_5" };

    /// <summary>Three boxes. The first one takes one or two levels, and so on.</summary>
    protected static Row GiftBoxes(int id) =>
        new()
        {
            ["Id"] = id,
            ["Rewards"] = "Rainbow_1;Rocket_1;Coin_5",
            ["Level_CapLimit_1"] = "1_2",
            ["Level_CapLimit_2"] = "7_10",
            ["Level_CapLimit_3"] = "15_18",
        };

    /// <summary>A tournament of the leagues with nine places.</summary>
    /// <param name="kind">"Blast" or "Star".</param>
    /// <param name="players">Who have a place already.</param>
    protected static Row League(string kind, int players = 3) =>
        new()
        {
            ["Id"] = $"{LeagueId}",
            ["TournamentName"] = kind,
            ["UserCount"] = players,
            ["UserLimit"] = 9,
            ["MinimumScore"] = 20,
            ["UpgradeValue"] = "up",
        };

    /// <summary>The game looks for all events.</summary>
    /// <param name="level">The player's newest one. From 60 on all events are open.</param>
    protected void LookForEvents(int level = 60)
    {
        UserProfile.SetLastUnlockedLevel(level);
        EventSearch.SearchAll();
        Stage.Run(0.5f);
    }
}
