using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The faces among which new players choose one, in a ring: after the last comes the first.</summary>
internal sealed class FaceChoice
{
    /// <summary>As many as "neighbour" has in content/art/palette.json.</summary>
    private const int FaceCount = 220;

    /// <summary>From 0. The seconds of the clock choose the face that is shown first.</summary>
    private int index = (int)(Clock.UtcNow.Ticks / TimeSpan.TicksPerSecond % FaceCount);

    /// <summary>"neighbour-1" and so on.</summary>
    internal string Picture => $"neighbour-{index + 1}";

    internal void Next() => index = (index + 1) % FaceCount;

    internal void Previous() => index = (index + FaceCount - 1) % FaceCount;
}
