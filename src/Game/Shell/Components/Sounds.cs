using Pelloria.Engine;

namespace Pelloria.Game;

// Single sounds, and music of a screen.

/// <summary>Plays a clip when its object is shown: once, later, or again and again.</summary>
public sealed class SoundOnShow : Component
{
    private const float FirstRepeat = 0.1f;

    [Names(NameOf.Sound)]
    public string Clip = "";

    public bool IsLooping, PlaysOnce, PlaysWhenShown = true;

    /// <summary>Seconds until it plays; until the repeats begin; between two repeats.</summary>
    public float PlayDelay, StartDelay, RepeatDelay;

    /// <summary>Calls of <see cref="PlayFishSound"/> with sound on.</summary>
    public int FishJumpCount;

    protected override void OnEnable()
    {
        var source = Object.GetSoundSource();
        if (source == null || !AudioManager.IsSoundOn) return;
        source.Loop = IsLooping;
        if (PlaysOnce)
        {
            source.PlayOnce(Clip);
            return;
        }

        source.Clip = Clip;
        if (PlayDelay != 0) source.PlayDelayed(PlayDelay);
        else if (!PlaysWhenShown) return;
        else if (RepeatDelay <= 0) source.Play();
        else
        {
            source.Loop = false;
            StartRoutine(nameof(StartRepeating), StartDelay);
        }
    }

    protected override void OnDisable() => CancelCalls(nameof(Repeat));

    public IEnumerator<Wait> StartRepeating(float delay)
    {
        yield return Wait.Seconds(delay);
        CallRepeating(nameof(Repeat), FirstRepeat, RepeatDelay);
    }

    public void Repeat()
    {
        if (Object.GetSoundSource() is { } source) source.PlaySound(source.Clip);
    }

    /// <summary>A fish jumps twice in its animation and is heard once.</summary>
    public void PlayFishSound()
    {
        if (!AudioManager.IsSoundOn) return;
        FishJumpCount++;
        if (FishJumpCount % 2 == 0) Object.PlaySound(Clip);
    }

    public void PlayTrampolineSound()
    {
    }
}

/// <summary>Clips that animations and buttons of a template play.</summary>
public sealed class CalledSounds : Component
{
    [Names(NameOf.Sound)]
    public string Clip = "", SecondClip = "";

    public bool PlaysCalledClips = true;

    public void PlayClip() => Object.PlaySound(Clip);

    public void PlaySecondClip() => Object.PlaySound(SecondClip);

    public void PlayAudioClip(string clip)
    {
        if (PlaysCalledClips) Object.PlaySound(clip);
    }
}

/// <summary>Plays its object's own sound.</summary>
public sealed class MixerSound : Component
{
    public void PlayMixerSound()
    {
        var source = Object.GetSoundSource();
        if (source != null && AudioManager.IsSoundOn) source.Play();
    }
}

/// <summary>A shaken bottle.</summary>
public sealed class SodaSounds : Component
{
    [Names(NameOf.Sound)]
    public string ShakeSound = "", ScaleSound = "";

    public void PlayShakeSound() => Object.PlaySound(ShakeSound);

    public void PlayScaleSound() => Object.PlaySound(ScaleSound);

    public void StartAnimation()
    {
        if (Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("sodaAnim");
    }
}

/// <summary>A trampoline.</summary>
public sealed class TrampolineSounds : Component
{
    [Names(NameOf.Sound)]
    public string DownSound = "", UpSound = "";

    public void PlayDownSound() => Object.PlaySound(DownSound);

    public void PlayUpSound() => Object.PlaySound(UpSound);
}

/// <summary>An egg that something hatches from.</summary>
public sealed class EggSounds : Component
{
    [Names(NameOf.Sound)]
    public string ShakingSound = "", AppearSound = "";

    public void PlayShakingSound() => Object.PlaySound(ShakingSound);

    public void PlayAppearSound() => Object.PlaySound(AppearSound);
}

/// <summary>The girl on her platform: what she does and says, as the animations of the screen ask.</summary>
public sealed class GirlOnPlatform : Component
{
    [Names(NameOf.Sound)]
    public List<string> LevelCompleteSounds = [], ObjectiveSounds = [], PraiseSounds = [], IdleSounds = [];

    [Names(NameOf.Sound)]
    public string PowerSound = "", LevelFailedSound = "", ClappingSound = "";

