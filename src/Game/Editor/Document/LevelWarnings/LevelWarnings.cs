using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Finds what would not work in a saved level: things that never come, goals out of reach. The level is saved all the
/// same, and the designer told.
/// </summary>
/// <param name="document">The document that was just written.</param>
internal sealed class LevelWarnings(EditorLevel level, SavedBoard board, XElement document)
{
    internal List<string> Find()
    {
        // Null for what is right.
        string?[] others =
        [
            IceBagsWithoutExit(),
            OverlappingObjects(),
            UnreadableEntries(),
            UnorderedStars(),
            ColoursBeyondCount(),
        ];
        return [.. new GoalWarnings(level, board, document).Find(), .. others.OfType<string>()];
    }

    private string? IceBagsWithoutExit()
    {
        var hasIceBags = new PresentThings(level, board.Things)[LevelId.IceBags];
        return hasIceBags && !TypedText.HasOnlyNumbers(level.IceBagExitColumns)
            ? "Ice bags never leave: no ExitColumn"
            : null;
    }

    /// <summary>Only one of two objects on a cell could be broken.</summary>
    private string? OverlappingObjects()
    {
        var shared = CoveredCells.Find(level, board).GroupBy(cell => cell).FirstOrDefault(cell => cell.Count() > 1);
        return shared is { Key: var (row, column) } ? $"Two objects lie on each other at {row},{column}" : null;
    }

    /// <summary>
    /// Columns and intervals of what comes from outside that the game can't read. It passes over them, and the thing
    /// never comes.
    /// </summary>
    private string? UnreadableEntries()
    {
        var top = document.Element("FromTop");
        XElement?[] lists =
        [
            top?.Element("Interval"),
            top?.Element("Column"),
            document.Element("topMovingObjInterval"),
            document.Element("bottomMovingObjInterval"),
        ];
        var entries = lists.SelectMany(list => list?.Value.Split(',') ?? []);
        var unreadable = string.Join(", ", entries.Where(entry => !IsReadable(entry)));
        return unreadable.Length > 0 ? $"Columns and intervals need \"/\" between numbers: {unreadable}" : null;

        static bool IsReadable(string entry) =>
            Array.TrueForAll(entry.Split('/'), number => int.TryParse(number, CultureInfo.InvariantCulture, out _));
    }

    private string? UnorderedStars()
    {
        var stars = RoadStarScores.FillWithDefaults([
            level.Star1Score.ToIntOrDefault(0),
            level.Star2Score.ToIntOrDefault(0),
            level.Star3Score.ToIntOrDefault(0),
        ]);
        var doRise = stars[0] < stars[1] && stars[1] < stars[2];
        return doRise ? null : $"The scores of the stars don't rise: {string.Join(", ", stars)}";
    }

    /// <summary>All colours that have a percentage come, whatever number of colours was typed.</summary>
    private string? ColoursBeyondCount()
    {
        var stages = document.Element("ColorToDisplay")?.Elements("Probability") ?? [];
        var named = stages.Select(stage => stage.Value.Split(',').Count(share => share.ToIntOrDefault(0) != 0));
        var most = named.Append(0).Max();
        return most > level.ColourCount.ToIntOrDefault(most)
            ? $"{most} colors come, not {level.ColourCount}: so many have a percentage"
            : null;
    }
}
