using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One of several things that chance may choose, such as the gifts that a bug leaves.</summary>
/// <param name="Percent">How likely it is. Those of a list should add up to 100, but levels may leave a part of that
/// open.</param>
public readonly record struct Choice(int Id, float Percent)
{
    /// <summary>Reads the list of a level. Empty if the level has none.</summary>
    /// <param name="percentName">The element with the percentages. By default its name is that of the list with "Prob"
    /// behind it.</param>
    public static List<Choice> Read(LevelDocument level, string name, string? percentName = null)
    {
        if (!level.Has(name))
            return [];
        var ids = level.GetInts(name);
        var percents = level.GetPercentages(percentName ?? name + "Prob");
        return [.. ids.Select((id, i) => new Choice(id, percents.ElementAtOrDefault(i)))];
    }

    /// <summary>
    /// Picks an id by its percentage. If they add up to less than 100, what is left is shared by all ids.
    /// </summary>
    /// <param name="firstGetsRest">What the percentages leave goes to the first id instead.</param>
    /// <returns>None for an empty list.</returns>
    public static int? Pick(List<Choice> choices, bool firstGetsRest = false)
    {
        if (choices.Count == 0)
            return null;

        // A whole number, though percentages may have fractions: for the first of the list, 12.5 is as likely as 13.
        var drawn = Chance.Range(0, 100);
        var sum = 0f;
        foreach (var choice in choices)
        {
            sum += choice.Percent;
            if (sum > drawn)
                return choice.Id;
        }

        return firstGetsRest ? choices[0].Id : Chance.Pick(choices).Id;
    }

    /// <summary>The same for ids and their percentages in two lists. What these leave is shared by all.</summary>
    public static int? Pick(List<int> ids, List<float> percents) =>
        Pick([.. ids.Select((id, place) => new Choice(id, percents.ElementAtOrDefault(place)))]);

    /// <summary>Written boards have choices as "33:12.5".</summary>
    public static Choice Parse(string text)
    {
        var parts = text.Split(':');
        return new Choice(
            int.Parse(parts[0], CultureInfo.InvariantCulture),
            float.Parse(parts[1], CultureInfo.InvariantCulture)
        );
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Id}:{Percent}");
}
