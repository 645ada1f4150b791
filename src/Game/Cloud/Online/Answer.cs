using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a request ended, and what it brought. Without <see cref="IsDone"/> there is no value.</summary>
public readonly record struct Answer<T>(Outcome Outcome, T? Value)
{
    public bool IsDone => Outcome == Outcome.Done;
}

/// <summary>
/// How long a request may take. If the world on this machine answers in place of a cloud, each <see cref="Short"/>
/// request waits for the one before it. All others run side by side.
/// </summary>
public enum RequestTimeout
{
    /// <summary>Tables, files and the like: 10 s.</summary>
    Short,

    /// <summary>Calls to a server for which the player waits: 10 s.</summary>
    QuickWeb,

    /// <summary>Calls to a server: 60 s.</summary>
    Web,

    /// <summary>Large files, such as films: 5 minutes.</summary>
    File,

    /// <summary>A window that waits for the player: as long as they like. Runs on the main loop.</summary>
    Player,
}
