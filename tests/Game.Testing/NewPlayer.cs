using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game.Tests;

/// <summary>What a player has who has never played.</summary>
public static class NewPlayer
{
    /// <summary>They are neither free nor bought ones.</summary>
    public static readonly int Coins = (int)
        XDocument.Load(ContentFolder.At("data/DataFiles/UserData.xml")).Root!.Element("Gold")!.Attribute("value")!;
}
