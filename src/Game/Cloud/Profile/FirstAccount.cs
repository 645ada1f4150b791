using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers whether an account is just taking over the progress of the guest who has played here: from the login until
/// the player's row has answered.
/// </summary>
internal static class FirstAccount
{
    /// <summary>Settings key: <see cref="UnderWay"/> or <see cref="Over"/>, and no value before the takeover.</summary>
    private const string Key = "IsDefaultLogin";

    private const int UnderWay = 1,
        Over = 2;

    internal static bool IsTakingOver => Settings.GetInt(Key) == UnderWay;

    internal static void BeginTakeover() => Settings.SetInt(Key, UnderWay);

    internal static void EndTakeover()
    {
        if (IsTakingOver)
            Settings.SetInt(Key, Over);
    }
}
