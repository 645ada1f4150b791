using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The elements of the player's file that say how many of each power they have.</summary>
internal static class PowerElements
{
    internal const string Name = "Power";

    /// <summary>
    /// How many players get for nothing of a power that is newer than their file. Whoever is new gets what UserData.xml
    /// says.
    /// </summary>
    internal const int GiftOfLaterPower = 2;

    internal static IEnumerable<XElement> In(XElement root) => root.Descendants(Name);

    internal static int IdOf(XElement power) => power.Attribute("id")?.Value.ToIntOrDefault(0) ?? 0;

    internal static PowerStock Read(XElement power)
    {
        var count = power.Attribute("value")?.Value.ToIntOrDefault(0) ?? 0;
        return new PowerStock(IdOf(power), count, power.Attribute("Desc")?.Value ?? "");
    }

    /// <summary>The powers with which a new player begins, by their ids.</summary>
    internal static Dictionary<int, int> ReadGifts(ProfileFile user)
    {
        var root = user.ReadDefaults()?.Root;
        return root is null ? [] : In(root).Select(Read).ToDictionary(gift => gift.Id, gift => gift.Count);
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
                new XAttribute("value", GiftOfLaterPower)
            )
        );
        return true;
    }
}
