using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game.Tests;

/// <summary>What a player has who has never played.</summary>
public static class NewPlayer
{
    private static readonly XElement File = XDocument.Load(ContentFolder.At("data/DataFiles/UserData.xml")).Root!;

    /// <summary>They are neither free nor bought ones.</summary>
    public static readonly int Coins = (int)File.Element("Gold")!.Attribute("value")!;

    public static readonly int Hammers = (int)
        File.Elements("Power")
            .Single(power => (int)power.Attribute("id")! == PowerIds.Hammer)
            .Attribute("value")!;
}
