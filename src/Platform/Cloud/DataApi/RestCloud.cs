using Amazon.Runtime;
using Amazon.S3;
using Amazon.S3.Model;

namespace Pelloria.Platform;

/// <summary>
/// The cloud's own services with temporary credentials from the makers' server, for those without an id of their own in
/// the cloud. The cloud's package signs the requests; keys stay in memory.
/// </summary>
/// <param name="settings">The makers' server.</param>
/// <param name="environment">Live, or for tests.</param>
/// <param name="standIn">The address of a stand-in for tables and files.</param>
public sealed class RestCloud(DataApiSettings settings, RestEnvironment environment, string standIn = "")
    : IObjectStore,
        IDisposable
{
    private const int ShortestRegion = 3;

    private static readonly TimeSpan CallTimeout = TimeSpan.FromSeconds(300),
        LinksLast = TimeSpan.FromDays(2);

    private readonly RestCredentials keys = new(settings, environment);
    private readonly Dictionary<string, AmazonS3Client> stores = [];
    private readonly Lock gate = new();

    /// <summary>The tables, asked directly.</summary>
    public ITables Tables(Func<int> pageSize) =>
        new CheckedTables(
            new DynamoTables(new CloudSettings(environment.TablesRegion, "", TablesAddress: standIn), keys, pageSize)
        );

    public Task<byte[]?> Read(string bucket, string name) => GetS3Object(bucket, name, "");

    /// <param name="bucket">Folders may stand behind it: "bucket/folder".</param>
    /// <param name="name">The file.</param>
    /// <param name="region">Too short a text leaves it to the environment.</param>
    public Task<byte[]?> GetS3Object(string bucket, string name, string region) =>
        CloudCalls.Guarded(bucket, async () =>
        {
            var folder = bucket.IndexOf('/');
            var (store, path) =
                folder < 0 ? (bucket, name) : (bucket[..folder], $"{bucket[(folder + 1)..].TrimEnd('/')}/{name}");
            try
            {
                using var answer = await Store(region).GetObjectAsync(store, path).ConfigureAwait(false);
                using var bytes = new MemoryStream();
                await answer.ResponseStream.CopyToAsync(bytes).ConfigureAwait(false);
                return bytes.ToArray();
            }
            catch (AmazonS3Exception e) when (e.StatusCode == System.Net.HttpStatusCode.NotFound)
            {
                return null;
            }
        });

    public Task<IReadOnlyList<string>> List(string bucket, string prefix) =>
        BucketObjectStore.List(Store(""), bucket, prefix);

    /// <param name="bucket">Where to.</param>
    /// <param name="name">The file, with its folders.</param>
    /// <param name="content">What it will hold.</param>
    /// <param name="inPieces">Each piece is signed by itself; for what is long.</param>
    public Task PutS3Object(string bucket, string name, string content, bool inPieces = false) =>
        CloudCalls.Guarded(bucket, () => Store("")
                .PutObjectAsync(
                    new PutObjectRequest
                    {
                        BucketName = bucket,
                        Key = name,
                        ContentBody = content,
                        ContentType = "text/plain",
                        UseChunkEncoding = inPieces,
                    }
                ));

    /// <summary>A link to a file that works for two days without keys.</summary>
    public Task<string> PresignedUrl(string bucket, string name) => CloudCalls.Guarded(bucket, () => Store("")
                .GetPreSignedURLAsync(
                    new GetPreSignedUrlRequest
                    {
                        BucketName = bucket,
                        Key = name,
                        Expires = DateTime.UtcNow + LinksLast,
                        Protocol = standIn.StartsWith("http:", StringComparison.Ordinal)
                            ? Protocol.HTTP
                            : Protocol.HTTPS,
                    }
                ));

    /// <summary>An id from a pool of identities; <see cref="PoolIdentity"/> asks for one without keys.</summary>
    public async Task<string> GetCognito(string pool)
    {
        var given = await keys.GetCredentialsAsync().ConfigureAwait(false);
        var address = new Uri(standIn.Length > 0 ? standIn : PoolIdentity.AddressIn(environment.TablesRegion));
        using var request = SignedIdentityRequest.Make(address, pool, given, environment.TablesRegion);
        var answer = await PoolIdentity.Send(request, "GetId").ConfigureAwait(false);
        return answer.GetProperty("IdentityId").GetString()!;
    }

    public void Dispose()
    {
        keys.Dispose();
        foreach (var store in stores.Values)
            store.Dispose();
    }

    private AmazonS3Client Store(string region)
    {
        region = region.Trim().Length < ShortestRegion ? environment.ObjectsRegion : region.Trim();
        lock (gate)
        {
            if (stores.TryGetValue(region, out var known))
                return known;
            var config = new AmazonS3Config
            {
                AuthenticationRegion = region,
                Timeout = CallTimeout,
                MaxErrorRetry = 0,
                ForcePathStyle = standIn.Length > 0,
            };
            if (standIn.Length > 0)
                config.ServiceURL = standIn;
            else
                config.RegionEndpoint = Amazon.RegionEndpoint.GetBySystemName(region);
            return stores[region] = new AmazonS3Client(keys, config);
        }
    }
}
