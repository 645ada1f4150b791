using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The elements of the player's file that say how many of each power they have.</summary>
internal static class PowerElements
{
    internal const string Name = "Power";

    /// <summary>How many of a new power players get for nothing.</summary>
    internal const int Gift = 2;

    internal static IEnumerable<XElement> In(XElement root) => root.Descendants(Name);

    internal static int IdOf(XElement power) => power.Attribute("id")?.Value.ToIntOrDefault(0) ?? 0;

    internal static PowerStock Read(XElement power)
    {
        var count = power.Attribute("value")?.Value.ToIntOrDefault(0) ?? 0;
        return new PowerStock(IdOf(power), count, power.Attribute("Desc")?.Value ?? "");
    }

    /// <summary>Adds a power, with some as a gift.</summary>
    /// <returns>False if the player has that power already.</returns>
    internal static bool Add(XElement root, int id)
    {
        if (In(root).Any(power => IdOf(power) == id))
            return false;
        root.Add(
            new XElement(
                Name,
                new XAttribute("id", id),
                new XAttribute("Desc", Power.Of(id)!.Names.InFile),
                new XAttribute("value", Gift)
            )
        );
        return true;
    }
}
