using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud again if no answer comes.</summary>
internal static class RepeatedRequest
{
    /// <summary>How often a request is sent again if no answer comes.</summary>
    internal const int MaxRetries = 3;

    /// <summary>
    /// Asks again if no answer comes. Only for requests that may run twice, as the first one may have arrived all the
    /// same.
    /// </summary>
    internal static void Ask<T>(
        string what,
        Func<Services, Task<T>> request,
        Action<Answer<T>> answer,
        int retries = MaxRetries
    )
    {
        var handoversBefore = DeviceHandover.Count;
        Online.Ask(
            what,
            request,
            heard =>
            {
                var mayWorkNow = heard.Outcome == Outcome.Unreachable && Internet.IsReachable;
                if (mayWorkNow && DeviceHandover.Count == handoversBefore && retries > 0)
                    Ask(what, request, answer, retries - 1);
                else
                    answer(heard);
            },
            isWrite: true
        );
    }
}
