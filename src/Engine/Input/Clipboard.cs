namespace Pelloria.Engine;

/// <summary>
/// The system's clipboard. The window lends its own; without a window a copied text stays in the program.
/// </summary>
public static class Clipboard
{
    private static string kept = "";

    /// <summary>Puts a text on the system's clipboard; none without a window.</summary>
    public static Action<string>? WriteToSystem { get; set; }

    /// <summary>Reads the text on the system's clipboard; none without a window.</summary>
    public static Func<string>? ReadFromSystem { get; set; }

    public static void Copy(string text)
    {
        kept = text;
        WriteToSystem?.Invoke(text);
    }

    public static string Paste() => ReadFromSystem is null ? kept : ReadFromSystem();
}
