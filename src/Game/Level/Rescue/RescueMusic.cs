using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fades out the music of a lost level, and plays that of the window that offers to play on.</summary>
internal static class RescueMusic
{
    /// <summary>The share of its volume at which the level's music stops.</summary>
    private const float QuietVolume = 0.3f;

    private const float FadeTime = 0.5f;

    internal static IEnumerator<Wait> Change(SoundSource? ofLevel, SceneObject window)
    {
        if (ofLevel != null)
        {
            var fullVolume = ofLevel.Volume;
            try
            {
                for (var timeLeft = FadeTime; timeLeft > 0; timeLeft -= Clock.StepTime)
                {
                    ofLevel.Volume = fullVolume * (QuietVolume + (1 - QuietVolume) * timeLeft / FadeTime);
                    yield return Wait.Frame;
                }

                ofLevel.Stop();
            }
            finally
            {
                // Also if the window closes meanwhile: the music of the next level is played by the same source.
                ofLevel.Volume = fullVolume;
            }
        }

        if (AudioManager.IsMusicOn && window.GetSoundSource() is { } own)
            own.Play();
    }
}
