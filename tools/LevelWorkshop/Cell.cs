namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A cell of a board by row and column, from 0 at the upper left.</summary>
public readonly record struct Cell(int Row, int Column);
