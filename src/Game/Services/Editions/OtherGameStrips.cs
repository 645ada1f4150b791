using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts a strip with the maker's other games at the lower edge of a level, or of its result: a row of icons or one wide
/// banner. Telephone editions do so. Here the developer panel does, and the scene "HouseAds" shows both kinds.
/// </summary>
public static class OtherGameStrips
{
    /// <summary>The folder of all screens in content/templates, as it is spelt there.</summary>
    private const string Folder = "UIScreeens/";

    /// <summary>Names of templates.</summary>
    private const string WideBanner = "HouseAdsLandscape",
        RowInLevel = "HouseAds",
        RowBelowResult = "HouseAds_Levelcomplete";

    private static OtherGamesController Games => OtherGamesController.Instance;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    public static void ShowInLevel(SceneObject level) =>
        Show(level, RowInLevel, wantsBanner: Remote.WideStripInLevelSwitch != 0);

    /// <param name="result">The window after a level.</param>
    public static void ShowBelowResult(SceneObject result) =>
        Show(result, RowBelowResult, WantsBannerBelow(result.Name, Remote.StripAfterLevel));

    /// <param name="row">The row of icons that is shown if no banner is wanted, or if none is ready.</param>
    private static void Show(SceneObject screen, string row, bool wantsBanner)
    {
        if (AdRemoval.IsOwned)
            return;
        var hasBanner = wantsBanner && Games.Pictures.WideBanners.AreComplete;
        if (!hasBanner && !Games.HasAllPictures)
            return;

        var strip = hasBanner ? WideBanner : row;
        // A screen that is shown again may have it still.
        if (screen.Find(strip) == null && Templates.Load(Folder + strip) is { } template)
            template.Spawn(screen).Name = strip;
    }

    /// <param name="setting">
    /// Which strip each window has: 0 is a row of icons, 1 the banner. "1" holds for all windows, and
    /// "LevelFail_1,LevelComplete_0;" for those that it names. A semicolon ends the list.
    /// </param>
    internal static bool WantsBannerBelow(string window, string setting)
    {
        var entries = setting.Split(';')[0].Split(',', StringSplitOptions.TrimEntries);
        var ownEntry = Array.FindLast(entries, entry =>
            entry.StartsWith(window + "_", StringComparison.OrdinalIgnoreCase)
        );
        // If the first entry names another window, it is no number: the window gets the row of icons.
        var strip = ownEntry is null ? entries[0] : ownEntry.Split('_')[1];
        return strip.ToIntOrDefault(0) != 0;
    }
}
