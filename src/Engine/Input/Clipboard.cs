namespace Pelloria.Engine;

/// <summary>The system's clipboard. The window lends its own; without a window copied text goes nowhere.</summary>
public static class Clipboard
{
    public static Action<string>? Output { get; set; }

    public static void Copy(string text) => Output?.Invoke(text);
}
