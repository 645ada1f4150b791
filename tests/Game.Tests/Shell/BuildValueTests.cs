using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Each build of the game brings values with it, such as the store that it is made for.</summary>
public sealed class BuildValueTests : StageTest
{
    [Fact]
    public void Build_values_fall_back_to_defaults()
    {
        // Of two values with the same name the first one counts. "N" is no number, and "T" is empty.
        var keys = BuildWith(("A", " FALSE "), ("A", "true"), ("N", "x"), ("T", ""), ("T2", " kept "));
        Assert.False(keys.GetBool("A", true));
        Assert.Equal(4, keys.GetInt("N", 4));
        Assert.Equal(0.5f, keys.GetFloat("N", 0.5f));
        Assert.Equal("d", keys.GetText("T", "d"));
        Assert.Equal(" kept ", keys.GetText("T2", ""));
        Assert.True(keys.GetBool("missing", true));
        Assert.Equal("none", keys.GetPluginKey("ads", "id", "none"));
    }

    [Fact]
    public void Switches_take_the_values_of_the_build()
    {
        const int wait = 5000;
        BuildWith(("AWSSync", "false"), ("LT_RepeatModeStartSeconds", $"{wait}"));
        new SceneObject("GameSwitches").Add<GameSwitches>();
        Assert.False(GameSwitches.IsCloudEnabled);
        Assert.True(GameSwitches.ShowsLessons);
        Assert.Equal(TimeSpan.FromSeconds(wait), TournamentRepeatTimes.Wait);
    }

    [Fact]
    public void The_shipped_build_values_can_be_read() =>
        Assert.Equal("Google", BuildSettings.Instance.GetText("PlatForm", ""));

    /// <summary>Sets the values that each build of the game brings with it.</summary>
    private static BuildSettings BuildWith(params (string Name, string Value)[] values)
    {
        var keys = BuildSettings.Instance;
        keys.AllValues = values.Select(v => new BuildValue { Name = v.Name, Value = v.Value }).ToList();
        return keys;
    }
}
