using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The elements of the player's file that say how many of each power they have.</summary>
internal static class PowerElements
{
    /// <summary>How many of a new power players get for nothing.</summary>
    private const int Gift = 2;

    internal static IEnumerable<XElement> In(XElement root) => root.Descendants(UserProfile.PowerElement);

    internal static int IdOf(XElement power) => power.Attribute("id")?.Value.ToIntOrDefault(0) ?? 0;

    /// <summary>Adds a power, with some as a gift.</summary>
    /// <returns>False if the player has that power already.</returns>
    internal static bool Add(XElement root, int id)
    {
        if (In(root).Any(power => IdOf(power) == id))
            return false;
        root.Add(
            new XElement(
                UserProfile.PowerElement,
                new XAttribute("id", id),
                new XAttribute("Desc", Power.Of(id)!.Label),
                new XAttribute("value", Gift)
            )
        );
        return true;
    }
}
