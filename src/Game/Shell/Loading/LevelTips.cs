using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// Content of "LoadingTip_Scriptable.json", which only <see cref="LevelTipReader"/> reads. Loading screens do without:
/// the tips of "LoadingHints" name their levels themselves.
/// </summary>
public sealed class LevelTips
{
    [JsonPropertyName("LoadingTipsData")]
    public List<LevelTip> All = [];
}

/// <summary>The tip for one level, by its number; 0: it has none.</summary>
public sealed class LevelTip
{
    [JsonPropertyName("levelNo")]
    public int Level;

    [JsonPropertyName("tip")]
    public int TipNumber;
}

/// <summary>The tip for some levels of a tournament. In this edition tournaments have pictures instead.</summary>
public sealed class TournamentTip
{
    public string Levels = "";
    public int TipId;
}

/// <summary>The tip for one level that came after release.</summary>
public sealed record AddedLevelTip(int TipId, int LevelNo);
