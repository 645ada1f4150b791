using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// What a device has told the cloud of the player's coins. It stands in the same file as the coins themselves, so both
/// are always saved together. <see cref="CoinSync"/> keeps it up to date.
/// </summary>
/// <param name="Device">The name under which this device counts coins in the <see cref="Book"/>; another one for each
/// account. Empty if no device has counted in this file yet.</param>
/// <param name="FirstCoinsName">The name for coins that were here before the player's row in the cloud first answered:
/// only the row can say how many of them are new to it. Empty once it has.</param>
/// <param name="Known">The coins that the row has, with those that are on their way to it.</param>
/// <param name="Book">Where the <see cref="Known"/> coins have come from.</param>
internal sealed record CoinSyncState(string Device, string FirstCoinsName, Coins Known, CoinBook Book)
{
    /// <summary>The element of the player's file in which all this stands.</summary>
    internal const string Element = "CloudCoins";

    private const string DeviceAttribute = "Device",
        FirstCoinsAttribute = "FirstCoins",
        BookAttribute = "Book";

    /// <summary>Attributes for the numbers of the <see cref="Known"/> coins.</summary>
    private const string BalanceAttribute = "Gold",
        FreeAttribute = "Free",
        BoughtAttribute = "Bought",
        SpentAttribute = "Spent";

    /// <summary>Attribute: 1 if there is a <see cref="FirstCoinsName"/>. Older versions of the game read it.</summary>
    private const string IsNewAttribute = "New";

    internal static CoinSyncState Read(XElement file)
    {
        if (file.Element(Element) is not { } element)
            return new CoinSyncState(Device: "", FirstCoinsName: "", Known: Coins.None, new CoinBook());

        var (device, firstCoinsName) = (Text(DeviceAttribute), Text(FirstCoinsAttribute));
        // Older versions had one name for both, such as "3f9a01bc". It stays that of the first coins, and the device
        // counts as "3f9a01bc+" from now on. No other device has that name.
        var isOneNameForBoth = firstCoinsName.Length == 0 && Number(IsNewAttribute) == 1;
        if (isOneNameForBoth)
            (device, firstCoinsName) = (device + "+", device);

        var known = new Coins(
            Number(BalanceAttribute),
            Number(FreeAttribute),
            Number(BoughtAttribute),
            Number(SpentAttribute)
        );
        return new CoinSyncState(device, firstCoinsName, known, CoinBook.Read(Text(BookAttribute)));

        string Text(string name) => element.Attribute(name)?.Value ?? "";

        int Number(string name) => Text(name).ToIntOrDefault(0);
    }

    /// <summary>
    /// Writes the state into the player's file. The same element says whose file it is, and on which machine: that
    /// must fit the coins, and is saved with them.
    /// </summary>
    internal void WriteTo(XElement file)
    {
        file.Element(Element)?.Remove();
        file.Add(
            new XElement(
                Element,
                new XAttribute(DeviceAttribute, Device),
                new XAttribute(FirstCoinsAttribute, FirstCoinsName),
                new XAttribute(BalanceAttribute, Known.Balance),
                new XAttribute(FreeAttribute, Known.Free),
                new XAttribute(BoughtAttribute, Known.Bought),
                new XAttribute(SpentAttribute, Known.Spent),
                new XAttribute(BookAttribute, Book.ToString()),
                new XAttribute(IsNewAttribute, FirstCoinsName.Length > 0 ? 1 : 0),
                FileOwner.Attributes,
                MachineMark.Attribute
            )
        );
    }
}
