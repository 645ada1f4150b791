using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What testers do to the game's connection to the world outside. The start option <c>--online</c> sets some of them,
/// see <see cref="OnlineSwitchText"/>; the developer panel and tests also set the others.
/// </summary>
public sealed class OnlineSwitches
{
    // ---- The connection ----

    /// <summary>There is no network.</summary>
    public bool IsOffline { get; set; }

    /// <summary>At least so many seconds lie between a request and its answer. Windows open without delay.</summary>
    public double Delay { get; set; }

    /// <summary>Most rows on a page; 0 for as many as usual.</summary>
    public int PageSize { get; set; }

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

    // ---- How windows and services answer ----

    /// <summary>No clip can be loaded.</summary>
    public bool AreClipsDisabled { get; set; }

    /// <summary>The reason that is given then.</summary>
    public string ClipFailure { get; set; } = "There is no clip right now";

    /// <summary>No event is looked for: its windows would cover what a tester wants to see.</summary>
    public bool AreEventsDisabled { get; set; }

    /// <summary>Every clip ends like this at once, unseen.</summary>
    public AdResult? ForcedClipResult { get; set; }

    /// <summary>Whether there is a banner at the lower edge; null leaves it to the build.</summary>
    public bool? HasBanner { get; set; }

    /// <summary>Every purchase ends like this at once, without the till.</summary>
    public PurchaseResult? ForcedPurchaseResult { get; set; }

    /// <summary>Who logs in, without the window that asks for it.</summary>
    public Person? ForcedLogin { get; set; }

    /// <summary>Whether the player shares something when asked, without the window that asks; null opens it.</summary>
    public bool? SharingSucceeds { get; set; }

    /// <summary>How many stars the player gives the game, without the window that asks; null opens it.</summary>
    public int? StarsGiven { get; set; }

    /// <summary>
    /// The window to open, of a service or of the game, for those who want to look at it. Empty for none.
    /// </summary>
    public string WindowToShow { get; set; } = "";

    // ---- Requests that fail ----

    /// <summary>
    /// How many of the next requests fail: refused, or never answered. Those that open a window don't count.
    /// </summary>
    public int FailuresLeft { get; set; }

    /// <summary>Only requests with this in their name fail.</summary>
    public string FailureFilter { get; set; } = "";

    /// <summary>The requests that fail get no answer at all, and not a refusal.</summary>
    public bool FailSilently { get; set; }

    /// <summary>
    /// Takes one from <see cref="FailuresLeft"/> if a request is to fail for that reason.
    /// </summary>
    /// <returns>How the request is to fail; null if it may go through.</returns>
    /// <param name="what">The request's name.</param>
    internal Outcome? TakeFailure(string what)
    {
        if (IsOffline)
            return Outcome.Unreachable;
        if (FailuresLeft <= 0 || !what.Contains(FailureFilter, StringComparison.OrdinalIgnoreCase))
            return null;
        FailuresLeft--;
        return FailSilently ? Outcome.Unreachable : Outcome.Refused;
    }

    /// <summary>Sets what a text like "offline; delay 2" says.</summary>
    public void Read(string text) => OnlineSwitchText.Apply(text, this);
}
