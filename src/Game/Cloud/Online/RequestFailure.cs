using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Why a request has brought no value.</summary>
/// <param name="Outcome">What whoever asked hears.</param>
/// <param name="Reason">Null if a tester has ordered the failure.</param>
internal sealed record RequestFailure(Outcome Outcome, Exception? Reason)
{
    internal static RequestFailure Of(Exception e)
    {
        var outcome = e switch
        {
            RequestFailedException known => known.Outcome,
            TimeoutException or HttpRequestException or TaskCanceledException or IOException => Outcome.Unreachable,
            _ => Outcome.Refused,
        };
        return new RequestFailure(outcome, e);
    }

    /// <summary>The code is wrong, not the cloud or this machine.</summary>
    internal bool IsFault =>
        Outcome == Outcome.Refused && Reason is not (null or RequestFailedException or UnauthorizedAccessException);

    /// <summary>
    /// The failure in words; empty if a tester has ordered it. What a cloud's own package says may hold keys or rows:
    /// so such a failure is only named by its kind, and left out if it has only led to another one.
    /// </summary>
    internal string Describe()
    {
        var reasons = new List<string>();
        for (var e = Reason; e is not null; e = e.InnerException)
        {
            if (e is RequestFailedException or HttpRequestException)
                reasons.Add(e.Message);
            else if (e == Reason)
                reasons.Add(e.GetType().Name);
        }

        return string.Join(": ", reasons);
    }
}
