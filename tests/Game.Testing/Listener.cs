using Pelloria.Engine;

namespace Pelloria.Game.Tests;

/// <summary>Writes down what is heard.</summary>
public sealed class Listener(List<string> heard) : ISoundOutput
{
    public ISoundInstance? Play(string clip, float volume, bool loop)
    {
        heard.Add(clip);
        // Nothing sounds that could be paused or stopped.
        return null;
    }
}
