namespace Pelloria.Game;

/// <summary>
/// What a ranked tournament is told as the cloud's answers come: the player's row, the list of players, and the prize.
/// </summary>
public interface ITournamentUpdates
{
    /// <summary>
    /// The player takes part in a tournament, or may do so, but their row has not been read yet. Stores it, in case the
    /// game is closed before that.
    /// </summary>
    /// <param name="tournamentId">The tournament.</param>
    /// <param name="score">The points that were counted here. The row may know fewer.</param>
    void ExpectPlace(int tournamentId, int score);

    /// <summary>Takes over the player's row.</summary>
    /// <param name="row">The player's row in the cloud's table.</param>
    /// <param name="endTime">When the tournament ends. Its own row may say so better than the player's.</param>
    void SetPlace(SlotPlaceRow row, string endTime);

    /// <summary>Adds a player to the list. <see cref="FinishList"/> follows the last one.</summary>
    void AddRow(TournamentPlayer row);

    void FinishList();

    /// <param name="rewards">What the player's rank wins; null if there is no prize for it.</param>
    void SetPrize(string? rewards);

    /// <summary>
    /// The prize cannot be read, and the makers may still put it right. Until then the map keeps quiet about the
    /// result.
    /// </summary>
    void HoldResult();

    /// <summary>
    /// Asked before <see cref="HoldResult"/>: the tournament has ended more than a day ago, and nobody will put its
    /// prize right any more.
    /// </summary>
    bool IsLongOver { get; }
}
