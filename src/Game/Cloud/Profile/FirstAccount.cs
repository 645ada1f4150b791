using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers while the first account of this device takes over the progress of the guest who has played here before.
/// </summary>
internal static class FirstAccount
{
    /// <summary>Settings key: 1 during the takeover, 2 after it, and no value before.</summary>
    private const string Key = "IsDefaultLogin";

    internal static bool IsTakingOver => Settings.GetInt(Key) == 1;

    internal static void BeginTakeover() => Settings.SetInt(Key, 1);

    internal static void EndTakeover()
    {
        if (IsTakingOver)
            Settings.SetInt(Key, 2);
    }
}
