using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>A letter of the game, or a part that several letters share, such as an accent.</summary>
internal sealed class BuiltInLetter
{
    /// <summary>How far it moves on, in units of the file; so are the places of its parts.</summary>
    internal float Advance { get; set; }

    /// <summary>
    /// Whether the file has its advance. Else it gets that of its first part, once all letters have been read.
    /// </summary>
    internal bool HasOwnAdvance { get; set; }

    /// <summary>Its strokes as SVG path data; empty if it is put together from parts.</summary>
    internal string PathData { get; init; } = "";

    internal List<(string Part, float X, float Y)> Parts { get; init; } = [];

    /// <summary>The letter whose distances to others it shares: "é" stands as close to them as "e".</summary>
    internal char KernsLike { get; set; }

    /// <summary>All strokes, those of the parts too; none before it is first drawn.</summary>
    internal SKPath? Strokes { get; set; }
}
