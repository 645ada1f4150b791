namespace Pelloria.Platform;

/// <summary>
/// Which cloud the game asks, as its build says. Addresses are only set in tests, for programs that stand in for the
/// cloud; the real ones follow from the region.
/// </summary>
public sealed record CloudSettings(
    string Region,
    string IdentityPool,
    string IdentityAddress = "",
    string TablesAddress = "",
    string ObjectsAddress = ""
)
{
    /// <summary>
    /// False if the build names no cloud. Unless it names the makers' own server, the <see cref="World"/> on this
    /// machine answers then.
    /// </summary>
    public bool IsSet => Region.Length > 0 && IdentityPool.Length > 0;
}
