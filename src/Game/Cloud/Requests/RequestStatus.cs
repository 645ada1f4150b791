using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a request has ended, for those who need to know no more.</summary>
public enum RequestStatus
{
    Success = 1,
    Failure = 2,

    /// <summary>Only for prizes: the player has taken it on another device.</summary>
    TakenElsewhere = 3,
}

/// <summary>Turns what the cloud has answered into a <see cref="RequestStatus"/>.</summary>
internal static class OutcomeExtensions
{
    internal static RequestStatus ToStatus(this Outcome outcome) =>
        outcome == Outcome.Done ? RequestStatus.Success : RequestStatus.Failure;
}
