using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers whether an account is just taking over the progress of the guest who has played here: from the login until
/// the player's row has answered.
/// </summary>
internal static class FirstAccount
{
    /// <summary>Settings key: one of the numbers below, and no value before the takeover.</summary>
    private const string Key = "IsDefaultLogin";

    private const int UnderWay = 1,
        Over = 2;

    /// <summary>It is under way, and whoever has logged in has asked for their erasure since.</summary>
    private const int UnderWayWithWish = 3;

    internal static bool IsTakingOver => Settings.GetInt(Key) is UnderWay or UnderWayWithWish;

    /// <summary>
    /// The takeover is under way, and there is a wish for erasure that can only be the guest's: it ends with the guest's
    /// row. Without one, a wish that comes while the row is on its way is the account's.
    /// </summary>
    internal static bool IsWishOfGuest => ErasureRequest.IsPending && Settings.GetInt(Key) == UnderWay;

    internal static void BeginTakeover() => Settings.SetInt(Key, UnderWay);

    /// <summary>The player asks for their erasure. If they have just logged in, it is not the guest who does.</summary>
    internal static void ClaimWish()
    {
        if (IsTakingOver)
            Settings.SetInt(Key, UnderWayWithWish);
    }

    internal static void EndTakeover()
    {
        if (IsTakingOver)
            Settings.SetInt(Key, Over);
    }
}
