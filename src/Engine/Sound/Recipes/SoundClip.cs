using System.Text;

namespace Pelloria.Engine;

/// <summary>A finished sound: one channel of 16-bit samples.</summary>
public sealed class SoundClip(short[] samples)
{
    public const int Rate = 44100;

    public short[] Samples => samples;

    /// <summary>Seconds.</summary>
    public float Length => samples.Length / (float)Rate;

    /// <summary>Its highest point, in decibels; 0 is the limit.</summary>
    public float Peak => Decibels(samples.Length == 0 ? 0 : samples.Max(sample => Math.Abs((int)sample)));

    /// <summary>How loud its loudest tenth of a second is, in decibels: what an ear compares.</summary>
    public float Loudness
    {
        get
        {
            const int part = Rate / 20;
            double last = 0,
                loudest = 0;
            for (var start = 0; start < samples.Length; start += part)
            {
                double sum = 0;
                foreach (var sample in samples.AsSpan(start, Math.Min(part, samples.Length - start)))
                    sum += (double)sample * sample;
                loudest = Math.Max(loudest, last + sum);
                last = sum;
            }

            return Decibels(Math.Sqrt(loudest / (2 * part)));
        }
    }

    private static float Decibels(double level) => (float)(20 * Math.Log10(Math.Max(level / short.MaxValue, 1e-6)));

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
        foreach (var sample in samples)
            writer.Write(sample);
        return file.ToArray();
    }
}
