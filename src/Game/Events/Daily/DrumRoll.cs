using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The roll of drums in a window, until the player opens the box that waits there.</summary>
internal static class DrumRoll
{
    internal static void Start(SceneObject window, string sound)
    {
        if (!AudioManager.IsSoundOn || window.GetSoundSource() is not { } drum)
            return;
        drum.Clip = sound;
        drum.Loop = true;
        drum.Play();
    }

    internal static void End(SceneObject window, string lastBeat)
    {
        if (window.GetSoundSource() is { } drum)
            drum.Stop();
        window.PlaySound(lastBeat);
    }
}
