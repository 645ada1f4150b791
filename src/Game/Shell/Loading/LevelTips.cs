using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// Says which tip suits a level, by the file LoadingTip_Scriptable.json. Telephone editions ask for it. The loading
/// screen goes the other way: there each of the <see cref="GameTips"/> names its levels.
/// </summary>
public sealed class LevelTips
{
    [JsonPropertyName("LoadingTipsData")]
    public List<LevelTip> All = [];

    internal static LevelTips Load() => GameData.Load<LevelTips>("LoadingTip_Scriptable") ?? new LevelTips();

    /// <returns>The number of a <see cref="GameTip"/>; null if the level has none.</returns>
    public int? TipOf(int level) => All.Find(one => one.Level == level) is { Tip: > 0 } found ? found.Tip : null;
}

public sealed class LevelTip
{
    [JsonPropertyName("levelNo")]
    public int Level;

    /// <summary>0 stands for none.</summary>
    [JsonPropertyName("tip")]
    public int Tip;
}
