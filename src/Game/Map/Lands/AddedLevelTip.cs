namespace Pelloria.Game;

/// <summary>The tip for one level that came after release.</summary>
public sealed record AddedLevelTip(int TipId, int LevelNo);
