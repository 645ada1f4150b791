namespace Pelloria.Game;

/// <summary>
/// The timed events that <see cref="TimedEvents"/> knows to be running. The names of the first two are stored:
/// files of levels, templates, settings and the cloud's tables use them.
/// </summary>
public enum TimedEventKind
{
    None = 0,

    /// <summary>Five levels of its own, to be won in a row.</summary>
    Level_5 = 1,

    /// <summary>Ten levels of its own. A lost one is tried again.</summary>
    Level_10 = 2,

    /// <summary>The event for wins in a row. It has no levels of its own.</summary>
    TrophyTournament = 3,
}
