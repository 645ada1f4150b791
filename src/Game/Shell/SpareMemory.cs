namespace Pelloria.Game;

/// <summary>Gives memory that nothing uses any more back to the system, while everything stands still.</summary>
public static class SpareMemory
{
    /// <summary>Set by the program that has a window; null without one.</summary>
    public static Action? GiveBack { private get; set; }

    /// <summary>To be called where a tenth of a second is not noticed.</summary>
    public static void Release() => GiveBack?.Invoke();
}
