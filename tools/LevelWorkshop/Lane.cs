namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A belt, or a lift, that brings new sweets at one end.</summary>
/// <param name="Index">Its row, or its column.</param>
/// <param name="IsForward">It runs to the right, or down.</param>
/// <param name="Interval">Moves from one step to the next; seconds, in a level against the clock.</param>
public readonly record struct Lane(bool IsLift, int Index, bool IsForward, int Interval);
