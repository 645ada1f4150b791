using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Marks the player's file with the machine and folder in which it was last written. So the game notices when somebody
/// has copied the file: then <see cref="CoinSync.Open"/> counts the coins of both machines apart.
/// </summary>
internal static class MachineMark
{
    private const string AttributeName = "Place";

    /// <summary>A short code for this machine and folder.</summary>
    private static string Here =>
        Convert.ToHexString(
            SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.MachineName} {Stage.Current.DataFolder}"))
        )[..8];

    /// <summary>For an element that is written now.</summary>
    internal static XAttribute Attribute => new(AttributeName, Here);

    /// <summary>Whether an element was written on another machine or in another folder.</summary>
    internal static bool IsFromElsewhere(XElement? element)
    {
        var place = element?.Attribute(AttributeName)?.Value ?? "";
        return place.Length > 0 && place != Here;
    }
}
