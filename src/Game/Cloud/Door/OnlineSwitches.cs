using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What testers do to the game's connection to the world outside. The start option <c>--online</c> sets them, written
/// like "offline; delay 2; page 5; fail 3 silent", and so does the developer panel.
/// </summary>
public sealed class OnlineSwitches
{
    /// <summary>How far the clock of the game, its events and the other players is set ahead.</summary>
    public TimeSpan ClockOffset
    {
        get => Stage.Current.DeviceClock.Ahead;
        set
        {
            // The start options are checked before there is a stage.
            if (Stage.CurrentOrNone is { } stage)
                stage.DeviceClock.Ahead = value;
        }
    }

    /// <summary>There is no network.</summary>
    public bool Offline { get; set; }

    /// <summary>Seconds from a request to its answer.</summary>
    public double Delay { get; set; }

    /// <summary>Most rows on a page; 0 for as many as usual.</summary>
    public int PageSize { get; set; }

    /// <summary>No clip can be loaded.</summary>
    public bool NoClips { get; set; }

    /// <summary>The reason that is given then.</summary>
    public string ClipFailure { get; set; } = "There is no clip right now";

    /// <summary>No event is looked for: its windows would cover what a tester wants to see.</summary>
    public bool NoEvents { get; set; }

    /// <summary>Every clip ends like this at once, unseen.</summary>
    public AdEnd? ClipEnds { get; set; }

    /// <summary>Whether there is a banner at the lower edge; null leaves it to the build.</summary>
    public bool? Banner { get; set; }

    /// <summary>Every purchase ends like this at once, without the till.</summary>
    public PurchaseEnd? PurchaseEnds { get; set; }

    /// <summary>Who logs in, without the window that asks for it.</summary>
    public Person? LogsInAs { get; set; }

    /// <summary>How sharing ends, without its window; null opens it.</summary>
    public bool? Shares { get; set; }

    /// <summary>How many stars the player gives the game, without the window that asks; null opens it.</summary>
    public int? Stars { get; set; }

    /// <summary>The window of a service to be opened after the start, for those who want to look at it.</summary>
    public string Show { get; set; } = "";

    /// <summary>How many of the next requests fail: refused, or never answered.</summary>
    public int FailNext { get; set; }

    /// <summary>Only requests with this in their name fail.</summary>
    public string FailOnly { get; set; } = "";

    /// <summary>The requests that fail get no answer at all, and not a refusal.</summary>
    public bool FailSilently { get; set; }

    /// <summary>
    /// Sets what a text like "offline; delay 2" says. Throws a <see cref="FormatException"/> that names what cannot be
    /// understood.
    /// </summary>
    /// <param name="text">Settings with semicolons between them, each a word and what it needs.</param>
    public void Read(string text)
    {
        foreach (var part in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (words[0])
            {
                case "offline":
                    Offline = true;
                    break;
                case "online":
                    Offline = false;
                    break;
                case "delay":
                    Delay = Number(words, part);
                    break;
                case "page":
                    PageSize = (int)Number(words, part);
                    break;
                case "clock":
                    ClockOffset = TimeSpan.FromHours(Number(words, part));
                    break;
                case "noclips":
                    NoClips = true;
                    break;
                case "noevents":
                    NoEvents = true;
                    break;
                case "banner":
                    Banner = true;
                    break;
                case "show" when words.Length > 1:
                    Show = words[1];
                    break;
                case "login" when words.Length > 1:
                    LogsInAs = new Person("", words[1], "neighbour-7");
                    break;
                case "fail":
                    FailNext = (int)Number(words, part);
                    FailSilently = words.Contains("silent");
                    FailOnly = string.Join(' ', words.Skip(2).Where(word => word != "silent"));
                    break;
                default:
                    throw new FormatException($"--online knows no \"{part}\": {KnownSettings}");
            }
        }
    }

    /// <summary>
    /// How the next request is to fail; null if it may go through. One of the failures that were ordered is used up by
    /// it.
    /// </summary>
    /// <param name="what">The request's name.</param>
    internal Outcome? TakeFailure(string what)
    {
        if (Offline)
            return Outcome.Unreachable;
        if (FailNext <= 0 || !what.Contains(FailOnly, StringComparison.OrdinalIgnoreCase))
            return null;
        FailNext--;
        return FailSilently ? Outcome.Unreachable : Outcome.Refused;
    }

    private const string KnownSettings =
        "offline, online, delay SECONDS, page ROWS, clock HOURS, noclips, noevents, banner, login NAME, "
        + "show WINDOW, fail COUNT [silent] [WHICH]";

    private static double Number(string[] words, string part) =>
        words.Length > 1
        && double.TryParse(words[1], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        && number >= 0
            ? number
            : throw new FormatException($"--online: \"{part}\" needs a number");
}
