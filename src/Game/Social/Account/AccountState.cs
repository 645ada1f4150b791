namespace Pelloria.Game;

/// <summary>
/// What is known of an account when somebody logs in to it. Of several states that fit, the first one holds.
/// </summary>
internal enum AccountState
{
    /// <summary>The account leads to whoever plays here.</summary>
    PlaysHere,

    /// <summary>Its player has played on this device, and left their progress here.</summary>
    HasPlayedHere,

    /// <summary>Its player has a row in the cloud, and is not known on this device.</summary>
    OnlyInCloud,

    /// <summary>Nobody has played with it yet, or the cloud has lost the row of whoever did.</summary>
    New,
}
