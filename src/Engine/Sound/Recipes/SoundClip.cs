using System.Text;

namespace Pelloria.Engine;

/// <summary>A finished sound: one channel of 16-bit samples.</summary>
public sealed class SoundClip(short[] samples)
{
    public const int Rate = 44100;

    public short[] Samples => samples;

    /// <summary>Seconds.</summary>
    public float Length => samples.Length / (float)Rate;

    /// <summary>The clip as a WAV file.</summary>
    public byte[] ToWav()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        var bytes = samples.Length * sizeof(short);
        writer.Write("RIFF"u8);
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        writer.Write(Rate * sizeof(short));
        writer.Write((short)sizeof(short));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        foreach (var sample in samples) writer.Write(sample);
        return file.ToArray();
    }
}
