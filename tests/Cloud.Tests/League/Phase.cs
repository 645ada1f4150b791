namespace Pelloria.Game.Tests.Cloud;

/// <summary>How far a tournament is for the player.</summary>
public enum Phase
{
    /// <summary>There is none, or none that the player can still get into.</summary>
    None,

    /// <summary>The player has to win a place in it first.</summary>
    Entry,
    Running,
    Over,
}
