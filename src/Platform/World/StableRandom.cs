namespace Pelloria.Platform;

/// <summary>
/// Draws random numbers that come out the same in every program and at every start, because each follows from what it
/// is about. Value(neighbour, day) is always the same for one neighbour on one day. For a second draw about the same,
/// add a number: Value(neighbour, day, 1).
/// <para>The large numbers below must stay as they are, or all neighbours would have other scores.</para>
/// </summary>
internal static class StableRandom
{
    internal static ulong Hash(params ReadOnlySpan<long> about)
    {
        var state = 0x5EEDUL;
        foreach (var one in about)
            state = Mix(state ^ (ulong)one);
        return state;
    }

    /// <summary>0 up to, but without, 1: the upper 53 bits, as a double holds no more.</summary>
    internal static double Value(params ReadOnlySpan<long> about) => (Hash(about) >> 11) / (double)(1UL << 53);

    /// <summary>Both ends included.</summary>
    internal static int Between(int low, int high, params ReadOnlySpan<long> about) =>
        low + (int)(Hash(about) % (ulong)(high - low + 1));

    /// <summary>
    /// Nearly the hash that is known as FNV-1a: it begins with another number, and takes letters in place of bytes.
    /// </summary>
    internal static long HashText(string text)
    {
        var state = 1469598103934665603UL;
        foreach (var letter in text)
            state = (state ^ letter) * 1099511628211UL;
        return (long)state;
    }

    /// <summary>Scatters the bits: neighbouring numbers get results that have nothing to do with each other.</summary>
    private static ulong Mix(ulong state)
    {
        state += 0x9E3779B97F4A7C15UL;
        state = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9UL;
        state = (state ^ (state >> 27)) * 0x94D049BB133111EBUL;
        return state ^ (state >> 31);
    }
}
