namespace Pelloria.Platform;

/// <summary>
/// Which cloud is spoken to: build values. Addresses are only given for stand-ins; the real ones follow from the
/// region.
/// </summary>
public sealed record CloudSettings(
    string Region,
    string IdentityPool,
    string IdentityAddress = "",
    string TablesAddress = "",
    string ObjectsAddress = ""
)
{
    /// <summary>Without a pool of identities there is no cloud; the world answers.</summary>
    public bool IsSet => Region.Length > 0 && IdentityPool.Length > 0;
}
