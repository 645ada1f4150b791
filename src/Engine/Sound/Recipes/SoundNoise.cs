namespace Pelloria.Engine;

/// <summary>Random samples, the same for the same clip each time.</summary>
/// <param name="take">Another version of the clip has other ones.</param>
internal sealed class SoundNoise(int take)
{
    private readonly uint version = (uint)take * 0x85EBCA6Bu;
    private uint state;

    /// <param name="seed">Differs from the version of every take: at 0 the noise would be silent for ever.</param>
    internal void Reset(uint seed) => state = seed ^ version;

    /// <summary>-1 to 1.</summary>
    internal float Next()
    {
        // Xorshift: needs to be fast, not good.
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / (float)int.MaxValue;
    }
}
