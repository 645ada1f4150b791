using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Look of a stretch of text that differs from the rest.</summary>
internal sealed record TextStyle(Color? Color, float? Size)
{
    internal static readonly TextStyle Plain = new(Color: null, Size: null);
}
