namespace Pelloria.Platform;

/// <summary>Stars for the game, and which of the makers' other games are installed.</summary>
public interface IReview
{
    /// <summary>1 to 5; 0 if the player would rather not.</summary>
    Task<int> Ask();

    IReadOnlyList<string> InstalledGames { get; }
}
