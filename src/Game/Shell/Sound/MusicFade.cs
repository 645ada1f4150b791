using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fades a music out. If it is wanted again before it has gone, it gets its volume back and plays on.
/// </summary>
internal sealed class MusicFade
{
    private Routine? routine;

    private float fullVolume;

    private bool IsFading => routine is { IsRunning: true };

    internal void FadeOut(SoundSource music, float time)
    {
        if (!music.IsPlaying || IsFading)
            return;
        fullVolume = music.Volume;
        routine = music.StartRoutine(Fade(music, time));
    }

    internal void Cancel(SoundSource music)
    {
        if (!IsFading)
            return;
        music.StopRoutine(routine!);
        music.Volume = fullVolume;
    }

    private IEnumerator<Wait> Fade(SoundSource music, float time)
    {
        while (music.Volume > 0 && time > 0)
        {
            music.Volume = MathF.Max(music.Volume - fullVolume * Clock.StepTime / time, 0);
            yield return Wait.Frame;
        }

        music.Stop();
        music.Volume = fullVolume;
    }
}
