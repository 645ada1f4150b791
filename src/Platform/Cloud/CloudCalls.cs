using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>What failures of the cloud's packages mean.</summary>
internal static class CloudCalls
{
    internal static async Task<T> Guarded<T>(string what, Func<Task<T>> call)
    {
        try
        {
            return await call().ConfigureAwait(false);
        }
        catch (ConditionalCheckFailedException e)
        {
            throw new NotDoneException(Outcome.NotMet, $"{what}: a test failed", e);
        }
        catch (AmazonServiceException e)
        {
            // 200 is an answer that broke off.
            var isBusy = (int)e.StatusCode is >= 500 or 0 or 200 || e.ErrorCode is "ProvisionedThroughputExceededException" or "ThrottlingException";
            throw new NotDoneException(isBusy ? Outcome.Unreachable : Outcome.Refused, $"{what}: {e.ErrorCode}", e);
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or TimeoutException or IOException or AmazonClientException)
        {
            // Nobody is listening there.
            throw new NotDoneException(Outcome.Unreachable, $"{what}: {e.GetType().Name}", e);
        }
    }
}
