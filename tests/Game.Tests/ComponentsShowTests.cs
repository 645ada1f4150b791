using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The page on which designers find the components that stand ready.</summary>
public sealed partial class ComponentsShowTests : StageTest
{
    [GeneratedRegex(@"(?<!No[\s/]+sample:\s(?:(?!</summary>)[\s\S])*)</summary>\npublic sealed class (\w+)")]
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
            .GetFiles(Path.Combine(SourceCheck.Folder(), "Shell/Components"))
            .SelectMany(file => Class().Matches(File.ReadAllText(file).Replace("\r", "")))
            .Select(found => found.Groups[1].Value);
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
