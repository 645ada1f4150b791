namespace Pelloria.Engine;

/// <summary>Swings on from one sample to the next, in the wave of a voice.</summary>
internal struct Oscillator(SoundVoice voice)
{
    /// <summary>How far the wave has come in its present swing, from 0 to 1.</summary>
    private float phase;

    /// <summary>The same for the second tone of a bell, which pushes the first one to and fro.</summary>
    private float secondPhase;

    /// <param name="step">Swings from one sample to the next.</param>
    /// <param name="bellDepth">How far the second tone of a bell pushes the first one, in swings.</param>
    internal float Next(float step, float bellDepth)
    {
        var sample = voice.Wave switch
        {
            SoundWave.Triangle => WaveForms.Triangle(phase),
            SoundWave.Square => WaveForms.SoftSquare(phase),
            SoundWave.Saw => WaveForms.Saw(phase, step),
            SoundWave.Bell => WaveForms.Sine(phase + bellDepth * WaveForms.Sine(secondPhase)),
            _ => WaveForms.Sine(phase),
        };
        phase += step;
        if (phase >= 1)
            phase -= 1;
        secondPhase += step * voice.Ratio;
        // It may swing several times from one sample to the next.
        secondPhase -= (int)secondPhase;
        return sample;
    }
}
