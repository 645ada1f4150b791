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
