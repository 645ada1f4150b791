namespace Pelloria.Game;

/// <summary>
/// Tells <see cref="OtherGameStrips"/> which strip a screen after a level has, by a text of the remote configuration.
/// In that text, 0 stands for a row of icons, and any other number for the wide banner.
/// </summary>
internal static class StripSetting
{
    private const int RowOfIcons = 0;

    /// <param name="value">"1" or "2;" for all screens, "LevelFail_1,LevelComplete_2;" for those that it names.</param>
    /// <param name="screen">The name of the screen.</param>
    internal static bool WantsWideBanner(string value, string screen) => Read(value, screen) != RowOfIcons;

    private static int Read(string value, string screen)
    {
        var end = value.IndexOf(';');
        if (end < 0)
            return value.Length == 1 ? value.ToIntOrDefault(RowOfIcons) : RowOfIcons;
        var list = value[..end];
        return FindStrip(list, screen.Trim()) ?? list.ToIntOrDefault(RowOfIcons);
    }

    /// <returns>Null if the list does not name the screen.</returns>
    private static int? FindStrip(string list, string screen)
    {
        // If a screen is named twice, the last entry holds.
        foreach (var entry in list.Split(',', StringSplitOptions.TrimEntries).Reverse())
        {
            if (entry.Split('_') is not [var name, { Length: > 0 } strip, ..])
                continue;
            if (string.Equals(name.Trim(), screen, StringComparison.OrdinalIgnoreCase))
                return strip.ToIntOrDefault(RowOfIcons);
        }

        return null;
    }
}
