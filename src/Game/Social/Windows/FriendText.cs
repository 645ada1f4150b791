using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Writes what others call themselves. It may be as long as they like: what has no room is cut off.</summary>
internal static class FriendText
{
    private const string Cut = "..";

    public static void Write(TextView text, string words)
    {
        text.Marks = false;
        text.Text = words;
        if (text.Wrap || text.Object.Rect is not { } rect) return;
        var room = rect.Size.X * text.FontSize / (text.SmallestSize > 0 ? text.SmallestSize : text.FontSize);
        for (var width = text.PreferredSize.X; width > room && words.Length > 1; width = text.PreferredSize.X)
        {
            // At once about as much as is too much: a name can be a hundred letters.
            words = words[..Math.Max(Math.Min((int)(words.Length * room / width), words.Length - 1), 1)].TrimEnd();
            text.Text = words + Cut;
        }
    }
}
