using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The build values that say which cloud and which servers are spoken to. Empty ones leave it to the world on this machine.</summary>
internal static class CloudBuild
{
    private static readonly Lazy<IReadOnlyDictionary<string, string>> Values = new(() =>
        (GameData.Load<AllVerificationDetails>("VerificationData")?.AllVerificationKeysData ?? [])
        .GroupBy(value => value._fieldName).ToDictionary(group => group.Key, group => group.First()._fieldValue));

    internal static CloudSettings Cloud => new(Value("CloudRegion"), Value("CloudIdentityPool"), Value("CloudIdentityAddress"), Value("CloudTablesAddress"), Value("CloudObjectsAddress"));

    /// <summary>Before the cloud itself, if set.</summary>
    internal static DataApiSettings DataApi => new(Value("DataApiHost"), Value("DataApiText"));

    internal static string Value(string name) => Values.Value.GetValueOrDefault(name, "");
}
