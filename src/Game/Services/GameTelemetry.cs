using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Takes reports on how the game is played and where it fails. They need no answer, so they are no requests. What the
/// player has not agreed to is not kept.
/// </summary>
internal static class GameTelemetry
{
    private static ITelemetry Service => Online.Current.Services.Telemetry;

    /// <summary>
    /// To be called when the player allows or forbids reports: those that waited are written or dropped. After a start
    /// nobody calls it, so each report does, too.
    /// </summary>
    internal static void ApplyConsent() => Service.IsAllowed = ConsentController.UseOfDataAnswer;

    /// <summary>Something has happened in the game.</summary>
    internal static void LogEvent(string name, params (string Name, object Value)[] values)
    {
        ApplyConsent();
        Service.LogEvent(name, values);
    }

    /// <summary>A step of the player. If the game fails, the report of that has the last ones.</summary>
    internal static void AddBreadcrumb(string text)
    {
        ApplyConsent();
        Service.AddBreadcrumb(text);
    }

    /// <summary>A fact that reports of failures have, such as the present level.</summary>
    internal static void SetKey(string name, string value)
    {
        ApplyConsent();
        Service.SetKey(name, value);
    }
}
