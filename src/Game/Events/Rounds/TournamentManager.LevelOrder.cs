using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In which order the levels of the running tournament are played, and which of them are marked as hard.
/// </summary>
public sealed partial class TournamentManager
{
    /// <summary>
    /// Settings key: the mixed order, such as "1_3 : 2_5 : 3_1" when the third level of the set comes first.
    /// </summary>
    internal const string OrderKey = "levelTournament_randomlevels";

    private const string OrderDivider = " : ";

    /// <summary>
    /// For each place, from 1, the level of the set that is played there. Empty if the levels keep their own order.
    /// </summary>
    public Dictionary<int, int> LevelOrder { get; private set; } = [];

    /// <summary>The places at which hard levels are played.</summary>
    public List<int> HardLevels { get; private set; } = [];

    /// <summary>Mixes the levels of a set that the player has had before. An easy one comes first.</summary>
    private void MixLevels(TournamentLevelSet set)
    {
        List<int> levels = [.. Enumerable.Range(1, set.TotalLevels)];
        Chance.Shuffle(levels);

        List<int> easy = [.. set.LevelsOf(LevelDifficulty.EasyMedium)];
        if (easy.Count > 0 && !easy.Contains(levels[0]))
        {
            var easyPlace = levels.IndexOf(Chance.Pick(easy));
            (levels[0], levels[easyPlace]) = (levels[easyPlace], levels[0]);
        }

        LevelOrder = [];
        for (var i = 0; i < levels.Count; i++)
            LevelOrder[i + 1] = levels[i];
        StoreOrder();
    }

    private void StoreOrder()
    {
        var pairs = LevelOrder.Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.Key}_{one.Value}"));
        Settings.SetText(OrderKey, string.Join(OrderDivider, pairs));
    }

    /// <summary>After a new start of the game the tournament goes on in the same order.</summary>
    public void ReadOrder()
    {
        LevelOrder = [];
        foreach (var pair in Settings.GetText(OrderKey).Split(OrderDivider, StringSplitOptions.RemoveEmptyEntries))
            LevelOrder[LevelOrder.Count + 1] = TournamentLevelTable.NumberAfterDash(pair);
    }

    /// <summary>
    /// Finds the hard levels of a set. Of five levels only one is marked, drawn by chance if there are more.
    /// </summary>
    /// <param name="setId">"tier_set".</param>
    public void FindHardLevels(string setId, TournamentType type)
    {
        HardLevels = [];
        if (LevelTable.Find(setId, type) is not { } set)
            return;
        List<int> hard = [.. set.LevelsOf(LevelDifficulty.MediumPlus, LevelDifficulty.Hard)];
        if (type == TournamentType.Level_5 && hard.Count > 1)
            hard = [Chance.Pick(hard)];

        var isMixed = LevelOrder.Count > 0;
        HardLevels = isMixed ? [.. LevelOrder.Where(one => hard.Contains(one.Value)).Select(one => one.Key)] : hard;
    }
}
