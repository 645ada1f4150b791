using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In which order the levels of the running tournament are played, and which of them are marked as hard.
/// </summary>
public sealed class TournamentLevelOrder
{
    /// <summary>
    /// Settings key: the mixed order, such as "1_3 : 2_5 : 3_1" when the third level of the set comes first.
    /// </summary>
    private const string Key = "levelTournament_randomlevels";

    private const string Divider = " : ";

    /// <summary>The levels of the set, as they are played. Empty if they keep their own order.</summary>
    private List<int> shuffled = [];

    /// <summary>The places, from 1, at which hard levels are played.</summary>
    public IReadOnlyList<int> HardPlaces { get; private set; } = [];

    /// <summary>Tells which level of the set is played at this place. Both count from 1.</summary>
    public int LevelAt(int place) => place >= 1 && place <= shuffled.Count ? shuffled[place - 1] : place;

    /// <summary>The levels are played in their own order. A mixed one stays stored.</summary>
    public void Reset() => shuffled = [];

    /// <summary>Mixes the levels of a set that the player has had before. An easy one comes first.</summary>
    public void Shuffle(TournamentLevelSet set)
    {
        List<int> levels = [.. Enumerable.Range(1, set.TotalLevels)];
        Chance.Shuffle(levels);

        List<int> easy = [.. set.LevelsOf(LevelDifficulty.EasyMedium)];
        if (easy.Count > 0 && !easy.Contains(levels[0]))
        {
            var easyIndex = levels.IndexOf(Chance.Pick(easy));
            (levels[0], levels[easyIndex]) = (levels[easyIndex], levels[0]);
        }

        shuffled = levels;
        Store();
    }

    /// <summary>Finds the hard levels. Of five levels only one is marked, drawn by chance if there are more.</summary>
    /// <param name="set">The set that is played; null if the table does not list it.</param>
    public void FindHardPlaces(TournamentLevelSet? set)
    {
        HardPlaces = [];
        if (set is null)
            return;
        List<int> hard = [.. set.LevelsOf(LevelDifficulty.MediumPlus, LevelDifficulty.Hard)];
        if (set.Type == TimedEventKind.Level_5 && hard.Count > 1)
            hard = [Chance.Pick(hard)];
        HardPlaces = [.. Enumerable.Range(1, set.TotalLevels).Where(place => hard.Contains(LevelAt(place)))];
    }

    // ---- What is stored ----

    private void Store()
    {
        var pairs = shuffled.Select((level, i) => string.Create(CultureInfo.InvariantCulture, $"{i + 1}_{level}"));
        Settings.SetText(Key, string.Join(Divider, pairs));
    }

    /// <summary>After a new start of the game the tournament goes on in the same order.</summary>
    public void Read()
    {
        var pairs = Settings.GetText(Key).Split(Divider, StringSplitOptions.RemoveEmptyEntries);
        shuffled = [.. pairs.Select(LevelOf)];
    }

    /// <param name="pair">Place and level: "1_3" gives 3.</param>
    private static int LevelOf(string pair) => pair[(pair.IndexOf('_') + 1)..].ToIntOrDefault(0);

    public static void DeleteStored() => Settings.Delete(Key);
}
