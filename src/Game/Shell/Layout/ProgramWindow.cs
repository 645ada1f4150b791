namespace Pelloria.Game;

/// <summary>
/// What the game can ask of the window in which it is shown. The program fills this in as it starts; in tests there is
/// no window, and nothing happens.
/// </summary>
public sealed class ProgramWindow
{
    /// <summary>
    /// Seconds until a player who closes the window has seen the message that keeps it open. The second click of a
    /// double-click comes earlier, and doesn't count.
    /// </summary>
    public const float TimeToSeeMessage = 1;

    /// <summary>Makes the window fill the screen (true), or gives it its own size back.</summary>
    public Action<bool> FillScreen { get; init; } = _ => { };

    /// <summary>Makes the window wide for a tool that is meant so (true), or gives it its own shape back.</summary>
    public Action<bool> Widen { get; init; } = _ => { };

    /// <summary>Gives the mouse the look of a picture.</summary>
    public Action<string> SetCursor { get; init; } = _ => { };

    /// <summary>Ends the program, as the window's own button does.</summary>
    public Action Close { get; init; } = () => { };
}
