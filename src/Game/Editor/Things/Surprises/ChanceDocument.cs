using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Writes and reads what something may bring, and how often: "1,4" and "70,30" for two specials (see
/// <see cref="ChanceList"/>).
/// </summary>
internal static class ChanceDocument
{
    /// <summary>
    /// Writes the chances that are on. If none is, the game goes by its own ones. If their percentages are wrong, the
    /// document gets none, and the designer is told.
    /// </summary>
    internal static void Write(LevelDocumentBuilder document, ChanceList list, EditorLevel level)
    {
        var chosen = list.ChosenIndices(level);
        if (chosen.Count == 0)
            return;

        var percentages = chosen.ConvertAll(index => list.ChancesOf(level)[index].Percentage);
        if (!AreValid(percentages, list))
        {
            document.SkippedChances.Add(list.Element);
            return;
        }

        document.AddList(list.Element, chosen.Select(list.CodeOf));
        document.AddList(list.Percentages, percentages);
    }

    private static bool AreValid(List<string> percentages, ChanceList list)
    {
        if (!AreNumbers(percentages))
            return false;
        // These are decimal numbers: 33.3, 33.3 and 33.4 are exactly 100.
        return !list.MustAddUp || percentages.Sum(ParsePercentage) == 100;
    }

    /// <summary>False for "100,", for example: in a list its comma would begin one more percentage.</summary>
    internal static bool AreNumbers(List<string> texts) => texts.TrueForAll(text => ParsePercentage(text) is not null);

    internal static void Read(LevelDocument document, ChanceList list, EditorLevel level)
    {
        if (!document.Has(list.Element))
            return;
        list.TurnOn(level);
        var percentages = document.GetTexts(list.Percentages);
        foreach (var (i, code) in document.GetInts(list.Element).Index())
        {
            if (list.Find(code, level) is not { } chance)
            {
                Log.Warn($"{list.Element}: {code} is unknown and is left out");
                continue;
            }

            chance.IsOn = true;
            chance.Percentage = DocumentEntries.Require(list.Percentages, percentages, i);
        }
    }
}
