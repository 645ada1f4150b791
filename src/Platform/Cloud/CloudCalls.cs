using System.Net;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>
/// Makes calls of the real cloud's packages, and turns their many failures into <see cref="NotDoneException"/>.
/// </summary>
internal static class CloudCalls
{
    /// <summary>
    /// Rows of one player on a page. Some have thousands, and a slow line must bring each page in time.
    /// </summary>
    internal const int RowsOfPage = 250;

    private const string BrokeOff = "The answer broke off";

    /// <summary>
    /// Temporary credentials last an hour and are renewed earlier. Their age is measured by this machine's clock, as
    /// the service's may differ by hours.
    /// </summary>
    internal static readonly TimeSpan KeyLifetime = TimeSpan.FromMinutes(45);

    /// <param name="what">The table or bucket, for the message.</param>
    /// <param name="call">The call. It is made a second time if the cloud refuses it because this machine's clock is
    /// wrong.</param>
    /// <param name="isAgain">It is the second time.</param>
    internal static async Task<T> Guarded<T>(string what, Func<Task<T>> call, bool isAgain = false)
    {
        try
        {
            return await call().ConfigureAwait(false);
        }
        catch (AmazonServiceException e)
            when (!isAgain && e.ErrorCode is "InvalidSignatureException" or "RequestTimeTooSkewed")
        {
            // This machine's clock is wrong. The package has learned by how much from the refusal, and signs by that
            // from now on.
            return await Guarded(what, call, true).ConfigureAwait(false);
        }
        catch (ConditionalCheckFailedException e)
        {
            throw new NotDoneException(Outcome.ConditionFailed, $"{what}: a test failed", e);
        }
        catch (AmazonServiceException e)
        {
            var isBusy =
                (int)e.StatusCode is >= 500 or 0 or 200
                || e.ErrorCode is "ProvisionedThroughputExceededException" or "ThrottlingException";
            var why =
                e.ErrorCode is { Length: > 0 } code ? code
                : e.StatusCode == HttpStatusCode.OK ? BrokeOff
                : $"{(int)e.StatusCode}";
            throw new NotDoneException(isBusy ? Outcome.Unreachable : Outcome.Refused, $"{what}: {why}", e);
        }
        catch (Exception e)
            when (e
                    is HttpRequestException
                        or TaskCanceledException
                        or TimeoutException
                        or IOException
                        or AmazonClientException
            )
        {
            // Nobody is listening there, or no longer.
            var why = e is HttpIOException { HttpRequestError: HttpRequestError.ResponseEnded }
                ? BrokeOff
                : e.GetType().Name;
            throw new NotDoneException(Outcome.Unreachable, $"{what}: {why}", e);
        }
    }
}
