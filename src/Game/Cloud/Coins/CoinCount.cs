using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a device has counted of the player's coins, as it stands in the file that holds them: so both are always saved
/// together. <see cref="CoinLedger"/> counts.
/// </summary>
/// <param name="Device">The name under which this device counts coins in the <see cref="Book"/>; another one for each
/// account. Empty if nobody has ever counted in this file.</param>
/// <param name="FirstCoinsName">Until the player's row in the cloud has answered: the name of the coins that were here
/// at first. Nobody knows yet how many of them are new to the row. Then empty.</param>
/// <param name="Known">The coins that the row holds, with those that are on their way to it.</param>
/// <param name="Book">Where the <see cref="Known"/> coins have come from.</param>
internal sealed record CoinCount(string Device, string FirstCoinsName, Coins Known, CoinBook Book)
{
    /// <summary>The element of the player's file in which all this stands.</summary>
    internal const string Element = "CloudCoins";

    private const string FirstCoinsAttribute = "FirstCoins";

    /// <summary>
    /// Attribute: 1 while there is a <see cref="FirstCoinsName"/>. Older versions of the game read it.
    /// </summary>
    private const string IsNewAttribute = "New";

    /// <summary>Attribute: a mark of the machine and folder in which the file was last written.</summary>
    private const string PlaceAttribute = "Place";

    /// <summary>A mark of this machine and folder.</summary>
    private static string Here =>
        Convert.ToHexString(
            SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.MachineName} {Stage.Current.DataFolder}"))
        )[..8];

    /// <summary>Whether the file was copied to here since it was last written.</summary>
    internal static bool IsFromElsewhere(XElement file)
    {
        var place = file.Element(Element)?.Attribute(PlaceAttribute)?.Value ?? "";
        return place.Length > 0 && place != Here;
    }

    internal static CoinCount Read(XElement file)
    {
        if (file.Element(Element) is not { } element)
            return new CoinCount("", "", default, new CoinBook());

        var (device, firstCoinsName) = (Text(nameof(Device)), Text(FirstCoinsAttribute));
        // Versions before this one had one name for both: it belongs to the first coins, and the device gets another.
        if (firstCoinsName.Length == 0 && Number(IsNewAttribute) == 1)
            (device, firstCoinsName) = (device + "+", device);
        var known = new Coins(Number("Gold"), Number("Free"), Number("Bought"), Number("Spent"));
        return new CoinCount(device, firstCoinsName, known, CoinBook.Read(Text(nameof(Book))));

        string Text(string name) => element.Attribute(name)?.Value ?? "";

        int Number(string name) => Text(name).ToIntOrDefault(0);
    }

    /// <summary>Writes the count into the player's file, and also whose it is.</summary>
    internal void WriteTo(XElement file)
    {
        file.Element(Element)?.Remove();
        file.Add(
            new XElement(
                Element,
                new XAttribute(nameof(Device), Device),
                new XAttribute(FirstCoinsAttribute, FirstCoinsName),
                new XAttribute("Gold", Known.Balance),
                new XAttribute("Free", Known.Free),
                new XAttribute("Bought", Known.Bought),
                new XAttribute("Spent", Known.Spent),
                new XAttribute(nameof(Book), Book.ToString()),
                new XAttribute(IsNewAttribute, FirstCoinsName.Length > 0 ? 1 : 0),
                FileOwner.Attributes,
                new XAttribute(PlaceAttribute, Here)
            )
        );
    }
}
