using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers whether the first account of this device has taken over the progress of the guest who played before.
/// </summary>
internal static class FirstAccount
{
    /// <summary>
    /// Settings key: 1 while the first account of this device takes over a guest's progress, and 2 after that.
    /// </summary>
    private const string Key = "IsDefaultLogin";

    internal static bool IsTakingOver => Settings.GetInt(Key) == 1;

    internal static void NoteTakesOver() => Settings.SetInt(Key, 1);

    internal static void NoteHasTakenOver() => Settings.SetInt(Key, 2);
}
