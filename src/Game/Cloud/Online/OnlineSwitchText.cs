using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads what testers write behind the start option <c>--online</c>: settings with semicolons between them, such as
/// "offline; delay 2; page 5; fail 3 silent".
/// </summary>
internal static class OnlineSwitchText
{
    /// <param name="Word">The first word of the setting.</param>
    /// <param name="Needs">What has to follow, for the list of all settings; empty if nothing does.</param>
    /// <param name="Set">Gets all words of the setting.</param>
    private sealed record Setting(string Word, string Needs, Action<OnlineSwitches, string[]> Set);

    private static readonly Setting[] AllSettings =
    [
        new("offline", "", (switches, _) => switches.IsOffline = true),
        new("online", "", (switches, _) => switches.IsOffline = false),
        new("delay", "SECONDS", (switches, words) => switches.Delay = Number(words)),
        new("page", "ROWS", (switches, words) => switches.PageSize = (int)Number(words)),
        new("clock", "HOURS", (switches, words) => switches.ClockOffset = TimeSpan.FromHours(Number(words))),
        new("noclips", "", (switches, _) => switches.AreClipsDisabled = true),
        new("noevents", "", (switches, _) => switches.AreEventsDisabled = true),
        new("banner", "", (switches, _) => switches.HasBanner = true),
        new("login", "NAME", (switches, words) => switches.ForcedLogin = PersonNamed(words[1])),
        new("show", "WINDOW", (switches, words) => switches.WindowToShow = words[1]),
        new("fail", "COUNT [silent] [WHICH]", OrderFailures),
    ];

    /// <summary>Throws a <see cref="FormatException"/> that names what cannot be understood.</summary>
    internal static void Apply(string text, OnlineSwitches switches)
    {
        foreach (var part in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var setting = Array.Find(AllSettings, one => one.Word == words[0])
                ?? throw new FormatException($"--online knows no \"{part}\": {ListSettings()}");
            if (setting.Needs.Length > 0 && words.Length == 1)
                throw new FormatException($"--online: \"{part}\" needs {setting.Needs}");
            setting.Set(switches, words);
        }
    }

    private static string ListSettings() =>
        string.Join(", ", AllSettings.Select(one => $"{one.Word} {one.Needs}".TrimEnd()));

    private static double Number(string[] words)
    {
        var isNumber = double.TryParse(words[1], NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
        return isNumber && number >= 0
            ? number
            : throw new FormatException($"--online: \"{string.Join(' ', words)}\" needs a number");
    }

    /// <summary>Somebody who logs in with this name. They have the picture of one of the invented neighbours.</summary>
    private static Person PersonNamed(string name) => new(Id: "", name, Picture: "neighbour-7");

    /// <param name="words">Such as "fail 2 silent load profile": that one is for requests with "load profile" in their
    /// name.</param>
    private static void OrderFailures(OnlineSwitches switches, string[] words)
    {
        switches.FailuresLeft = (int)Number(words);
        switches.FailSilently = words.Contains("silent");
        switches.FailureFilter = string.Join(' ', words.Skip(2).Where(word => word != "silent"));
    }
}
