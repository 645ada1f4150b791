namespace Pelloria.Engine;

/// <summary>The pictures that a part shows one after the other in a clip.</summary>
/// <param name="times">When each of the pictures is first seen.</param>
internal sealed class SpriteTrack(string part, float[] times, string[] sprites) : ClipTrack(part)
{
    /// <summary>How long the last picture stays, if the clip has no time of its own.</summary>
    private const float LastPictureTime = 1 / 12f;

    /// <summary>Sums of frame times fall a little short of round numbers.</summary>
    private const float Tolerance = 1e-4f;

    internal override TrackKind Kind => TrackKind.Sprite;

    internal override float Length => times[^1] + LastPictureTime;

    internal string[] Sprites => sprites;

    internal string PictureAt(float time)
    {
        var i = times.Length - 1;
        while (i > 0 && times[i] > time + Tolerance)
            i--;
        return sprites[i];
    }
}
