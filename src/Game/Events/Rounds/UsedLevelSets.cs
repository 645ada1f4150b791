using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers which sets of levels the player has had in tournaments, so that others come first. There is such a list
/// for each tier.
/// </summary>
/// <param name="key">The setting that holds the list, such as "2_1:2_3" for the sets 1 and 3 of tier 2.</param>
/// <param name="tier">The tier's number.</param>
internal sealed class UsedLevelSets(string key, int tier)
{
    private const char Divider = ':';

    /// <summary>The numbers of the sets, without their tier.</summary>
    public List<int> Numbers
    {
        get
        {
            var ids = Settings.GetText(key).Split(Divider, StringSplitOptions.RemoveEmptyEntries);
            return [.. ids.Select(TournamentLevelTable.NumberAfterDash)];
        }
    }

    public void Add(int set)
    {
        if (Numbers.Count == 0)
            StartOverWith(set);
        else
            Settings.SetText(key, Settings.GetText(key) + Divider + IdOf(set));
    }

    public void StartOverWith(int set) => Settings.SetText(key, IdOf(set));

    private string IdOf(int set) => TournamentLevelTable.IdOf(tier, set);
}
