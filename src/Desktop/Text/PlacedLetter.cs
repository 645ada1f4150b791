using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// A letter in a laid-out text. Places are shares of the font size: to the right of where the lines are aligned, and
/// down from the top of the text to the baseline.
/// </summary>
/// <param name="Number">Of the letter in its font.</param>
/// <param name="Scale">Its size, divided by that of the text.</param>
/// <param name="Color">None for that of the text.</param>
internal readonly record struct PlacedLetter(Face Face, ushort Number, float X, float Y, float Scale, Color? Color);
