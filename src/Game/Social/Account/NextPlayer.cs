namespace Pelloria.Game;

/// <summary>Who plays on this device after a login.</summary>
internal enum NextPlayer
{
    /// <summary>Whoever plays here goes on.</summary>
    CurrentPlayer,

    /// <summary>
    /// What a guest has reached here becomes part of the account's progress, and they go on.
    /// </summary>
    CurrentPlayerJoinsAccount,

    /// <summary>The account's player takes over the device, and goes on with their own progress.</summary>
    AccountOwner,
}
