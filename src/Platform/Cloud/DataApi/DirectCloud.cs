using Amazon.Runtime;
using Amazon.S3;
using Amazon.S3.Model;

namespace Pelloria.Platform;

/// <summary>
/// Asks the cloud's own services directly, with temporary keys that <see cref="DirectCloudKeys"/> gets from the makers'
/// server. The game reads files this way when its tables come through that server, too.
/// </summary>
/// <param name="settings">The makers' server.</param>
/// <param name="standIn">The address of a program that stands in for the cloud in tests; empty for the real
/// one.</param>
public sealed class DirectCloud(DataApiSettings settings, DirectCloudEnvironment environment, string standIn = "")
    : IObjectStore,
        IDisposable
{
    private static readonly TimeSpan CallTimeout = TimeSpan.FromMinutes(5),
        LinkLifetime = TimeSpan.FromDays(2);

    private readonly DirectCloudKeys keys = new(settings, environment);
    private readonly Lock gate = new();

    /// <summary>Gives the files; null before the first request.</summary>
    private AmazonS3Client? store;

    private bool HasStandIn => standIn.Length > 0;

    /// <summary>The tables, asked directly.</summary>
    public ITables Tables(Func<int> pageSize) =>
        new CheckedTables(
            new DynamoTables(new CloudSettings(environment.TablesRegion, "", TablesAddress: standIn), keys, pageSize)
        );

    // ---- Files ----

    public Task<byte[]?> Read(string bucket, string name) =>
        CloudCalls.Guarded(bucket, () => BucketObjectStore.ReadOrNull(Store(), bucket, name));

    /// <summary>The names of all files that begin with a text.</summary>
    public Task<IReadOnlyList<string>> List(string bucket, string prefix) =>
        BucketObjectStore.List(Store(), bucket, prefix);

    /// <param name="name">The file, with its folders.</param>
    /// <param name="inPieces">Signs each piece by itself; for long files.</param>
    public Task Write(string bucket, string name, string content, bool inPieces = false)
    {
        var request = new PutObjectRequest
        {
            BucketName = bucket,
            Key = name,
            ContentBody = content,
            ContentType = "text/plain",
            UseChunkEncoding = inPieces,
        };
        return CloudCalls.Guarded(bucket, () => Store().PutObjectAsync(request));
    }

    /// <summary>
    /// Makes a link with which anybody can read a file, for two days at most: in the real cloud it ends with the
    /// temporary keys that have signed it.
    /// </summary>
    public Task<string> MakeLink(string bucket, string name)
    {
        var isPlainHttp = standIn.StartsWith("http:", StringComparison.Ordinal);
        var request = new GetPreSignedUrlRequest
        {
            BucketName = bucket,
            Key = name,
            Expires = DateTime.UtcNow + LinkLifetime,
            Protocol = isPlainHttp ? Protocol.HTTP : Protocol.HTTPS,
        };
        return CloudCalls.Guarded(bucket, () => Store().GetPreSignedURLAsync(request));
    }

    // ---- Ids ----

    /// <summary>
    /// Asks a pool of identities for a new id. <see cref="PoolIdentity"/> does so, too, but needs no keys for it.
    /// </summary>
    public async Task<string> AskForPoolId(string pool)
    {
        var given = await keys.GetCredentialsAsync().ConfigureAwait(false);
        var address = new Uri(HasStandIn ? standIn : PoolIdentity.AddressIn(environment.TablesRegion));
        using var request = SignedIdentityRequest.Make(address, pool, given, environment.TablesRegion);
        var answer = await PoolIdentity.Send(request, "GetId").ConfigureAwait(false);
        return answer.GetProperty("IdentityId").GetString()!;
    }

    public void Dispose()
    {
        keys.Dispose();
        store?.Dispose();
    }

    private AmazonS3Client Store()
    {
        lock (gate)
            return store ??= MakeStore();
    }

    private AmazonS3Client MakeStore()
    {
        var config = new AmazonS3Config
        {
            AuthenticationRegion = environment.ObjectsRegion,
            Timeout = CallTimeout,
            MaxErrorRetry = 0,
            ForcePathStyle = HasStandIn,
        };
        if (HasStandIn)
            config.ServiceURL = standIn;
        else
            config.RegionEndpoint = Amazon.RegionEndpoint.GetBySystemName(environment.ObjectsRegion);
        return new AmazonS3Client(keys, config);
    }
}
