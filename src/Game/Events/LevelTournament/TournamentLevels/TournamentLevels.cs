using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Finds the documents of tournament levels. There are several sets of them, for players of different tiers.
/// </summary>
internal static class TournamentLevels
{
    /// <summary>
    /// Reads a level such as "Level-3_5-p1-s2": the third of five, from set 1 (p), for players of tier 2 (s).
    /// </summary>
    /// <param name="eventName">The name of the tournament, such as "Level_5".</param>
    internal static XDocument? Read(string eventName)
    {
        const string harderEnding = "-upper";
        var levels = LevelTournamentManager.Instance.Levels;
        var files = levels.Files;
        // The makers may have named a set that has no levels yet.
        files.KeepToSetWithLevels();

        // A set that the player has had before comes in another order.
        var number = levels.Order.LevelAt(UserProfile.CurrentLevel);
        var size = eventName[(eventName.IndexOf('_') + 1)..];
        var name = string.Create(CultureInfo.InvariantCulture, $"Level-{number}_{size}-p{files.Set}-s{files.Tier}");

        // Who plays the tournament once more gets harder levels, as far as there are any.
        var (usual, harder) = (name, name + harderEnding);
        string[] wanted = TournamentRepeatCounter.AreLevelsHarder ? [harder, usual] : [usual, harder];
        return wanted
            .Select(file => MapContentLoader.Instance.LoadEventLevel(file))
            .FirstOrDefault(found => found is not null);
    }
}
