using Pelloria.Engine;

namespace Pelloria.Game;

// Single sounds, and music of a screen.

/// <summary>Plays a clip when its object is shown: once, later, or again and again.</summary>
public sealed class s_playAudio : Component
{
    private const float FirstRepeat = 0.1f;

    [Names(NameOf.Sound)]
    public string audioClip = "";

    public bool loopingEnabled, PlayOneShot, PlayAudio = true;

    /// <summary>Seconds until it plays; until the repeats begin; between two repeats.</summary>
    public float PlayDelay, startDelay, AudioDelay;

    /// <summary>Calls of <see cref="PlayAudioFish"/> with sound on.</summary>
    public int i;

    protected override void OnEnable()
    {
        var source = Object.audioSource();
        if (source == null || !AudioManager.SoundStatus) return;
        source.Loop = loopingEnabled;
        if (PlayOneShot)
        {
            source.PlayOnce(audioClip);
            return;
        }

        source.Clip = audioClip;
        if (PlayDelay != 0) source.PlayDelayed(PlayDelay);
        else if (!PlayAudio) return;
        else if (AudioDelay <= 0) source.Play();
        else
        {
            source.Loop = false;
            StartRoutine(nameof(OnStartDelay), startDelay);
        }
    }

    protected override void OnDisable() => CancelCalls(nameof(PlayAudioWithDelay));

    public IEnumerator<Wait> OnStartDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        CallRepeating(nameof(PlayAudioWithDelay), FirstRepeat, AudioDelay);
    }

    public void PlayAudioWithDelay()
    {
        if (Object.audioSource() is { } source) source.audio_playOneShot(source.Clip);
    }

    /// <summary>A fish jumps twice in its animation and is heard once.</summary>
    public void PlayAudioFish()
    {
        if (!AudioManager.SoundStatus) return;
        i++;
        if (i % 2 == 0) Object.audio_playOneShot(audioClip);
    }

    public void PlayAudioTrempoline()
    {
    }
}

/// <summary>Clips that animations and buttons of a template play.</summary>
public sealed class playAudios : Component
{
    [Names(NameOf.Sound)]
    public string audioClip = "", audioClip2 = "";

    public bool doPlaySounds = true;

    public void playClip() => Object.audio_playOneShot(audioClip);

    public void playClip2() => Object.audio_playOneShot(audioClip2);

    public void PlayAudioClip(string clip)
    {
        if (doPlaySounds) Object.audio_playOneShot(clip);
    }
}

/// <summary>Plays its object's own sound.</summary>
public sealed class mixerSound : Component
{
    public void playMixerSound()
    {
        var source = Object.audioSource();
        if (source != null && AudioManager.SoundStatus) source.Play();
    }
}

/// <summary>A shaken bottle.</summary>
public sealed class soda_sound : Component
{
    [Names(NameOf.Sound)]
    public string shake_sound = "", scale_sound = "";

    public void playShakeSound() => Object.audio_playOneShot(shake_sound);

    public void playScaleSound() => Object.audio_playOneShot(scale_sound);

    public void startAnimation()
    {
        if (Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("sodaAnim");
    }
}

/// <summary>A trampoline.</summary>
public sealed class s_Trempoline : Component
{
    [Names(NameOf.Sound)]
    public string TrempolineDown = "", TrempolineUp = "";

    public void PlayDownSound() => Object.audio_playOneShot(TrempolineDown);

    public void PlayUpSound() => Object.audio_playOneShot(TrempolineUp);
}

/// <summary>An egg that something hatches from.</summary>
public sealed class s_eggObject : Component
{
    [Names(NameOf.Sound)]
    public string EggShaking = "", Appear = "";

    public void PlayShakingSound() => Object.audio_playOneShot(EggShaking);

    public void PlayAppearSound() => Object.audio_playOneShot(Appear);
}

/// <summary>The girl on her platform: what she does and says, as the animations of the screen ask.</summary>
public sealed class s_GamePlayPlatForm : Component
{
    [Names(NameOf.Sound)]
    public List<string> LevelCompleteSound = [], ObjectiveSound = [], MotivationSound = [], BallonSuggest = [];

    [Names(NameOf.Sound)]
    public string PowerSound = "", LevelFailedSound = "", GirlClapping = "";

