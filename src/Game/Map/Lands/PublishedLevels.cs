using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How many levels the road may have by now: those of this build, and those that have been published since. The cloud
/// tells the number, and the game remembers it for the next start.
/// </summary>
public static class PublishedLevels
{
    /// <summary>
    /// Until the cloud has told it to this version of the game, that of the version before; 0 if there was none.
    /// </summary>
    internal static int Count
    {
        get => Settings.GetInt(KeyOf(BuildInfo.Version));
        set => Settings.SetInt(KeyOf(BuildInfo.Version), value);
    }

    private static string KeyOf(string version) => "LevelUpdateForVersion_" + version;

    /// <summary>
    /// Lets a new version of the game keep the levels of the old one. There may be no network to ask how many the new
    /// one may show.
    /// </summary>
    /// <param name="version">The one that ran last.</param>
    internal static void KeepCountOf(string version)
    {
        if (Count == 0 && GameVersion.IsOlder(version, BuildInfo.Version))
            Count = Settings.GetInt(KeyOf(version));
    }
}
