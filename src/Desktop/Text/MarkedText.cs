using System.Globalization;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Look of a stretch of text that differs from the rest.</summary>
internal sealed record TextStyle(Color? Color, float? Size)
{
    internal static readonly TextStyle Plain = new(null, null);
}

/// <summary>
/// Takes colour and size marks out of a text: <c>&lt;color=#ff0000&gt;</c>, <c>&lt;size=30&gt;</c> and their ends. Bold
/// and slanted marks are only taken out: the letters have one weight. All else stays as it is written.
/// </summary>
internal static class MarkedText
{
    /// <returns>The plain text, and for each of its characters the style.</returns>
    internal static (string Text, TextStyle[] Styles) Read(string text)
    {
        var plain = new StringBuilder(text.Length);
        List<TextStyle> styles = new(text.Length);
        Stack<(string Name, TextStyle Before)> open = new();
        var style = TextStyle.Plain;
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is var end and > 0 && TryApply(text[(i + 1)..end]))
            {
                i = end;
                continue;
            }

            plain.Append(text[i]);
            styles.Add(style);
        }

        return (plain.ToString(), [.. styles]);

        bool TryApply(string mark)
        {
            if (mark.StartsWith('/'))
            {
                if (!IsKnown(mark[1..]))
                    return false;
                if (open.Count > 0)
                    style = open.Pop().Before;
                return true;
            }

            var split = mark.IndexOf('=');
            var name = split < 0 ? mark : mark[..split];
            if (!IsKnown(name))
                return false;
            var value = split < 0 ? "" : mark[(split + 1)..].Trim('"', ' ');
            open.Push((name, style));
            if (name == "color" && Color.TryParse(value, out var color))
                style = style with { Color = color };
            if (
                name == "size"
                && float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size)
                && size > 0
            )
                style = style with { Size = size };
            return true;
        }
    }

    private static bool IsKnown(string name) => name is "color" or "size" or "b" or "i";
}
