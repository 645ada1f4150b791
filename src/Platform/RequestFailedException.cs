namespace Pelloria.Platform;

/// <summary>How a request to the cloud or another service ended.</summary>
public enum Outcome
{
    Done,

    /// <summary>No network, no service, or no answer in time. A write may have arrived all the same.</summary>
    Unreachable,

    /// <summary>The service refuses it, and would do so again.</summary>
    Refused,

    /// <summary>A test or a <see cref="Must"/> failed; nothing was changed.</summary>
    ConditionFailed,
}

/// <summary>A request that was not done, and why. The message names no values.</summary>
public sealed class RequestFailedException(Outcome outcome, string message, Exception? cause = null)
    : Exception(message, cause)
{
    public Outcome Outcome => outcome;
}
