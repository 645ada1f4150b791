using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Look of a stretch of text that differs from the rest.</summary>
/// <param name="Color">None for that of the text.</param>
/// <param name="Size">A font size like that of the text; none for that of the text.</param>
internal sealed record TextStyle(Color? Color, float? Size)
{
    internal static readonly TextStyle Plain = new(Color: null, Size: null);
}
