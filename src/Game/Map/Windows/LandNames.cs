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

    /// <summary>Lands 2 to 48 have names of their own. Land 1 is open from the start.</summary>
    private const int FirstNamedLand = 2,
        LastNamedLand = 48;

    /// <summary>What the window says, such as "Unlocked Mallow Bay".</summary>
    internal static string UnlockedText(int land)
    {
        // All lands of this version have a text; 49 to 53 repeat older names. Lands that came after release may have
        // one, too.
        var ownText = LocaleManager.Instance.GetText($"txt_Episode_{land}");
        return ownText.Length > 0 ? ownText : LocaleManager.Instance.GetText($"txt_Episode_{NamedLandFor(land)}");
    }

    /// <summary>The land's name alone, such as "Mallow Bay".</summary>
    internal static string Name(int land)
    {
        const string englishStart = "Unlocked ";
        var text = UnlockedText(land);
        if (text.StartsWith(englishStart, StringComparison.Ordinal))
            return text[englishStart.Length..];
        // Other languages have it behind a colon: "Neu: Mallow-Bucht".
        return text[(text.IndexOf(':') + 1)..].Trim();
    }

    /// <summary>The number of the land's picture in the window: 12 for land 12, and 1 again for land 13.</summary>
    internal static int Banner(int land) => (land - 1) % Banners + 1;

    /// <summary>
    /// The picture that friends get. Only other editions have one for each land: here <see cref="ShareWindow"/> shows
    /// the same for all.
    /// </summary>
    internal static string SharedPicture(int land) => $"unlock_episode_banner_{NamedLandFor(land)}.jpg";

    /// <summary>
    /// The land whose name and picture a later one uses, such as land 3 for land 51. Land 49 uses those of land 2, like
    /// land 50, for land 1 has none.
    /// </summary>
    private static int NamedLandFor(int land) =>
        land <= LastNamedLand ? land : Math.Max(land % LastNamedLand, FirstNamedLand);
}
