using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads what may come and how often, and the counts of things.</summary>
internal sealed partial class DocumentReader
{
    private void Load(ChanceList list)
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
            chance.Percentage = At(list.Percentages, percentages, i);
        }
    }

    /// <summary>Switches the colours of a table on, and gives each of them its number.</summary>
    /// <param name="name">The element of the table.</param>
    /// <param name="ids">In it, the element that names the colours.</param>
    /// <param name="numbers">In it, the element with a number for each of them.</param>
    /// <returns>Whether the document has the table.</returns>
    private bool LoadColours<T>(string name, string ids, string numbers, List<T> colours, TextIn<T> text)
        where T : Option
    {
        if (document.ElementOrNull(name) is not { } table)
            return false;
        foreach (var (i, id) in table.Ints(ids).Index())
        {
            var colour = id == DocumentWriter.AnyColour ? 0 : id;
            CheckPlace(name, colour, colours.Count);
            colours[colour].IsOn = true;
            text(colours[colour]) = At(name, table.Texts(numbers), i);
        }

        return true;
    }

    // ---- Counts ----

    /// <summary>
    /// Where the level doesn't say how many, the things have numbers of their own, not those that the editor gives to
    /// new ones.
    /// </summary>
    private void LoadMissingCounts()
    {
        var ids = Things.SelectMany(row => row).Select(id => id.ToIntOrDefault(0)).ToList();
        var gifts = ids.Count(id => id is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + EditorLevel.Colours);
        if (gifts > 0 && !document.Has("GiftCounter"))
            level.GiftBoxHits = string.Join(',', Enumerable.Repeat("1", gifts));
        if (Has(LevelId.Locks) && !document.Has("LockCounter"))
            level.LockKeyCounts = "5";
        if ((Has(LevelId.GoodBug) || Has(LevelId.GoodEgg)) && !document.Has("posBugMove"))
            level.GoodBugInterval = "2";

        bool Has(int thing) => ids.Exists(id => ThingForm.Of(id)?.Id == thing);
    }

    private void LoadSurpriseCounts()
    {
        foreach (var element in SurpriseCountElements.All.Where(document.Has))
            level.SurpriseCounts[element] = document.Text(element);
    }
}
