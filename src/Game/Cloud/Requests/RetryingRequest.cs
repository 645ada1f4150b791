using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends a request to the cloud, and sends it again if no answer comes. Only for requests that may run twice: the first
/// one may have arrived all the same.
/// </summary>
internal static class RetryingRequest
{
    /// <summary>How often a request is sent again if no answer comes.</summary>
    internal const int MaxRetries = 3;

    internal static void Send<T>(
        string what,
        Func<Services, Task<T>> request,
        Action<Answer<T>> answer,
        int retries = MaxRetries
    )
    {
        var handoversBefore = DeviceHandover.Count;
        Online.Send(
            what,
            request,
            heard =>
            {
                var mayWorkNow = heard.Outcome == Outcome.Unreachable && Internet.IsReachable;
                var isSamePlayer = DeviceHandover.Count == handoversBefore;

                if (mayWorkNow && isSamePlayer && retries > 0)
                    Send(what, request, answer, retries - 1);
                else
                    answer(heard);
            },
            // Most of these requests write something, and a game that is closed waits for it.
            isWrite: true
        );
    }
}
