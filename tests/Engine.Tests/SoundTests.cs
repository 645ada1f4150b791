using Xunit;

namespace Pelloria.Engine.Tests;

public sealed class SoundTests : ContentTest
{
    private readonly Output output = new();
    private readonly SoundSource source;

    public SoundTests()
    {
        foreach (var clip in new[] { "swap", "music" }) Write($"sounds/board/{clip}.txt", "voice sine length=1");
        Stage.Service<SoundService>().Output = output;
        source = new SceneObject("source").Add<SoundSource>();
        source.Clip = "music";
    }

    private sealed class Output : ISoundOutput
    {
        public List<string> Calls { get; } = [];

        public ISoundVoice Play(string clip, float volume, bool loop)
        {
            Calls.Add($"{clip} {volume} {loop}");
            return new Sounding(clip, Calls);
        }
    }

    private sealed class Sounding(string clip, List<string> calls) : ISoundVoice
    {
        public float Volume
        {
            set => calls.Add($"{clip} at {value}");
        }

        public void Pause() => calls.Add($"{clip} paused");

        public void Resume() => calls.Add($"{clip} resumed");

        public void Stop() => calls.Add($"{clip} stopped");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_clip_plays_for_its_length_with_and_without_a_device(bool device)
    {
        if (!device) Stage.Service<SoundService>().Output = null;
        source.PlayDelayed(0.5f);
        Stage.Run(1.4f);
        Assert.True(source.IsPlaying);
        Stage.Run(0.2f);
        Assert.False(source.IsPlaying);
        source.Loop = true;
        source.Play();
        Stage.Run(5);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Sources_control_what_they_play()
    {
        source.Play();
        source.PlayOnce("Swap", 0.5f);
        source.Volume = 0.5f;
        Sounds.Volume = 0;
        Assert.Equal(["music 1 False", "Swap 0.5 False", "music at 0.5", "Swap at 0.25", "music at 0", "Swap at 0"], output.Calls);
        output.Calls.Clear();
        source.Pause();
        Assert.False(source.IsPlaying);
        Stage.Run(3);
        // Losing the focus does not wake what the game has paused.
        Stage.SetFocus(false);
        Stage.SetFocus(true);
        source.UnPause();
        Assert.True(source.IsPlaying);
        source.Object.SetActive(false);
        Assert.Equal(["music paused", "Swap paused", "music resumed", "Swap resumed", "music stopped", "Swap stopped"], output.Calls);
        source.Play();
        source.Object.SetActive(true);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_missing_clip_is_named_once_and_plays_nothing()
    {
        source.PlayOnce("gone");
        source.PlayOnce("gone");
        Assert.False(source.IsPlaying);
        Assert.Equal(["No sound \"gone\""], Lines);
    }
}
