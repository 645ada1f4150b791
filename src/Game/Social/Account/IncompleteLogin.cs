using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A login to the friends' network that has not been completed. Versions before this one wrote a login down first, and
/// then looked up the player: if the game ended between the two, the account before the login still holds.
/// </summary>
internal static class IncompleteLogin
{
    /// <summary>Settings keys that are only read and deleted today.</summary>
    internal const string AccountBeforeKey = "FacebookIdBefore",
        SomebodyElseKey = "FacebookIsSomebodyElse";

    /// <summary>Null if every login was completed.</summary>
    internal static string? AccountBefore => Settings.Has(AccountBeforeKey) ? Settings.GetText(AccountBeforeKey) : null;

    internal static void Clear() => Settings.Delete(AccountBeforeKey, SomebodyElseKey);
}