    public void playAudio(string audioType, int audioNumber)
    {
        var (trigger, clip) = audioType switch
        {
            "IdealState" => ("hi", BallonSuggest.GetRandom()),
            "Objective" => ("hi", ObjectiveSound.GetRandom()),
            "LevelFailed" => ("sad", LevelFailedSound),
            "Star" => ("clap", audioNumber == 0 ? MotivationSound.GetRandom() : MotivationSound.ElementAtOrDefault(audioNumber - 1)),
            "Power" => ("clap", PowerSound),
            "LevelComplete" => ("jump", LevelCompleteSound.ElementAtOrDefault(1)),
            "LoopAnimationJump" or "LoopAnimationClap" => (audioType, null),
            _ => ("", null),
        };
        if (trigger.Length == 0) return;
        TriggerAnim(trigger);
        if (trigger == "clap") Object.audio_playOneShot(GirlClapping);
        Object.audio_playOneShot(clip);
    }

    public void TriggerAnim(string Clip)
    {
        var animator = Object.Get<StateAnimator>();
        if (animator != null && Object.ActiveInTree) animator.SetTrigger(Clip);
    }

    public void StopLoop() => TriggerAnim("stop");
}

/// <summary>The music of a screen: plays while it is shown and the player has music on.</summary>
public sealed class PlaySounds : Component
{
    public bool isBGSound = true;

    [Names(NameOf.Sound)]
    public string SoundClip = "";

    protected override void OnEnable()
    {
        AudioManager.OnMusicStatusChangedEvent += OnMusicChangeEvent;
        if (isBGSound && AudioManager.MusicStatus) Play();
    }

    protected override void OnDisable()
    {
        AudioManager.OnMusicStatusChangedEvent -= OnMusicChangeEvent;
        var source = Object.audioSource();
        if (AudioManager.MusicStatus && source != null) source.Pause();
    }

    public void OnMusicChangeEvent(bool isOn)
    {
        if (isOn) Play();
        else if (Object.audioSource() is { } source) source.Stop();
    }

    private void Play()
    {
        var source = Object.audioSource();
        if (source == null) return;
        source.Loop = true;
        if (source.IsPlaying)
        {
            source.UnPause();
            return;
        }

        source.Clip = SoundClip;
        source.Play();
    }
}

/// <summary>The map's music while a season is shown. It is heard from the next start of the music on.</summary>
public sealed class ChangeThemeBGSound : Component
{
    [Names(NameOf.Sound)]
    public string HalloweenBgSound = "", RegularBgSound = "";

    public SoundSource? CurrentAudiosrc;

    protected override void OnCreate()
    {
        CurrentAudiosrc = Object.Get<SoundSource>();
        if (CurrentAudiosrc != null) RegularBgSound = CurrentAudiosrc.Clip;
    }

    protected override void OnEnable()
    {
        EpisodeScreenManager.OnThemeChanged += EpisodeScreenManager_OnThemeChanged;
        EpisodeScreenManager_OnThemeChanged(UserProfile.RunningEvent.Length > 0);
    }

    protected override void OnDisable() => EpisodeScreenManager.OnThemeChanged -= EpisodeScreenManager_OnThemeChanged;

    public void EpisodeScreenManager_OnThemeChanged(bool playHalloweenSound)
    {
        if (CurrentAudiosrc == null) return;
        var chosen = playHalloweenSound && HalloweenBgSound.Length > 0 ? HalloweenBgSound : RegularBgSound;
        CurrentAudiosrc.Clip = AudioReplaceManager.Instance.IsReplacedAudioAvailable(chosen);
        if (CurrentAudiosrc.Clip != chosen && AudioManager.MusicStatus) CurrentAudiosrc.Play();
    }
}

/// <summary>The window in which level makers exchange sounds. In the game itself it only closes. No sample: there is nothing to hear.</summary>
public sealed class ReplaceSounds : Component
{
    public TextView? replaceText;
    public Button? replaceButton;

    /// <summary>Takes the name of a clip and that of the one to be heard instead.</summary>
    public InputField? names;

    protected override void OnEnable()
    {
        var sounds = AudioReplaceManager.Instance;
        (sounds.replace_text, sounds.ReplaceBtn) = (replaceText, replaceButton);
    }

    public void StartReplace()
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(0.5f);
        var clips = names == null ? [] : names.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (Array.Find(clips, clip => !SoundLibrary.Has(clip)) is { } unknown)
        {
            if (replaceText != null) replaceText.Text = $"There is no sound \"{unknown}\"";
            return;
        }

        if (clips is [var clip, var other]) AudioReplaceManager.Instance.dict_AudioToReplace[clip] = other;
        AudioReplaceManager.Instance.StartReplace();
    }

    public void OnClose() => StackManager.instance.Close(Object);
}
