namespace Pelloria.Engine;

/// <summary>Makes clips audible. Without one the game runs the same, only silent.</summary>
public interface ISoundOutput
{
    /// <returns>The sounding clip; none if it cannot be heard, which is no error.</returns>
    ISoundInstance? Play(string clip, float volume, bool loop);
}

/// <summary>One clip that is sounding. Calls after its end do nothing.</summary>
public interface ISoundInstance
{
    float Volume { set; }

    void Pause();

    void Resume();

    void Stop();
}
