using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>Every clip that the code names is there, and all of them fit together in loudness.</summary>
public sealed partial class SoundLevelTests : StageTest
{
    /// <summary>Decibels. Long clips are music: they run under everything else.</summary>
    private const float HighestPeak = -3.9f,
        Softest = -32,
        Loudest = -10.5f,
        LoudestMusic = -17,
        MusicSeconds = 4;

    [Fact]
    public void No_clip_is_cut_off_and_none_drowns_the_others()
    {
        var faults = SoundLibrary
            .All.Where(name => !IsInstrument(name))
            .AsParallel()
            .Select(Judge)
            .OfType<string>()
            .Order()
            .ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Every_clip_of_the_code_exists()
    {
        List<string> missing =
        [
            .. ClipsOf(BoardClips.Instance)
                .Concat(ClipsOf(new SceneObject("intro").Add<IntroductionSounds>()))
                .Concat(ClipsOf(Templates.Load("GamePlay/Pink_BigWorm_4")!.Spawn().Require<BigWorm>()))
                .Concat(ClipsOf(new SceneObject("worm").Add<BigWormSounds>()))
                .Where(clip => !SoundLibrary.Has(clip)),
        ];
        foreach (var file in Directory.GetFiles(SourceCheck.Folder(), "*.cs", SearchOption.AllDirectories))
            foreach (Match asked in ClipOfSet().Matches(File.ReadAllText(file)))
            {
                var set = Templates.Load("ObjectSound/" + asked.Groups[1].Value)?.Spawn();
                if (
                    set == null
                    || set.Require<SoundSet>().GetSound(asked.Groups[2].Value) is not { } clip
                    || !SoundLibrary.Has(clip)
                )
                    missing.Add(asked.Value);
            }

        Assert.True(missing.Count == 0, string.Join('\n', missing.Distinct()));
    }

    private static string? Judge(string name)
    {
        if (SoundLibrary.Render(name) is not { } clip)
            return name + " cannot be made";
        var (peak, loudness) = (clip.Peak, clip.Loudness);
        var loudest = clip.Length > MusicSeconds ? LoudestMusic : Loudest;
        return peak <= HighestPeak && loudness >= Softest && loudness <= loudest
            ? null
            : string.Create(CultureInfo.InvariantCulture, $"{name}: peak {peak:0.0} dB, loudness {loudness:0.0} dB");
    }

    private static bool IsInstrument(string name) => File.Exists(ContentFolder.At($"sounds/instruments/{name}.txt"));

    private static IEnumerable<string> ClipsOf(Component bank) =>
        bank.GetType()
            .GetFields()
            .SelectMany(field =>
                field.GetValue(bank) switch
                {
                    string clip => [clip],
                    List<string> clips => clips,
                    _ => Enumerable.Empty<string>(),
                }
            );

    [GeneratedRegex("""GetSound\("([^"]+)", "([^"]+)"\)""")]
    private static partial Regex ClipOfSet();
}
