namespace Pelloria.Engine;

/// <summary>
/// Random values for what is only seen. They do not use up the game's own random numbers: the same seed and index
/// always give the same value.
/// </summary>
internal static class StableRandom
{
    /// <summary>0 up to 1, mixed by the hash function "lowbias32".</summary>
    public static float Value(int seed, int index)
    {
        var x = (uint)seed * 0x9E3779B9u + (uint)index * 0x85EBCA6Bu + 0x27D4EB2Fu;
        x = (x ^ (x >> 16)) * 0x7FEB352Du;
        x = (x ^ (x >> 15)) * 0x846CA68Bu;
        return ((x ^ (x >> 16)) >> 8) / 16777216f;
    }
}
