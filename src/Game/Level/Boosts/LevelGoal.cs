namespace Pelloria.Game;

/// <summary>A goal of a level.</summary>
/// <param name="Row">The name of its row on the level's screen, from <see cref="ObjectiveRow"/>. Empty for points,
/// which have none.</param>
/// <param name="Icon">The name of its picture.</param>
/// <param name="Count">How many pieces the level asks for; for points, the score.</param>
public sealed record LevelGoal(string Row, string Icon, int Count);
