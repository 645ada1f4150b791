using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>How level documents hold what something may bring, and how often.</summary>
internal static class ChanceDocument
{
    /// <summary>Without any chances the game has its own: that is no reason to warn.</summary>
    internal static void Write(WrittenDocument document, ChanceList list, EditorLevel level)
    {
        var places = list.Chosen(level);
        if (places.Count == 0)
            return;
        var percentages = places.ConvertAll(place => list.ChancesOf(level)[place].Percentage);
        var addUp = !list.MustAddUp || percentages.Sum(Share) == 100;
        if (!AreNumbers(percentages) || !addUp)
        {
            document.SkippedChances.Add(list.Element);
            return;
        }

        document.AddList(list.Element, places.Select(list.CodeOf));
        document.AddList(list.Percentages, percentages);
    }

    /// <summary>"100," would give the game one chance more than there are things.</summary>
    internal static bool AreNumbers(List<string> texts) => texts.TrueForAll(text => Share(text) is not null);

    internal static void Read(LevelDocument document, ChanceList list, EditorLevel level)
    {
        if (!document.Has(list.Element))
            return;
        if (list.Switch is { } isUsed)
            isUsed(level) = true;
        var percentages = document.Texts(list.Percentages);
        foreach (var (i, code) in document.Ints(list.Element).Index())
        {
            if (list.Find(code, level) is not { } chance)
            {
                Log.Warn($"{list.Element}: {code} is unknown and is left out");
                continue;
            }

            chance.IsOn = true;
            chance.Percentage = DocumentEntries.At(list.Percentages, percentages, i);
        }
    }
}
