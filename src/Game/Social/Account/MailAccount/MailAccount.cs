using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Remembers with which e-mail address the player has an account, and whether they are logged in to it.
/// </summary>
internal static class MailAccount
{
    /// <summary>Settings key: the address of the account that is logged in.</summary>
    internal const string AddressKey = "UserEmailId";

    /// <summary>Settings key: the address that has logged in last, also after a logout.</summary>
    internal const string LastAddressKey = "PreviousEmailId";

    /// <summary>The address of the account that is logged in; <see cref="CloudRow.MissingText"/> without one.</summary>
    internal static string Address
    {
        get => Settings.GetText(AddressKey, CloudRow.MissingText);
        set => Settings.SetText(AddressKey, value);
    }

    /// <summary>
    /// The address that has logged in last: the present one, if none is stored. <see cref="CloudRow.MissingText"/>
    /// before the first login by e-mail, and after somebody has taken over the device with a social account.
    /// </summary>
    internal static string LastAddress
    {
        get => Settings.GetText(LastAddressKey, Address);
        set => Settings.SetText(LastAddressKey, value);
    }

    /// <summary>
    /// Whoever plays here has an account by e-mail, even if they are logged out of it. Without a social account, the
    /// progress on this device is theirs.
    /// </summary>
    internal static bool Exists => LastAddress != CloudRow.MissingText;

    internal static bool IsLoggedIn => Address != CloudRow.MissingText;

    /// <summary>
    /// The player has logged out: whoever comes with a new social account is somebody else, and begins without the
    /// coins of a first login.
    /// </summary>
    internal static bool IsLoggedOut => Exists && !IsLoggedIn;

    internal static void StoreLogin(string address) => Address = LastAddress = address;

    /// <summary>
    /// Lets the account lead to whoever plays here now. The next synchronisation tells the cloud, and fills in the
    /// player's id: they may still get another one before that.
    /// </summary>
    internal static void LinkToPlayer()
    {
        if (IsLoggedIn)
            PendingChanges.Add(
                MailAccountTable.Name,
                MailAccountTable.KeyOf(Address),
                new Row { [CloudRow.IdColumn] = "" }
            );
    }

    internal static void LogOut() => Address = CloudRow.MissingText;
}
