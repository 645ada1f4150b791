using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads from the data file "LoadingTip_Scriptable" which tip a level has. Loading screens do without it: their tips
/// name levels themselves.
/// </summary>
public sealed class LevelTipReader : Component
{
    public static LevelTipReader? Instance;

    public LevelTips? LevelTips;

    protected override void OnStart()
    {
        Instance = this;
        LevelTips ??= GameData.Load<LevelTips>("LoadingTip_Scriptable");
    }

    /// <summary>The number of the level's tip; -1: it has none.</summary>
    public int GetTipForLevel(int levelNumber)
    {
        var tip = LevelTips?.All.Find(one => one.Level == levelNumber);
        return tip is { TipNumber: > 0 } ? tip.TipNumber : -1;
    }
}
