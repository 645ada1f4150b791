namespace Pelloria.Game;

/// <summary>A goal of a level that is over.</summary>
/// <param name="Icon">The name of its picture.</param>
/// <param name="Left">How many pieces were left to collect; 0 if the goal was reached.</param>
public readonly record struct GoalLeft(string Icon, int Left);
