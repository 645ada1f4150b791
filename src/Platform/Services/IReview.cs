namespace Pelloria.Platform;

/// <summary>
/// What the store of a telephone does beside selling: it asks players for stars, and knows which games they have.
/// </summary>
public interface IReview
{
    /// <returns>1 to 5; 0 if the player would rather not.</returns>
    Task<int> AskForStars();

    /// <summary>Those of the makers' other games that are installed on this device.</summary>
    IReadOnlyList<string> InstalledGames { get; }
}