    public void React(string occasion, int number)
    {
        var (trigger, clip) = occasion switch
        {
            "IdealState" => ("hi", IdleSounds.GetRandom()),
            "Objective" => ("hi", ObjectiveSounds.GetRandom()),
            "LevelFailed" => ("sad", LevelFailedSound),
            "Star" => ("clap", number == 0 ? PraiseSounds.GetRandom() : PraiseSounds.ElementAtOrDefault(number - 1)),
            "Power" => ("clap", PowerSound),
            "LevelComplete" => ("jump", LevelCompleteSounds.ElementAtOrDefault(1)),
            "LoopAnimationJump" or "LoopAnimationClap" => (occasion, null),
            _ => ("", null),
        };
        if (trigger.Length == 0) return;
        TriggerAnimation(trigger);
        if (trigger == "clap") Object.PlaySound(ClappingSound);
        Object.PlaySound(clip);
    }

    public void TriggerAnimation(string clip)
    {
        var animator = Object.Get<StateAnimator>();
        if (animator != null && Object.ActiveInTree) animator.SetTrigger(clip);
    }

    public void StopLoop() => TriggerAnimation("stop");
}

/// <summary>The music of a screen: plays while it is shown and the player has music on.</summary>
public sealed class ScreenMusic : Component
{
    public bool PlaysWhenShown = true;

    [Names(NameOf.Sound)]
    public string Clip = "";

    protected override void OnEnable()
    {
        AudioManager.OnMusicChanged += OnMusicChanged;
        if (PlaysWhenShown && AudioManager.IsMusicOn) Play();
    }

    protected override void OnDisable()
    {
        AudioManager.OnMusicChanged -= OnMusicChanged;
        var source = Object.GetSoundSource();
        if (AudioManager.IsMusicOn && source != null) source.Pause();
    }

    public void OnMusicChanged(bool isOn)
    {
        if (isOn) Play();
        else if (Object.GetSoundSource() is { } source) source.Stop();
    }

    private void Play()
    {
        var source = Object.GetSoundSource();
        if (source == null) return;
        source.Loop = true;
        if (source.IsPlaying)
        {
            source.UnPause();
            return;
        }

        source.Clip = Clip;
        source.Play();
    }
}

/// <summary>The map's music while a season is shown. It is heard from the next start of the music on.</summary>
public sealed class SeasonMapMusic : Component
{
    [Names(NameOf.Sound)]
    public string SeasonMusic = "", RegularMusic = "";

    public SoundSource? MusicSource;

    protected override void OnCreate()
    {
        MusicSource = Object.Get<SoundSource>();
        if (MusicSource != null) RegularMusic = MusicSource.Clip;
    }

    protected override void OnEnable()
    {
        MapController.OnThemeChanged += OnThemeChanged;
        OnThemeChanged(UserProfile.PlayedEventName.Length > 0);
    }

    protected override void OnDisable() => MapController.OnThemeChanged -= OnThemeChanged;

    public void OnThemeChanged(bool isTheme)
    {
        if (MusicSource == null) return;
        var chosen = isTheme && SeasonMusic.Length > 0 ? SeasonMusic : RegularMusic;
        MusicSource.Clip = AudioReplaceManager.Instance.GetClipToPlay(chosen);
        if (MusicSource.Clip != chosen && AudioManager.IsMusicOn) MusicSource.Play();
    }
}

/// <summary>The window in which level makers exchange sounds. In the game itself it only closes. No sample: there is nothing to hear.</summary>
public sealed class SoundExchangeWindow : Component
{
    public TextView? ReplaceText;
    public Button? ReplaceButton;

    /// <summary>Takes the name of a clip and that of the one to be heard instead.</summary>
    public InputField? ClipNames;

    protected override void OnEnable()
    {
        var sounds = AudioReplaceManager.Instance;
        (sounds.ReplaceText, sounds.ReplaceButton) = (ReplaceText, ReplaceButton);
    }

    public void StartReplace()
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(0.5f);
        var clips = ClipNames == null ? [] : ClipNames.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (Array.Find(clips, clip => !SoundLibrary.Has(clip)) is { } unknown)
        {
            if (ReplaceText != null) ReplaceText.Text = $"There is no sound \"{unknown}\"";
            return;
        }

        if (clips is [var clip, var other]) AudioReplaceManager.Instance.WantedReplacements[clip] = other;
        AudioReplaceManager.Instance.StartReplace();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
