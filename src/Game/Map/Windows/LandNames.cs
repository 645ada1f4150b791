using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Names and pictures of the lands on the road, for the window <see cref="EpisodeUnlock"/> and for friends. Later lands
/// use those of older ones again.
/// </summary>
internal static class LandNames
{
    /// <summary>Pictures of lands that the window has.</summary>
    private const int Banners = 12;

    /// <summary>Lands with a name of their own, and a picture that friends get.</summary>
    private const int NamedLands = 48;

    /// <summary>Land 1 is open from the start, so nothing celebrates it.</summary>
    private const int FirstNamedLand = 2;

    /// <summary>"Unlocked" with the land's name.</summary>
    internal static string UnlockedText(int land)
    {
        var ownText = LocaleManager.Instance.GetText($"txt_Episode_{land}");
        if (ownText.Length > 0)
            return ownText;
        return LocaleManager.Instance.GetText($"txt_Episode_{NamedLandFor(land)}");
    }

    /// <summary>
    /// The land whose name and picture a later one uses: land 3 for land 51. Land 49 would use those of land 1, which
    /// has none, so it uses land 2, as land 50 does. So does land 96, though land 48 has a name.
    /// </summary>
    private static int NamedLandFor(int land)
    {
        var namedLand = land > NamedLands ? land % NamedLands : land;
        return Math.Max(namedLand, FirstNamedLand);
    }

    /// <summary>
    /// The land's name without "Unlocked". In most languages it stands behind a colon, and a text that a language lacks
    /// is English.
    /// </summary>
    internal static string Name(int land)
    {
        const string before = "Unlocked ";
        var text = UnlockedText(land);
        return text.StartsWith(before, StringComparison.Ordinal)
            ? text[before.Length..]
            : text[(text.IndexOf(':') + 1)..].Trim();
    }

    /// <summary>The number of the land's picture in the window: 12 for land 12, and 1 again for land 13.</summary>
    internal static int Banner(int land)
    {
        var banner = land % Banners;
        return banner == 0 ? Banners : banner;
    }

    /// <summary>The picture that friends get.</summary>
    internal static string SharedPicture(int land) => $"unlock_episode_banner_{NamedLandFor(land)}.jpg";
}
