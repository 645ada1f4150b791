/*
 * Fetches whole objects and lists names in S3 buckets through one client, which the constructor
 * builds and Dispose releases. Both reading and listing run inside CloudCalls.Guarded, so failures
 * of the cloud or network surface as RequestFailedException. A missing object is the exception: it
 * is an ordinary null result.
 */
using System.Net;
using Amazon.Runtime;
using Amazon.S3;
using Amazon.S3.Model;

namespace Pelloria.Platform;

/// <summary>Reads files from the buckets of the real cloud.</summary>
public sealed class BucketObjectStore : IObjectStore, IDisposable
{
    private readonly AmazonS3Client client;

    public BucketObjectStore(CloudSettings settings, AWSCredentials keys)
    {
        var config = new AmazonS3Config
        {
            AuthenticationRegion = settings.Region,
            ForcePathStyle = true,
            Timeout = CloudCalls.Timeout,
            // The game itself asks again.
            MaxErrorRetry = 0,
        };
        // The address and the region endpoint exclude each other in the client's settings, so just
        // one is set. Requests to a custom address are still signed for AuthenticationRegion.
        if (settings.ObjectsAddress.Length > 0)
            config.ServiceURL = settings.ObjectsAddress;
        else
            config.RegionEndpoint = Amazon.RegionEndpoint.GetBySystemName(settings.Region);
        client = new AmazonS3Client(keys, config);
    }

    public Task<byte[]?> Read(string bucket, string name) =>
        CloudCalls.Guarded(bucket, () => ReadOrNull(client, bucket, name));

    /// <summary>
    /// Null means a 404 answer; an object without content gives an empty array. Other errors pass
    /// through to the caller.
    /// </summary>
    internal static async Task<byte[]?> ReadOrNull(AmazonS3Client client, string bucket, string name)
    {
        try
        {
            using var answer = await client.GetObjectAsync(bucket, name).ConfigureAwait(false);
            using var bytes = new MemoryStream();
            await answer.ResponseStream.CopyToAsync(bytes).ConfigureAwait(false);
            return bytes.ToArray();
        }
        catch (AmazonS3Exception e) when (e.StatusCode == HttpStatusCode.NotFound)
        {
            return null;
        }
    }

    public Task<IReadOnlyList<string>> List(string bucket, string prefix) => List(client, bucket, prefix);

    /// <summary>All names: the service gives a thousand at once.</summary>
    internal static Task<IReadOnlyList<string>> List(AmazonS3Client client, string bucket, string prefix) =>
        CloudCalls.Guarded<IReadOnlyList<string>>(bucket, async () =>
        {
            // Created inside the guarded call, so a repeat after a clock error starts with an
            // empty list and adds no name twice.
            var names = new List<string>();
            string? next = null;
            do
            {
                var answer = await client
                    .ListObjectsV2Async(
                        new ListObjectsV2Request
                        {
                            BucketName = bucket,
                            Prefix = prefix,
                            ContinuationToken = next,
                        }
                    )
                    .ConfigureAwait(false);
                names.AddRange((answer.S3Objects ?? []).Select(one => one.Key));
                // With 2300 names, pages of 1000, 1000 and 300 arrive; the last is not truncated,
                // so the loop ends.
                next = answer.IsTruncated == true ? answer.NextContinuationToken : null;
            } while (next is not null);
            return names;
        });

    public void Dispose() => client.Dispose();
}
