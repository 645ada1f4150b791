using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// Checks that every sound that the game names exists, and that all of them fit together in loudness.
/// </summary>
public sealed partial class SoundLevelTests : StageTest
{
    /// <summary>Decibels. No clip may have a higher peak, or lie outside this range of loudness.</summary>
    private const float HighestPeak = -3.9f,
        Softest = -32,
        Loudest = -10.5f;

    /// <summary>Longer clips are music. They run under everything else, so they must be softer.</summary>
    private const float MusicSeconds = 4,
        LoudestMusic = -17;

    [Fact]
    public void No_clip_is_cut_off_and_none_drowns_the_others()
    {
        // What is wrong in a recipe is logged while it is read, on several threads.
        ConcurrentQueue<string> logged = [];
        Log.Written += Hear;
        var faults = SoundLibrary
            .All.Where(name => !IsInstrument(name))
            .AsParallel()
            .Select(FindFault)
            .OfType<string>()
            .Order()
            .ToList();
        Log.Written -= Hear;
        faults.AddRange(logged);
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Hear(LogLevel level, string text) => logged.Enqueue(text);
    }

    [Fact]
    public void Every_clip_of_the_code_exists()
    {
        // A new component with clips in its fields has to be added here.
        List<string> missing =
        [
            .. ClipsOf(BoardClips.Instance)
                .Concat(ClipsOf(Templates.Load("GamePlay/Pink_BigWorm_4")!.Spawn().Require<BigWorm>()))
                .Concat(ClipsOf(new SceneObject("worm").Add<BigWormSounds>()))
                .Where(clip => !SoundLibrary.Exists(clip)),
        ];

        // Sounds that the code takes from a set, by the names of both.
        foreach (var file in Directory.GetFiles(SourceCheck.Folder(), "*.cs", SearchOption.AllDirectories))
        {
            foreach (Match call in CallOfGetSound().Matches(File.ReadAllText(file)))
            {
                if (!HasSound(call.Groups["set"].Value, call.Groups["name"].Value))
                    missing.Add(call.Value);
            }
        }

        Assert.True(missing.Count == 0, string.Join('\n', missing.Distinct()));
    }

    private static bool HasSound(string set, string name)
    {
        var sounds = Templates.Load("ObjectSound/" + set)?.Spawn();
        return sounds != null && sounds.Require<SoundSet>().GetSound(name) is { } clip && SoundLibrary.Exists(clip);
    }

    /// <returns>What is wrong with a clip; null if nothing is.</returns>
    private static string? FindFault(string name)
    {
        if (SoundLibrary.Render(name) is not { } clip)
            return name + " cannot be made";

        var (peak, loudness) = (clip.Peak, clip.Loudness);
        var loudest = clip.Length > MusicSeconds ? LoudestMusic : Loudest;
        var isFine = peak <= HighestPeak && loudness >= Softest && loudness <= loudest;
        return isFine
            ? null
            : string.Create(CultureInfo.InvariantCulture, $"{name}: peak {peak:0.0} dB, loudness {loudness:0.0} dB");
    }

    /// <summary>Instruments are parts of clips, and are never heard alone.</summary>
    private static bool IsInstrument(string name) => File.Exists(ContentFolder.At($"sounds/instruments/{name}.txt"));

    /// <summary>The names of clips that a component has in its fields.</summary>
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

    /// <summary>Finds calls such as GetSound("Sweet", "fall").</summary>
    [GeneratedRegex("""GetSound\("(?<set>[^"]+)", "(?<name>[^"]+)"\)""")]
    private static partial Regex CallOfGetSound();
}
