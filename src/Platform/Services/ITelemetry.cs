namespace Pelloria.Platform;

/// <summary>
/// Takes reports on how the game is played and where it fails. They wait in memory until the player has agreed, and are
/// not written without that.
/// </summary>
public interface ITelemetry
{
    /// <summary>
    /// What the player has answered; null until they have. A refusal drops what waits and whatever comes.
    /// </summary>
    bool? IsAllowed { get; set; }

    void LogEvent(string name, params (string Name, object Value)[] values);

    /// <summary>What has just happened, for the reports of faults that follow.</summary>
    void AddBreadcrumb(string text);

    /// <summary>A value for the reports of faults, such as the level that is played.</summary>
    void SetKey(string name, string value);

    /// <summary>Something went wrong; breadcrumbs and keys go with it.</summary>
    void LogFault(string text);
}
