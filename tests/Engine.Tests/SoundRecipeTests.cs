using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Sounds are text files, recipes from which samples are made: a "voice" is a tone or noise, an "instrument" has voices
/// and "play" gives it notes.
/// </summary>
public sealed class SoundRecipeTests : ContentTest
{
    /// <summary>Counts upward crossings of zero: the frequency of a pure tone.</summary>
    private static float Frequency(SoundClip clip, float from, float to)
    {
        var start = (int)(from * SoundClip.SampleRate);
        var end = (int)(to * SoundClip.SampleRate);
        var crossings = 0;
        for (var i = start + 1; i < end; i++)
            if (clip.Samples[i - 1] < 0 && clip.Samples[i] >= 0)
                crossings++;
        return crossings / (to - from);
    }

    private SoundClip Render(string recipe)
    {
        Write("sounds/test.txt", recipe);
        SoundLibrary.ClearCache();
        return SoundLibrary.Render("test")!;
    }

    [Fact]
    public void A_clip_has_the_written_pitch_level_and_length_every_time()
    {
        const string recipe = "level -12\nvoice sine pitch=A4 length=0.5 hold=0.4\nvoice noise volume=0.001 length=0.1";
        var clip = Render(recipe);
        Assert.InRange(Frequency(clip, 0.05f, 0.35f), 435, 445);
        // 12 decibels below the loudest, which is a quarter of it.
        Assert.InRange(clip.Samples.Max() / 32767f, 0.25f, 0.2515f);
        Assert.InRange(clip.Length, 0.45f, 0.5f);
        Assert.Equal(clip.Samples, Render(recipe).Samples);
    }

    [Fact]
    public void Tunes_follow_chords_and_repeat_short_lines()
    {
        // Two beats of half a second: the first half on A3, the second an octave higher; the held voice fills its step.
        var clip = Render(
            "tempo 120\nloop\nchords beats=1: Am Am\ninstrument x\nvoice sine sustain=1 release=0.01\nplay x step=1: 1 4"
        );
        Assert.Equal(1, clip.Length, 3);
        Assert.InRange(Frequency(clip, 0.1f, 0.4f), 216, 224);
        Assert.InRange(Frequency(clip, 0.6f, 0.9f), 434, 446);
        Assert.Equal(1, SoundLibrary.LengthOf("test"), 3);
    }

    /// <summary>
    /// The second note is as high as the second stroke of the first one, but must not reuse its samples.
    /// </summary>
    [Theory]
    [InlineData("pitch=A4", 440, 440)]
    [InlineData("pitch=+12", 1046.5f, 2093)]
    [InlineData("", 523.25f, 1046.5f)]
    public void Each_stroke_is_higher_than_the_one_before(string pitch, float first, float second)
    {
        var clip = Render(
            $"tempo 60\ninstrument x\nvoice sine {pitch} length=0.45 hold=0.4 repeat=2,0.5,12\nplay x step=1: C5 C6"
        );
        float[] expected = [first, 2 * first, second, 2 * second];
        for (var i = 0; i < expected.Length; i++)
            Assert.InRange(
                Frequency(clip, i * 0.5f + 0.05f, i * 0.5f + 0.35f),
                expected[i] * 0.98f,
                expected[i] * 1.02f
            );
    }

    [Fact]
    public void Damaged_lines_are_named_and_the_rest_sounds()
    {
        List<string> lines = [];
        void Listen(LogLevel level, string text) => lines.Add(text);
        Log.Written += Listen;
        var clip = Render("voice sine length=0.2\nvoice violin\nvoice sine pitch=H9 length=x\nplay nobody: C5\nsing");
        Log.Written -= Listen;
        Assert.True(clip.Length > 0.1f);
        Assert.Equal(["2", "3", "4", "5"], lines.Select(l => l.Split(':')[1]).Distinct());
    }

    [Fact]
    public void A_family_is_one_clip_for_each_value()
    {
        Write("sounds/step{n}.txt", "with n=1..3\nvoice sine pitch=+{n*12} length=0.3 hold=0.2");
        SoundLibrary.ClearCache();
        Assert.True(SoundLibrary.Exists("Step3"));
        Assert.False(SoundLibrary.Exists("step4"));
        Assert.InRange(Frequency(SoundLibrary.Render("step1")!, 0.05f, 0.15f), 1030, 1065);
    }
}
