namespace Pelloria.Game;

/// <summary>
/// A set of object kinds that is cheap to ask. It has room for 128 kinds (<see cref="PieceKind.Count"/>).
/// </summary>
public readonly struct KindSet
{
    private readonly UInt128 bits;

    public KindSet(params ReadOnlySpan<int> kinds)
    {
        foreach (var kind in kinds)
            bits |= UInt128.One << kind;
    }

    /// <summary>All kinds that have a trait.</summary>
    public static KindSet Of(Trait trait) =>
        new([.. Enumerable.Range(0, PieceKind.Count).Where(kind => trait.Has(kind))]);

    /// <summary>False for <see cref="PieceKind.None"/> and all numbers that are no kind.</summary>
    public bool Has(int kind) => kind is >= 0 and < PieceKind.Count && (bits >> kind & 1) != 0;
}
