using System.Globalization;

namespace Pelloria.Game;

/// <summary>The coins that have come and gone on one device, or in one row of the cloud. Stands in a
/// <see cref="CoinBook"/>.</summary>
/// <param name="Version">Grows with every change: of two states of an entry, the one with the higher version is
/// newer.</param>
/// <param name="Sum">All that came, less all that went.</param>
/// <param name="ExtraText">What a later version of the game has written behind the known parts, such as ":7:x". It is
/// written back as it is.</param>
internal readonly record struct CoinEntry(int Version, Coins Sum, string ExtraText)
{
    /// <summary>An entry is written as "name:version:balance:free:bought:spent".</summary>
    private const int PartsInText = 6;

    /// <summary>Reads an entry and its name; none if the text lacks a part.</summary>
    internal static (string Name, CoinEntry Entry)? Read(string text)
    {
        var parts = text.Split(':', PartsInText + 1);
        if (parts.Length < PartsInText)
            return null;

        var sum = new Coins(Balance: Number(2), Free: Number(3), Bought: Number(4), Spent: Number(5));
        var more = parts.Length > PartsInText ? $":{parts[^1]}" : "";
        return (parts[0], new CoinEntry(Number(1), sum, more));

        int Number(int place) => parts[place].ToIntOrDefault(0);
    }

    internal string Write(string name) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{name}:{Version}:{Sum.Balance}:{Sum.Free}:{Sum.Bought}:{Sum.Spent}{ExtraText}"
        );
}
