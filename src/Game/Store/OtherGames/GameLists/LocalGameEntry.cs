using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// One of the few games of the same maker that are listed in the player's file "SpotAdData.xml" and shown with banners.
/// The fields are named like the attributes there, all but one. <see cref="OtherGame"/> is a game of the longer lists.
/// </summary>
public sealed class LocalGameEntry
{
    /// <summary>Is written for an empty platform or button text, and then read as any other.</summary>
    private const string EmptyText = "NULL";

    private const string PlatformAttribute = "platform";

    public string GameName = "",
        PackageName = "",
        IosAppId = "";

    /// <summary>Names of picture files, with commas between them.</summary>
    public string IconName = "",
        BannerName = "";

    /// <summary>The game itself does not use these three. They only stay in the file when it is written anew.</summary>
    public string OtherGamePriority = "",
        PlatformName = "",
        ButtonText = "";

    public int ID;

    public IEnumerable<string> Pictures => Names($"{BannerName},{IconName}");

    public IEnumerable<string> Banners => Names(BannerName);

    private static string[] Names(string list) =>
        list.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <returns>Null for an entry without a number.</returns>
    internal static LocalGameEntry? Read(XElement game)
    {
        var id = Value(nameof(ID)).ToIntOrDefault(0);
        if (id == 0)
            return null;
        return new LocalGameEntry
        {
            ID = id,
            GameName = Value(nameof(GameName)),
            PackageName = Value(nameof(PackageName)),
            IosAppId = Value(nameof(IosAppId)),
            IconName = Value(nameof(IconName)),
            BannerName = Value(nameof(BannerName)),
            OtherGamePriority = Value(nameof(OtherGamePriority)),
            PlatformName = Value(PlatformAttribute),
            ButtonText = Value(nameof(ButtonText)),
        };

        string Value(string attribute) => game.Attribute(attribute)?.Value ?? "";
    }

    internal XElement Write(string name) =>
        new(
            name,
            new XAttribute(nameof(ID), ID.ToString(CultureInfo.InvariantCulture)),
            new XAttribute(nameof(GameName), GameName),
            new XAttribute(nameof(PackageName), PackageName),
            new XAttribute(nameof(IosAppId), IosAppId),
            new XAttribute(nameof(IconName), IconName),
            new XAttribute(nameof(BannerName), BannerName),
            new XAttribute(nameof(OtherGamePriority), OtherGamePriority),
            new XAttribute(PlatformAttribute, PlatformName.Length > 0 ? PlatformName : EmptyText),
            new XAttribute(nameof(ButtonText), ButtonText.Length > 0 ? ButtonText : EmptyText)
        );
}
