using System.Globalization;

namespace Pelloria.Engine;

/// <summary>How one value of one part changes in a clip.</summary>
/// <param name="part">Path below the animated object, or <see cref="WholeObject"/>.</param>
internal abstract class ClipTrack(string part)
{
    /// <summary>The part that is the animated object itself.</summary>
    internal const string WholeObject = ".";

    internal string Part => part;

    internal abstract TrackKind Kind { get; }

    /// <summary>Seconds until nothing changes any more.</summary>
    internal abstract float Length { get; }

    /// <param name="keys">Time and value each: "0.5:1.2", "0.5:3,4" for a place, "0.5:star" for a picture.</param>
    /// <returns>None if a key is not understood.</returns>
    internal static ClipTrack? Read(string part, TrackKind kind, string[] keys)
    {
        var times = new float[keys.Length];
        var texts = new string[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var colon = keys[i].IndexOf(':');
            if (colon < 0 || !TryParseNumber(keys[i][..colon], out times[i]))
                return null;
            texts[i] = keys[i][(colon + 1)..];
        }

        return kind == TrackKind.Sprite
            ? new SpriteTrack(part, times, texts)
            : NumberTrack.Read(part, kind, times, texts);
    }

    internal static bool TryParseNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
