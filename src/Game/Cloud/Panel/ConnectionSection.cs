/*
 * Shows the settings in Online.Switches as lines whose buttons write straight back to them,
 * followed by the open requests and the latest ones. The section keeps no state and sends no
 * request of its own, so each call of Lines reads the switches afresh.
 */
namespace Pelloria.Game;

/// <summary>Makes the connection slow or bad, as testers need it, and lists the latest requests.</summary>
public sealed class ConnectionSection : DeveloperSection
{
    /// <summary>Seconds.</summary>
    private static readonly double[] Delays = [0, 0.5, 2, 12];

    /// <summary>Rows that a table sends at once. So few that even short lists come in several pages.</summary>
    private const int SmallPage = 3;

    public override string Title => "Network";

    public override int SortOrder => 1;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var switches = Online.Switches;
        yield return new DeveloperLine(WhoAnswers);
        yield return ToggleLine("Offline", switches.IsOffline, () => switches.IsOffline = !switches.IsOffline);
        yield return new DeveloperLine($"Answers take {switches.Delay} s longer", "next", () =>
            switches.Delay = NextDelay(switches.Delay)
        );
        yield return new DeveloperLine($"{switches.FailuresLeft} requests will be refused", "one more", () =>
            OrderFailures(switches.FailuresLeft + 1, isSilent: false)
        );
        // Replaces the number ordered so far: with 3 refusals left, 1 silent failure remains.
        yield return new DeveloperLine("The next request is never answered", "do it", () =>
            OrderFailures(count: 1, isSilent: true)
        );
        // A size of 0 stands for no limit set here, so the button goes from 0 to 3 and back.
        yield return new DeveloperLine(
            $"Rows on a page: {(switches.PageSize == 0 ? "as usual" : switches.PageSize)}",
            "next",
            () => switches.PageSize = switches.PageSize == 0 ? SmallPage : 0
        );
        // Each press adds to the offset, and the button for days adds to the same one: a day and
        // an hour read as 25.
        yield return new DeveloperLine($"The clock is {switches.ClockOffset.TotalHours:0} hours ahead", "an hour", () =>
            switches.ClockOffset += TimeSpan.FromHours(1)
        );
        yield return new DeveloperLine("   further still", "a day", () => switches.ClockOffset += TimeSpan.FromDays(1));
        yield return new DeveloperLine("   the machine's time", "back", () => switches.ClockOffset = TimeSpan.Zero);
        yield return new DeveloperLine($"{Online.Current.OpenRequestCount} open requests. The latest:");
        // Reversed, so that the entry History holds last comes first.
        foreach (var line in Online.Current.History.Reverse())
            yield return new DeveloperLine(line);
    }

    /// <summary>
    /// From 0.5 at index 1 it goes to 2; from 12 at index 3 the remainder leads back to 0. A delay
    /// that isn't in the list gives index -1, and so also 0.
    /// </summary>
    private static double NextDelay(double delay) => Delays[(Array.IndexOf(Delays, delay) + 1) % Delays.Length];

    /// <summary>
    /// One flag holds for all failures that are left, so both are set together: a refusal ordered
    /// after a silent failure makes that one a refusal too.
    /// </summary>
    private static void OrderFailures(int count, bool isSilent)
    {
        Online.Switches.FailuresLeft = count;
        Online.Switches.FailSilently = isSilent;
    }

    private static string WhoAnswers =>
        CloudBuild.UsesLocalWorld ? $"The world on this machine: {Online.Current.WorldFile ?? "in memory"}"
        : Online.Current.Services.DirectCloud is null ? "A real cloud"
        : "A real cloud, by way of the makers' server";
}
