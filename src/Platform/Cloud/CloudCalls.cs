using System.Net;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>
/// Makes calls of the real cloud's packages, and turns their many failures into <see cref="RequestFailedException"/>.
/// </summary>
internal static class CloudCalls
{
    /// <summary>
    /// Most rows on a page of a query. Some players have thousands, and a slow line must bring each page in time.
    /// </summary>
    internal const int PageSize = 250;

    /// <summary>The game waits for an answer at least one second longer: so it hears why a call has failed.</summary>
    internal static readonly TimeSpan Timeout = TimeSpan.FromSeconds(9);

    private const string BrokeOff = "The answer broke off";

    /// <summary>
    /// Temporary credentials last an hour and are renewed earlier. Their age is measured by this machine's clock, as
    /// the service's may differ by hours.
    /// </summary>
    internal static readonly TimeSpan KeyLifetime = TimeSpan.FromMinutes(45);

    /// <summary>Makes a call. If it fails, a <see cref="RequestFailedException"/> says whether to try again.</summary>
    /// <param name="what">The table or bucket, for the message.</param>
    internal static async Task<T> Guarded<T>(string what, Func<Task<T>> call)
    {
        try
        {
            return await RetryOnWrongClock(call).ConfigureAwait(false);
        }
        catch (Exception e) when (Translate(what, e) is { } failure)
        {
            throw failure;
        }
    }

    /// <summary>
    /// Makes the call a second time if the cloud refuses it because this machine's clock is wrong. The package has
    /// learned by how much from the refusal, and signs by that from now on.
    /// </summary>
    private static async Task<T> RetryOnWrongClock<T>(Func<Task<T>> call)
    {
        try
        {
            return await call().ConfigureAwait(false);
        }
        catch (AmazonServiceException e) when (e.ErrorCode is "InvalidSignatureException" or "RequestTimeTooSkewed")
        {
            return await call().ConfigureAwait(false);
        }
    }

    /// <returns>Null for an exception that is no failure of the cloud or the network.</returns>
    private static RequestFailedException? Translate(string what, Exception e)
    {
        switch (e)
        {
            case ConditionalCheckFailedException:
                return new RequestFailedException(Outcome.ConditionFailed, $"{what}: a test failed", e);
            case AmazonServiceException refusal:
                var outcome = IsBusy(refusal) ? Outcome.Unreachable : Outcome.Refused;
                return new RequestFailedException(outcome, $"{what}: {ReasonOf(refusal)}", e);
            case HttpIOException { HttpRequestError: HttpRequestError.ResponseEnded }:
                return new RequestFailedException(Outcome.Unreachable, $"{what}: {BrokeOff}", e);
            case HttpRequestException
            or TaskCanceledException
            or TimeoutException
            or IOException
            or AmazonClientException:
                // No connection, or no whole answer in time.
                return new RequestFailedException(Outcome.Unreachable, $"{what}: {e.GetType().Name}", e);
            default:
                return null;
        }
    }

    /// <summary>Another try may succeed. The package also reports an answer that breaks off as 0 or 200.</summary>
    private static bool IsBusy(AmazonServiceException e) =>
        (int)e.StatusCode is >= 500 or 0 or 200
        || e.ErrorCode is "ProvisionedThroughputExceededException" or "ThrottlingException";

    private static string ReasonOf(AmazonServiceException e)
    {
        if (e.ErrorCode is { Length: > 0 } code)
            return code;
        return e.StatusCode == HttpStatusCode.OK ? BrokeOff : $"{(int)e.StatusCode}";
    }
}
