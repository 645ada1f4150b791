using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Parts of templates that hide or are heard by themselves after a while.</summary>
public sealed class TimedPartTests : BoardTest
{
    [Fact]
    public void An_effect_gives_itself_back_and_can_fly_again()
    {
        var home = new SceneObject("home");
        var effect = ParticleSpawner.ParticlePool.Spawn("Candy_1", home)!;
        var timer = effect.Add<DespawnAfterDelay>();
        effect.SetActive(false);
        timer.Delay = 2;
        effect.SetActive(true);

        // After half its delay it leaves its home for the pool: the home may be gone before the effect is.
        Stage.Run(1.1f);
        Assert.Same(ParticleSpawner.ParticlePoolRoot, effect.Parent);
        Assert.True(effect.ActiveSelf);
        Stage.Run(1);
        Assert.False(effect.ActiveSelf);

        // The next one who asks gets it.
        Assert.Same(effect, ParticleSpawner.ParticlePool.Spawn("Candy_1", home));
    }

    /// <summary>Half a second after they were shown.</summary>
    [Fact]
    public void Particles_hide_by_themselves_after_each_showing()
    {
        var shown = new SceneObject("shown");
        shown.SetActive(false);
        shown.Add<HideAfterDelay>();
        for (var round = 0; round < 2; round++)
        {
            shown.SetActive(true);
            Stage.Run(0.4f);
            Assert.True(shown.ActiveSelf);
            Stage.Run(0.2f);
            Assert.False(shown.ActiveSelf);
        }
    }

    [Fact]
    public void A_sound_repeats_while_its_object_is_shown()
    {
        List<double> timesHeard = [];
        Stage.Service<SoundService>().Output = new SoundAlarm(() => timesHeard.Add(Math.Round(Stage.Time, 1)));
        var source = new SceneObject("source");
        source.SetActive(false);
        source.Add<SoundSource>();
        var player = source.Add<SoundOnShow>();
        player.Clip = "pop";
        player.StartDelay = 1;
        player.RepeatDelay = 2;

        // Hidden, the object is silent.
        source.SetActive(true);
        Stage.Run(5.5f);
        source.SetActive(false);
        Stage.Run(3);
        Assert.Equal([1, 3, 5], timesHeard);
    }

    /// <summary>After a loud clip she is silent for ten seconds, whether or not she is seen meanwhile.</summary>
    [Fact]
    public void The_hippo_has_her_voice_back_after_she_was_hidden()
    {
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        var hippo = Templates.Load("Figures/Hippo")!.Spawn();
        // Her animation would speak, too.
        hippo.Require<StateAnimator>().Enabled = false;
        var voice = hippo.Require<HippoVoice>();
        voice.PlaySound("happy jump");
        voice.PlaySound("hippo_hello");
        hippo.SetActive(false);
        Stage.Run(11);
        hippo.SetActive(true);
        voice.PlaySound("hippo_hello");
        Assert.Equal(["happy jump", "hippo_hello"], heard);
    }

    [Fact]
    public void A_fish_is_heard_every_second_time()
    {
        var heard = 0;
        Stage.Service<SoundService>().Output = new SoundAlarm(() => heard++);
        var source = new SceneObject("source");
        source.Add<SoundSource>();
        var fish = source.Add<FishSounds>();
        fish.Clip = "pop";
        for (var jump = 0; jump < 4; jump++)
        {
            fish.PlayFishSound();
            Stage.Run(0.1f);
        }

        Assert.Equal(2, heard);
    }

    /// <summary>Tells when a sound is heard, whichever it is.</summary>
    private sealed class SoundAlarm(Action heard) : ISoundOutput
    {
        public ISoundInstance? Play(string clip, float volume, bool loop)
        {
            heard();
            return null;
        }
    }
}
