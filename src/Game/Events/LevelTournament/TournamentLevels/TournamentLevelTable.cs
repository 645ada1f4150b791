using System.Globalization;
using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// The levels that tournaments over five or ten levels can have, as content/data/TournamentLevels.json lists them: a
/// tier for each part of the road, and in each tier some sets of levels.
/// </summary>
public sealed class TournamentLevelTable
{
    [JsonPropertyName("lstAllSlots")]
    public List<TournamentLevelTier> Tiers = [];

    /// <param name="setId">As <see cref="IdOf"/> writes it.</param>
    /// <returns>Null if there is no such set.</returns>
    public TournamentLevelSet? Find(string setId, TimedEventKind type)
    {
        if (ReadId(setId) is not { } id)
            return null;
        var tier = Tiers.Find(one => one.Number == id.Tier);
        return tier?.SetsOf(type).Find(one => one.Number == id.Set);
    }

    /// <summary>Writes "2_1" for set 1 of tier 2.</summary>
    public static string IdOf(int tier, int set) => string.Create(CultureInfo.InvariantCulture, $"{tier}_{set}");

    /// <summary>Reads what <see cref="IdOf"/> has written.</summary>
    /// <returns>Null for other texts.</returns>
    public static (int Tier, int Set)? ReadId(string setId) =>
        setId.Split('_') is [var tier, var set]
        && int.TryParse(tier, CultureInfo.InvariantCulture, out var tierNumber)
        && int.TryParse(set, CultureInfo.InvariantCulture, out var setNumber)
            ? (tierNumber, setNumber)
            : null;
}
