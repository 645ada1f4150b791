/*
 * Passes each call on to the next output, if there is one, and then writes a line with the stage's
 * real time, the number of the voice and what happened. Without a next output the lines are
 * written all the same.
 */
using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// Writes down what is heard and when, one line for each change, and hands it on. <c>tools/SoundCheck</c> mixes it
/// again and measures it.
/// </summary>
public sealed class SoundLog(Stage stage, TextWriter file, ISoundOutput? next) : ISoundOutput
{
    /// <summary>
    /// Counted up before use, so the first voice is 1. The number ties later lines to the start of
    /// their voice.
    /// </summary>
    private int voices;

    public ISoundInstance Play(string clip, float volume, bool loop)
    {
        var voice = new Voice(this, ++voices, next?.Play(clip, volume, loop));
        voice.Write($"{(loop ? "music" : "clip")} {volume:0.###} {clip}");
        return voice;
    }

    private sealed class Voice(SoundLog log, int number, ISoundInstance? heard) : ISoundInstance
    {
        public float Volume
        {
            set
            {
                if (heard is not null)
                    heard.Volume = value;
                Write($"volume {value:0.###}");
            }
        }

        public void Pause()
        {
            heard?.Pause();
            Write($"pause");
        }

        public void Resume()
        {
            heard?.Resume();
            Write($"resume");
        }

        public void Stop()
        {
            heard?.Stop();
            Write($"stop");
        }

        /// <summary>
        /// Takes a FormattableString so that the numbers are not formatted before the invariant
        /// culture is given: 0.5 never becomes "0,5". Callers therefore need the $ even for fixed
        /// words.
        /// </summary>
        internal void Write(FormattableString what) => log.Write(number, what.ToString(CultureInfo.InvariantCulture));
    }

    private void Write(int number, string what) =>
        file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{stage.RealTime:0.000} {number} {what}"));
}
