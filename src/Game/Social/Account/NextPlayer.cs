namespace Pelloria.Game;

/// <summary>Who plays on this device after a login.</summary>
internal enum NextPlayer
{
    /// <summary>Whoever plays here goes on.</summary>
    CurrentPlayer,

    /// <summary>
    /// Whoever plays here goes on. What they have reached without an account becomes part of the account's progress.
    /// </summary>
    CurrentPlayerJoinsAccount,

    /// <summary>The account's player takes over the device, and goes on with their own progress.</summary>
    AccountOwner,
}
