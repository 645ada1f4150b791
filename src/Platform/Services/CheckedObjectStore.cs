using System.Buffers;

namespace Pelloria.Platform;

/// <summary>
/// Checks each request for a file of the cloud before anybody answers it: only known buckets and plain names pass.
/// </summary>
public sealed class CheckedObjectStore(IObjectStore inner) : IObjectStore
{
    private static readonly string[] Buckets =
    [
        "pllevels", "pl-levels-2", "pl-runtime-episode", "pl-runtime-episode-1", "plpayinguserlevels", "plpayinguserlevelstest", "spotadlive", "spotaddata", "windowsvideoads",
    ];

    /// <summary>
    /// Players keep files under enciphered names, which are longer: a disk takes 255 letters at most.
    /// </summary>
    private const int LongestName = 150;

    private static readonly SearchValues<char> Allowed = SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_. ()+"
    );

    public Task<byte[]?> Read(string bucket, string name)
    {
        var (known, whole) = Split(bucket, name);
        Check(whole);
        return inner.Read(known, whole);
    }

    public Task<IReadOnlyList<string>> List(string bucket, string prefix)
    {
        var (known, whole) = Split(bucket, prefix);
        if (whole.Length > 0)
            Check(whole.TrimEnd('/'));
        return inner.List(known, whole);
    }

    /// <summary>Some callers write the folder behind the bucket.</summary>
    private static (string Bucket, string Name) Split(string bucket, string name)
    {
        var slash = bucket.IndexOf('/');
        var known = slash < 0 ? bucket : bucket[..slash];
        if (!Buckets.Contains(known))
            throw new NotDoneException(Outcome.Refused, "there is no such bucket");
        return (known, slash < 0 ? name : bucket[(slash + 1)..].TrimEnd('/') + "/" + name);
    }

    private static void Check(string name)
    {
        foreach (var part in name.Split('/'))
            if (
                part.Length is 0 or > LongestName
                || part.AsSpan().ContainsAnyExcept(Allowed)
                || part.Trim('.', ' ').Length == 0
            )
                throw new NotDoneException(Outcome.Refused, "no name for an object");
    }
}
