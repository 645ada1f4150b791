using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Writes what players have typed themselves, such as their names, into labels of a fixed width.</summary>
public static class NameLabel
{
    private const int MaxNameLength = 40;

    /// <summary>Writes a name in one plain line, and cuts it to the place that it has.</summary>
    public static void WriteName(TextView view, string name) =>
        WriteLine(view, PersonName.Clean(name, MaxNameLength) ?? "");

    /// <summary>Writes a text without marks for colours and the like, and cuts it to the place that it has.</summary>
    internal static void WriteLine(TextView view, string line)
    {
        view.RichText = false;
        view.Text = line;
        if (view.Object.Rect is not { } place)
            return;

        // The view makes long texts smaller first. Only what is too wide even in the smallest letters is cut.
        var shrinksBy = view.MinFontSize > 0 ? view.FontSize / view.MinFontSize : 1;
        var room = place.Size.X * shrinksBy;
        var rest = line;
        while (rest.Length > 1 && view.PreferredSize.X > room)
        {
            rest = rest[..^1].TrimEnd();
            view.Text = rest + "..";
        }
    }
}
