using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The page on which designers find the components that stand ready.</summary>
public sealed partial class ComponentsShowTests : StageTest
{
    /// <summary>Components that the page cannot show, and why.</summary>
    private static readonly Dictionary<string, string> WithoutSample = new()
    {
        ["AnimatedLogoLoader"] = "It would leave the scene",
        ["BrighteningGameImage"] = "Its pictures come from outside",
        ["ButtonImages"] = "It shows nothing itself",
        ["CanvasAutoScaler"] = "It changes a whole canvas",
        ["EventMapEffectScale"] = "Only the map of an event has such a ground",
        ["ExtraMovesPanel"] = "Nothing of it can be seen",
        ["FpsDisplay"] = "Nothing of it can be seen",
        ["HelpScreen"] = "It needs a window",
        ["InvitationControl"] = "Nobody can be invited",
        ["LanguageFlag"] = "No language has a picture yet",
        ["LevelScreenMarker"] = "Nothing of it can be seen",
        ["LevelTipReader"] = "Nothing of it can be seen",
        ["Line"] = "Nothing of it can be seen",
        ["LoadingBarScreen"] = "It would leave the scene",
        ["LocaleImage"] = "No picture has a form for a language yet",
        ["MainScreenCanvas"] = "It changes a whole canvas",
        ["ParticleSorting"] = "Nothing of it can be seen",
        ["PersistentObject"] = "There is no other scene",
        ["SeasonHeader"] = "Without a season it removes itself",
    };

    [GeneratedRegex(@"^public sealed class (\w+)", RegexOptions.Multiline)]
    private static partial Regex Class();

    [Fact]
    public void Every_component_in_the_box_is_at_work_or_says_why_not()
    {
        List<string> errors = [];
        Log.Written += Note;
        Scenes.Load("Components");
        Stage.Run(1);
        var samples = Stage.FindAll<ComponentSample>();
        foreach (var sample in samples)
            sample.OnBegin();
        Stage.Run(15);
        Log.Written -= Note;

        Assert.Empty(errors);
        var ready = Directory
            .GetFiles(Path.Combine(SourceCheck.Folder(), "Shell/Components"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Class().Matches(File.ReadAllText(file)))
            .Select(found => found.Groups[1].Value)
            .Except(WithoutSample.Keys);
        Assert.Equal(
            ready.Order(),
            samples.Select(sample => sample.Object.Require("name").Require<TextView>().Text).Order()
        );

        void Note(LogLevel level, string text)
        {
            if (level > LogLevel.Info)
                errors.Add(text);
        }
    }
}
