/*
 * Holds the scene of samples against the source code. The test loads the scene, begins each sample
 * and lets all run while it gathers log messages, which must be none. Then it reads the class
 * names from the component sources and compares them with the names that the samples show, leaving
 * out those listed with a reason. A new component therefore needs either a sample or an entry in
 * that list.
 */
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// The scene "Components", in which designers find the components of the game's windows, each with a sample at work.
/// </summary>
public sealed partial class ComponentsShowTests : StageTest
{
    /// <summary>Components without a sample, and why.</summary>
    private static readonly Dictionary<string, string> WithoutSample = new()
    {
        ["BrighteningGameImage"] = "Its pictures come from outside",
        ["CanvasAutoScaler"] = "It changes a whole canvas",
        ["EventMapEffectScale"] = "Only the map of a tournament has such a ground",
        ["HelpScreen"] = "It needs a window",
        ["InvitationControl"] = "Nobody can be invited",
        ["LanguageFlag"] = "No language has a picture yet",
        ["LocaleImage"] = "No picture has a form for a language yet",
        ["MainScreenCanvas"] = "It changes a whole canvas",
        ["PersistentObject"] = "There is no other scene",
        ["SeasonHeader"] = "Without a season it removes itself",
    };

    /// <summary>
    /// Matches only at the start of a line, so nested or indented classes do not count, nor do
    /// those declared with other modifiers, such as partial.
    /// </summary>
    [GeneratedRegex(@"^public sealed class (\w+)", RegexOptions.Multiline)]
    private static partial Regex ClassName();

    [Fact]
    public void Every_component_has_a_sample_that_works_or_a_reason_to_have_none()
    {
        List<string> errors = [];
        Log.Written += Note;
        Scenes.Load("Components");
        Stage.Run(1);

        var samples = Stage.FindAll<ComponentSample>();
        foreach (var sample in samples)
            sample.OnBegin();
        Stage.Run(15);
        // Taken off before the first assertion, since the log is static and a failed assertion
        // would leave the handler on it.
        Log.Written -= Note;

        Assert.Empty(errors);

        var components = Directory
            .GetFiles(Path.Combine(SourceCheck.Folder(), "Shell/Components"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => ClassName().Matches(File.ReadAllText(file)))
            .Select(found => found.Groups[1].Value)
            .ToList();
        var shown = samples.Select(sample => sample.Object.Require("name").Require<TextView>().Text);
        // An exception whose class no longer exists fails here, so the list cannot go stale.
        Assert.Empty(WithoutSample.Keys.Except(components));
        // Both sides are sorted, so order does not matter, but two samples of one name fail.
        Assert.Equal(components.Except(WithoutSample.Keys).Order(), shown.Order());

        void Note(LogLevel level, string text)
        {
            if (level > LogLevel.Info)
                errors.Add(text);
        }
    }
}
