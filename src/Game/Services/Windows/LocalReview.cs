using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Stands in for the store of a telephone, which this machine does not have. A store asks players for stars, and knows
/// which other games of the makers they have installed.
/// </summary>
public sealed class LocalReview(OnlineSwitches switches) : IReview
{
    /// <summary>A list in the build values, with commas between the games. It is empty as a rule.</summary>
    public IReadOnlyList<string> InstalledGames { get; } =
        CloudBuild
            .Value("InstalledGames")
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>
    /// Brings the number of stars; 0 if the player gives none. Testers can set the answer beforehand.
    /// </summary>
    public Task<int> AskForStars() => switches.StarsGiven is { } preset ? Task.FromResult(preset) : ReviewWindow.Ask();
}
