using System.Globalization;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Takes colour and size marks out of a text: <c>&lt;color=#ff0000&gt;</c>, <c>&lt;size=30&gt;</c> and their ends. Bold
/// and slanted marks are only taken out: the letters have one weight. All else stays as it is written.
/// </summary>
internal static class RichTextParser
{
    /// <returns>The plain text, and for each of its characters the style.</returns>
    internal static (string Text, TextStyle[] Styles) Read(string text)
    {
        var plain = new StringBuilder(text.Length);
        List<TextStyle> styles = new(text.Length);
        var marks = new OpenMarks();
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end > 0 && marks.TryApply(text[(i + 1)..end]))
            {
                i = end;
                continue;
            }

            plain.Append(text[i]);
            styles.Add(marks.Style);
        }

        return (plain.ToString(), [.. styles]);
    }

    /// <summary>The marks around the present place in the text.</summary>
    private sealed class OpenMarks
    {
        /// <summary>The style before each of them, the innermost on top.</summary>
        private readonly Stack<TextStyle> before = new();

        internal TextStyle Style { get; private set; } = TextStyle.Plain;

        /// <param name="mark">What stands between the brackets, such as "color=#ff0000" or "/color".</param>
        /// <returns>False if it is no mark, but belongs to the text.</returns>
        internal bool TryApply(string mark)
        {
            if (mark.StartsWith('/'))
                return TryClose(mark[1..]);
            var split = mark.IndexOf('=');
            var name = split < 0 ? mark : mark[..split];
            if (!IsKnown(name))
                return false;
            before.Push(Style);
            if (split >= 0)
                SetStyle(name, mark[(split + 1)..].Trim('"', ' '));
            return true;
        }

        private bool TryClose(string name)
        {
            if (!IsKnown(name))
                return false;
            // The end of a mark is always that of the innermost one.
            if (before.TryPop(out var outer))
                Style = outer;
            return true;
        }

        private void SetStyle(string name, string value)
        {
            if (name == "color" && Color.TryParse(value, out var color))
                Style = Style with { Color = color };
            if (name == "size" && TryReadSize(value, out var size))
                Style = Style with { Size = size };
        }

        private static bool TryReadSize(string text, out float size) =>
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out size) && size > 0;

        private static bool IsKnown(string name) => name is "color" or "size" or "b" or "i";
    }
}
