using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a request ended, and what it brought. Without <see cref="IsDone"/> there is no value.</summary>
public readonly record struct Answer<T>(Outcome Outcome, T? Value)
{
    public bool IsDone => Outcome == Outcome.Done;
}

/// <summary>How long a request may take.</summary>
public enum RequestTimeout
{
    /// <summary>Tables, files and the like: 10 s.</summary>
    Short,

    /// <summary>Calls to a server for which the player waits: 10 s, beside all others.</summary>
    Quick,

    /// <summary>Calls to a server: 60 s, beside all others.</summary>
    Web,

    /// <summary>Large files, such as films: 5 minutes, beside all others.</summary>
    File,

    /// <summary>A window that waits for the player: as long as they like. Runs on the main loop.</summary>
    Player,
}
