using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>What the players buy in the store, and how many coins and bombs it brings.</summary>
/// <param name="Name">The last part of the product's name in the store.</param>
internal readonly record struct Product(string Name, int Coins, int Bombs)
{
    private static readonly XElement Catalogue = XElement.Load(ContentFolder.At("data/DataFiles/InAppData.xml"));

    internal static readonly Product[] All =
    [
        Read("coins1"), Read("coins2"), Read("coins3"), Read("startupofferbundle1"),
    ];

    private static Product Read(string name)
    {
        var rewards = Catalogue
            .Elements()
            .Single(product => product.Attribute("sku")!.Value.EndsWith($".{name}", StringComparison.Ordinal))
            .Elements("reward")
            .ToLookup(reward => reward.Attribute("rewardtype")!.Value, reward => (int)reward.Attribute("reward")!);
        return new Product(name, rewards["coin"].Sum(), rewards["power-1"].Sum());
    }
}
