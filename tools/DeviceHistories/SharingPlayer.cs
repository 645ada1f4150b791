namespace Pelloria.Tools.DeviceHistories;

/// <summary>Somebody who uses devices that others use, too: a player with an account, or a guest.</summary>
/// <param name="name">The same in all accounts of the player.</param>
public sealed class SharingPlayer(string name, bool hasSocialAccount = false, bool hasMailAccount = false)
{
    internal string Name => name;

    internal bool HasSocialAccount => hasSocialAccount;

    internal bool HasMailAccount => hasMailAccount;

    /// <summary>The player has asked for the erasure of all their data.</summary>
    internal bool WantsErasure { get; set; }

    /// <summary>
    /// For a guest: whoever logged in next on the same device. All that the guest had won and bought is theirs now.
    /// </summary>
    internal SharingPlayer? Successor { get; set; }

    /// <summary>Who has this player's progress now.</summary>
    internal SharingPlayer ProgressOwner => Successor?.ProgressOwner ?? this;
}
