namespace Pelloria.Engine;

/// <summary>
/// Plays single clips by name: those of an animation file and those added in code, such as copies from another object.
/// </summary>
public sealed class FrameAnimation : Component, IAnimated
{
    private ClipPlayer? player;
    private bool isPlaying;

    /// <summary>Name of a file in content/animations whose clips it has; may be empty.</summary>
    [Names(NameOf.Animation)]
    public string Animations { get; set; } = "";

    /// <summary>The clip that <see cref="Play"/> means without a name.</summary>
    [Names(NameOf.Nothing)]
    public string Clip { get; set; } = "";

    /// <summary>Plays whenever the object is shown.</summary>
    public bool AutoPlay { get; set; }

    public float Speed { get; set; } = 1;

    public List<MotionClip> Clips { get; set; } = [];

    public bool IsPlaying => isPlaying;

    /// <summary>Name of the clip at work; empty if none is.</summary>
    public string Playing => isPlaying ? player!.Clip!.Name : "";

    protected override void OnEnable()
    {
        if (AutoPlay && !isPlaying)
            Play();
        else if (isPlaying)
            Wake();
    }

    public bool Has(string name) => GetClip(name) is not null;

    public MotionClip? GetClip(string name)
    {
        foreach (var clip in Clips)
            if (clip.Name == name)
                return clip;
        return Animations.Length > 0 ? AnimationFile.Load(Animations)?.GetClip(name) : null;
    }

    /// <summary>Gives the object a clip, for instance one taken from another; it does not play by itself.</summary>
    public void AddClip(MotionClip clip)
    {
        Clips.RemoveAll(c => c.Name == clip.Name);
        Clips.Add(clip);
        if (Clip.Length == 0)
            Clip = clip.Name;
    }

    /// <summary>Plays a clip from its start.</summary>
    /// <returns>Whether there is such a clip.</returns>
    public bool Play(string? name = null)
    {
        var wanted = name ?? Clip;
        if (GetClip(wanted) is not { } clip)
        {
            Log.WarnOnce($"{Object.Path} has no clip \"{wanted}\"");
            return false;
        }

        (player ??= new ClipPlayer(Object)).Play(clip, clip.Loop);
        isPlaying = true;
        Wake();
        return true;
    }

    public void Stop()
    {
        if (!isPlaying)
            return;
        isPlaying = false;
        player!.Stop();
    }

    private void Wake()
    {
        if (IsActiveAndEnabled)
            Stage.Current.Service<AnimationService>().Run(this);
    }

    bool IAnimated.Advance(float step)
    {
        if (!isPlaying)
            return false;
        player!.Advance(step * Speed);
        isPlaying &= player.IsRunning;
        return isPlaying;
    }
}
