using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The build values that say which cloud and which servers are spoken to. Empty ones leave it to the world on this
/// machine.
/// </summary>
internal static class CloudBuild
{
    private static readonly Lazy<IReadOnlyDictionary<string, string>> Values = new(() =>
        (GameData.Load<BuildValues>("VerificationData")?.All ?? [])
            .GroupBy(value => value.Name)
            .ToDictionary(group => group.Key, group => group.First().Value)
    );

    // Read once: in every frame somebody asks whether there is a network, which depends on them.
    private static readonly Lazy<CloudSettings> CloudOnce = new(() =>
        new(
            Value("CloudRegion"),
            Value("CloudIdentityPool"),
            Value("CloudIdentityAddress"),
            Value("CloudTablesAddress"),
            Value("CloudObjectsAddress")
        )
    );

    private static readonly Lazy<DataApiSettings> DataApiOnce = new(() =>
        new(Value("DataApiHost"), Value("DataApiText"))
    );

    internal static CloudSettings Cloud => CloudOnce.Value;

    /// <summary>Used in place of the cloud itself, if set.</summary>
    internal static DataApiSettings DataApi => DataApiOnce.Value;

    /// <summary>The world on this machine answers, not a real cloud.</summary>
    internal static bool IsEmbedded => !Cloud.IsSet && !DataApi.IsSet;

    internal static string Value(string name) => Values.Value.GetValueOrDefault(name, "");
}
