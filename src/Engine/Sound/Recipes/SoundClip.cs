using System.Text;

namespace Pelloria.Engine;

/// <summary>A finished sound: one channel of 16-bit samples.</summary>
public sealed class SoundClip(short[] samples)
{
    public const int SampleRate = 44100;

    public short[] Samples => samples;

    /// <summary>Seconds.</summary>
    public float Length => samples.Length / (float)SampleRate;

    /// <summary>Its highest point, in decibels; 0 is the limit.</summary>
    public float Peak => Decibels(samples.Length == 0 ? 0 : samples.Max(sample => Math.Abs((int)sample)));

    /// <summary>How loud its loudest tenth of a second is, in decibels: what an ear compares.</summary>
    public float Loudness
    {
        get
        {
            // Each tenth is two neighbours of these parts.
            const int part = SampleRate / 20;
            double before = 0,
                loudest = 0;
            for (var start = 0; start < samples.Length; start += part)
            {
                double energy = 0;
                foreach (var sample in samples.AsSpan(start, Math.Min(part, samples.Length - start)))
                    energy += (double)sample * sample;
                loudest = Math.Max(loudest, before + energy);
                before = energy;
            }

            return Decibels(Math.Sqrt(loudest / (2 * part)));
        }
    }

    private static float Decibels(double level) => (float)(20 * Math.Log10(Math.Max(level / short.MaxValue, 1e-6)));

    /// <summary>The clip as a WAV file.</summary>
    public byte[] ToWav()
    {
        // What the file's own length counts before the samples: all of the header but its first 8 bytes.
        const int countedHeader = 36,
            formatLength = 16;
        const short uncompressed = 1,
            channels = 1,
            sampleLength = sizeof(short);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        var bytes = samples.Length * sampleLength;
        writer.Write("RIFF"u8);
        writer.Write(countedHeader + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(formatLength);
        writer.Write(uncompressed);
        writer.Write(channels);
        writer.Write(SampleRate);
        writer.Write(SampleRate * sampleLength);
        writer.Write(sampleLength);
        writer.Write((short)(sampleLength * 8));
        writer.Write("data"u8);
        writer.Write(bytes);
        foreach (var sample in samples)
            writer.Write(sample);
        return file.ToArray();
    }
}
