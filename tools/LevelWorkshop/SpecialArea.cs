namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// A part of the board in which every match makes a special. <see cref="Place.Idea"/> calls it a workshop.
/// </summary>
/// <param name="OnlyUpright">All are stripes that clear their column.</param>
public readonly record struct SpecialArea(Cell Corner, int Height, int Width, bool OnlyUpright = false);
