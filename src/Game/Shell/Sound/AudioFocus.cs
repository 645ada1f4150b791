using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Silences the game while its window does not have the focus.</summary>
public sealed class AudioFocus : Component
{
    protected override void OnPause(bool paused) => Sounds.Volume = paused ? 0 : 1;
}
