using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What this build of the game is, and on what device it runs.</summary>
public static class BuildInfo
{
    /// <summary>Such as "1.8.8".</summary>
    public static string Version { get; internal set; } = "";

    /// <summary>The store, as reports call it.</summary>
    public static string Platform { get; internal set; } = "";

    /// <summary>The address of the game's page in the store; empty if it is sold in none.</summary>
    public static string StorePage { get; internal set; } = "";

    /// <summary>"Phone", for reports. Empty until the player's files have been read.</summary>
    public static string DeviceKind { get; internal set; } = "";

    /// <summary>
    /// The id by which advertisers recognise the device, for reports. Unlike telephones, a desktop has none.
    /// </summary>
    internal const string AdvertisingId = CloudRow.MissingText;

    /// <summary>Reads the build values, as the game starts.</summary>
    internal static void Read()
    {
        var build = BuildSettings.Instance;
        Version = build.GetText("Version", "1.8.8");
        Platform = build.GetText("PlatForm", "Google");
        var storeHost = build.GetText("StoreHost", "");
        var appId = build.GetText("AppId", "");
        StorePage = storeHost.Length == 0 ? "" : $"https://{storeHost}/store/apps/details?id={appId}";
    }

    /// <summary>
    /// Remembers which version has run last. After an update, that one's levels stay on the road: see
    /// <see cref="PublishedLevels.KeepCountOf"/>.
    /// </summary>
    internal static void StoreVersion()
    {
        const string versionKey = "CurrentAppVersion";
        PublishedLevels.KeepCountOf(Settings.GetText(versionKey));
        Settings.SetText(versionKey, Version);
    }
}
