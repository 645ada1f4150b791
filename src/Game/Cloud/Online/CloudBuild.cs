using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The build values that say which cloud and which servers the game speaks to. If they are empty, an invented world on
/// this machine answers in place of a cloud.
/// </summary>
internal static class CloudBuild
{
    private static readonly Lazy<IReadOnlyDictionary<string, string>> Values = new(() =>
        (GameData.Load<BuildValues>("VerificationData")?.All ?? [])
            .GroupBy(value => value.Name)
            .ToDictionary(group => group.Key, group => group.First().Value)
    );

    // Read once, as every frame needs them: without a real cloud the game counts as online, whatever the network does.
    private static readonly Lazy<CloudSettings> CloudOnce = new(() =>
        new(
            Region: Value("CloudRegion"),
            IdentityPool: Value("CloudIdentityPool"),
            IdentityAddress: Value("CloudIdentityAddress"),
            TablesAddress: Value("CloudTablesAddress"),
            ObjectsAddress: Value("CloudObjectsAddress")
        )
    );

    private static readonly Lazy<DataApiSettings> DataApiOnce = new(() =>
        new(Host: Value("DataApiHost"), Secret: Value("DataApiText"))
    );

    internal static CloudSettings Cloud => CloudOnce.Value;

    /// <summary>
    /// The makers' own server, which hands requests on to the cloud. Goes before <see cref="Cloud"/> if both are set.
    /// </summary>
    internal static DataApiSettings DataApi => DataApiOnce.Value;

    /// <summary>The invented world on this machine answers, not a real cloud.</summary>
    internal static bool UsesLocalWorld => !Cloud.IsSet && !DataApi.IsSet;

    /// <summary>
    /// True in builds with which the makers try out a cloud: they write failed requests into the log, read other
    /// buckets, and send no comments of players.
    /// </summary>
    internal static bool IsTrial => Value("CloudIsTrial") == "1";

    internal static string Value(string name) => Values.Value.GetValueOrDefault(name, "");
}
