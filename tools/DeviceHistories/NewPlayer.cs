using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>What somebody has who has never played, as the game's own file says.</summary>
internal static class NewPlayer
{
    private static readonly XElement Belongings = XElement.Load(ContentFolder.At("data/DataFiles/UserData.xml"));

    internal static int Coins { get; } = ValueOf(Belongings.Element("Gold")!);

    internal static int Bombs { get; } =
        ValueOf(Belongings.Elements("Power").Single(power => (int)power.Attribute("id")! == PowerIds.Bomb));

    private static int ValueOf(XElement element) => (int)element.Attribute("value")!;
}
