namespace Pelloria.Game;

/// <summary>Notes what has happened before a crash, for the report that the makers may get of it.</summary>
internal static class CrashNotes
{
    /// <summary>For tests.</summary>
    internal static string Last { get; private set; } = "";

    /// <summary>Notes what the player has just done, or what has just happened.</summary>
    internal static void Add(string note)
    {
        Last = note;
        GameTelemetry.AddBreadcrumb(note);
    }

    /// <summary>Notes something that stays true for a while, such as the screen that is shown.</summary>
    internal static void SetFact(string name, string value) => GameTelemetry.SetKey(name, value);
}
