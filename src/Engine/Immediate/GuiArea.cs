namespace Pelloria.Engine;

/// <summary>A place on the virtual screen, in points from the upper left corner of what it lies in.</summary>
public readonly record struct GuiArea(float X, float Y, float Width, float Height);
