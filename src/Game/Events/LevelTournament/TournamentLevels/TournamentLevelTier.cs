using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// The sets of levels from which tournaments choose, for players whose newest level on the road lies in a range.
/// </summary>
public sealed class TournamentLevelTier
{
    /// <summary>From 1.</summary>
    [JsonPropertyName("seqId")]
    public int Number;

    /// <summary>The first level of the range.</summary>
    [JsonPropertyName("userProgress_Min")]
    public int FirstLevel;

    /// <summary>Belongs to the range, too.</summary>
    [JsonPropertyName("userProgress_Max")]
    public int LastLevel;

    /// <summary>For both kinds of tournament.</summary>
    [JsonPropertyName("lstSlotDetails")]
    public List<TournamentLevelSet> Sets = [];

    public List<TournamentLevelSet> SetsOf(TimedEventKind type) => Sets.FindAll(set => set.Type == type);
}
