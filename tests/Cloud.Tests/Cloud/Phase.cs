namespace Pelloria.Game.Tests.Cloud;

/// <summary>How far a tournament is for the player.</summary>
public enum Phase
{
    None,

    /// <summary>The player has to win a place in it first.</summary>
    Entry,
    Running,
    Over,
}
