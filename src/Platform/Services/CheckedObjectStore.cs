using System.Buffers;

namespace Pelloria.Platform;

/// <summary>
/// Checks each request for a file of the cloud before anybody answers it: only known buckets and plain names pass.
/// </summary>
public sealed class CheckedObjectStore(IObjectStore inner) : IObjectStore
{
    private static readonly string[] Buckets =
    [
        // Levels: mended ones, those of later episodes, and those for players who pay
        "pllevels", "pl-levels-2", "pl-runtime-episode", "pl-runtime-episode-1", "plpayinguserlevels", "plpayinguserlevelstest",
        // What advertises other games: lists and pictures, and clips
        "spotadlive", "spotaddata", "windowsvideoads",
    ];

    /// <summary>
    /// The game stores downloaded levels under enciphered names, which are longer: a disk takes 255 letters at most.
    /// </summary>
    private const int LongestName = 150;

    private static readonly SearchValues<char> Allowed = SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_. ()+"
    );

    public Task<byte[]?> Read(string bucket, string name)
    {
        var (bucketName, path) = Split(bucket, name);
        Check(path);
        return inner.Read(bucketName, path);
    }

    public Task<IReadOnlyList<string>> List(string bucket, string prefix)
    {
        var (bucketName, path) = Split(bucket, prefix);
        if (path.Length > 0)
            Check(path.TrimEnd('/'));
        return inner.List(bucketName, path);
    }

    /// <summary>
    /// Some callers write the folder behind the bucket: "pl-runtime-episode/pl-episode-54-xmls". Here it becomes a part
    /// of the name.
    /// </summary>
    private static (string BucketName, string Path) Split(string bucket, string name)
    {
        var slash = bucket.IndexOf('/');
        var hasFolder = slash >= 0;
        var bucketName = hasFolder ? bucket[..slash] : bucket;
        if (!Buckets.Contains(bucketName))
            throw new RequestFailedException(Outcome.Refused, "there is no such bucket");
        if (!hasFolder)
            return (bucketName, name);
        var folder = bucket[(slash + 1)..].TrimEnd('/');
        return (bucketName, $"{folder}/{name}");
    }

    private static void Check(string name)
    {
        if (!Array.TrueForAll(name.Split('/'), IsPlain))
            throw new RequestFailedException(Outcome.Refused, "no name for an object");
    }

    /// <param name="part">The name of a file or a folder. One such as ".." would lead out of the bucket.</param>
    private static bool IsPlain(string part)
    {
        var hasFittingLength = part.Length is > 0 and <= LongestName;
        var hasOnlyAllowedLetters = !part.AsSpan().ContainsAnyExcept(Allowed);
        var isOnlyDots = part.Trim('.', ' ').Length == 0;
        return hasFittingLength && hasOnlyAllowedLetters && !isOnlyDots;
    }
}
