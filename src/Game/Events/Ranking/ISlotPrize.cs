namespace Pelloria.Game;

/// <summary>What a ranked tournament brings the player at its end. Its windows for that use this.</summary>
public interface ISlotPrize
{
    /// <summary>What the player's rank has won; empty until the cloud has answered.</summary>
    IReadOnlyList<RewardItem> Prizes { get; }

    /// <summary>Asks what a rank wins.</summary>
    void RequestPrize(int rank);

    /// <summary>
    /// Asks the cloud for the prize. By the time of the answer <see cref="RequestStatus.Success"/> it is paid, and the
    /// tournament is settled and forgotten, whether or not anybody still listens.
    /// </summary>
    void ClaimPrize(Action<RequestStatus>? callback);

    /// <summary>Ends a tournament that has brought no prize, at once, and tells the cloud.</summary>
    void EndWithoutPrize();
}
