using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Sources play clips on a device, which here only writes down its calls: "music 0.85 False" begins a clip at that
/// volume and without a loop, "music at 0.43" changes its volume.
/// <para>A clip in full volume leaves room for others. A second clip that begins in the same moment has 0.8 of that, and
/// a third one 0.6. A clip that repeats is music, and softer as well.</para>
/// </summary>
public sealed class SoundTests : ContentTest
{
    /// <summary>The volume of music, as <see cref="Loudness"/> takes it.</summary>
    private const float Music = SoundService.MusicBelow;

    private readonly Output output = new();
    private readonly SoundSource source;

    public SoundTests()
    {
        foreach (var clip in new[] { "swap", "music" })
            Write($"sounds/board/{clip}.txt", "voice sine length=1");
        Stage.Service<SoundService>().Output = output;
        source = new SceneObject("source").Add<SoundSource>();
        source.Clip = "music";
    }

    /// <summary>A volume as the device writes it down.</summary>
    /// <param name="share">Of what a clip in full volume has.</param>
    private static string Loudness(float share = 1) => $"{share * SoundService.Headroom:0.##}";

    private sealed class Output : ISoundOutput
    {
        public List<string> Calls { get; } = [];

        public ISoundInstance Play(string clip, float volume, bool loop)
        {
            Calls.Add($"{clip} {volume:0.##} {loop}");
            return new Sounding(clip, Calls);
        }
    }

    private sealed class Sounding(string clip, List<string> calls) : ISoundInstance
    {
        public float Volume
        {
            set => calls.Add($"{clip} at {value:0.##}");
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
        if (!device)
            Stage.Service<SoundService>().Output = null;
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
        Assert.Equal(
            [
                $"music {Loudness()} False",
                $"Swap {Loudness(0.5f * 0.8f)} False",
                $"music at {Loudness(0.5f)}",
                $"Swap at {Loudness(0.5f * 0.5f * 0.8f)}",
                "music at 0",
                "Swap at 0",
            ],
            output.Calls
        );
        source.Pause();
        Assert.False(source.IsPlaying);
        Stage.Run(3);
        output.Calls.RemoveAll(call => call.Contains(" at ") || call.EndsWith("False"));

        // Losing the focus does not wake what the game has paused.
        Stage.SetFocus(false);
        Stage.SetFocus(true);
        source.Resume();
        Assert.True(source.IsPlaying);
        source.Object.SetActive(false);
        Assert.False(source.IsPlaying);
        Stage.Run(0.1f);
        output.Calls.RemoveAll(call => call.Contains(" at "));
        Assert.Equal(
            ["music paused", "Swap paused", "music resumed", "Swap resumed", "music stopped", "Swap stopped"],
            output.Calls
        );
        source.Play();
        source.Object.SetActive(true);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Clips_that_begin_together_are_softer_and_each_sounds_only_once()
    {
        foreach (var clip in new[] { "a", "b", "c" })
            Write($"sounds/{clip}.txt", "voice sine length=1");
        foreach (var clip in new[] { "swap", "a", "A", "swap", "b" })
            source.PlayOnce(clip);
        Stage.Run(0.1f);
        source.PlayOnce("swap");
        string[] expected =
        [
            $"swap {Loudness()} False",
            $"a {Loudness(0.8f)} False",
            $"b {Loudness(0.6f)} False",
            $"swap {Loudness()} False",
        ];
        Assert.Equal(expected, output.Calls);
    }

    [Fact]
    public void Clips_are_not_heard_while_time_runs_ahead()
    {
        source.PlayOnce("swap");
        source.PlayDelayed(2);
        Stage.Run(0.1f);
        var end = Stage.Time + 5;
        Stage.FastForward(() => Stage.Time < end);
        Stage.Step();
        Assert.False(source.IsPlaying);
        Assert.Equal([$"swap {Loudness()} False"], output.Calls);

        // The clip that was playing fades out, without a click.
        Stage.Run(0.1f);
        output.Calls.RemoveAll(call => call.Contains(" at "));
        Assert.Equal([$"swap {Loudness()} False", "swap stopped"], output.Calls);
    }

    [Fact]
    public void Music_comes_and_goes_softly()
    {
        source.Loop = true;
        source.Play();
        Assert.Equal(["music 0 True"], output.Calls);
        Stage.Run(0.5f);
        Assert.Equal($"music at {Loudness(Music)}", output.Calls[^1]);
        Assert.InRange(output.Calls.Count, 10, 20);

        // Paused and wanted again before it has faded away, the music goes on from there.
        source.Pause();
        Stage.Run(0.2f);
        source.Resume();
        Stage.Run(0.5f);
        Assert.DoesNotContain("music paused", output.Calls);
        source.Stop();
        Stage.Run(0.35f);
        Assert.DoesNotContain("music stopped", output.Calls);
        Stage.Run(0.1f);
        Assert.Equal("music stopped", output.Calls[^1]);
    }

    /// <summary>After fading a piece out, the game sets the volume back for the next one.</summary>
    [Fact]
    public void Music_that_was_faded_out_is_not_heard_again()
    {
        source.Loop = true;
        source.Play();
        Stage.Run(0.5f);
        const float faded = 0.1f;
        source.Volume = faded;
        source.Stop();
        source.Volume = 1;
        output.Calls.Clear();
        source.Clip = "swap";
        source.Play();
        Stage.Run(0.5f);
        Assert.Equal($"swap at {Loudness(Music)}", output.Calls.Last(call => call.StartsWith("swap at")));
        Assert.All(output.Calls.Where(call => call.StartsWith("music at")), call =>
            Assert.InRange(float.Parse(call[9..]), 0, float.Parse(Loudness(faded * Music)))
        );
    }

    /// <summary>Windows play a sound as they open. The source that lies below them is not awake yet.</summary>
    [Fact]
    public void A_source_that_is_just_waking_plays()
    {
        var window = new SceneObject("window");
        window.SetActive(false);
        window.Add<Opener>();
        new SceneObject("below", window).Add<SoundSource>();
        window.SetActive(true);
        Assert.Equal([$"swap {Loudness()} False"], output.Calls);
    }

    private sealed class Opener : Component
    {
        protected override void OnEnable() => Object.Find("below")!.Require<SoundSource>().PlayOnce("swap");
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
