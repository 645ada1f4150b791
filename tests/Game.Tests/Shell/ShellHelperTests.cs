using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// Small helpers that the whole game uses: for numbers, managers, build values, pictures, windows and sounds.
/// </summary>
public sealed class ShellHelperTests : StageTest
{
    private sealed class Keeper : Singleton<Keeper>;

    /// <summary>Sets the values that each build of the game brings with it.</summary>
    private static KeyManager BuildWith(params (string Name, string Value)[] values)
    {
        var keys = KeyManager.Instance;
        keys.AllValues = values.Select(v => new BuildValue { Name = v.Name, Value = v.Value }).ToList();
        return keys;
    }

    [Theory]
    [InlineData("12", 5, 12)]
    [InlineData("abc", 5, 5)]
    [InlineData(null, 1, 1)]
    [InlineData("1.5", -1, -1)]
    [InlineData("99999999999", 3, 3)]
    public void Whole_numbers_never_throw(string? text, int otherwise, int expected) =>
        Assert.Equal(expected, text.ToIntOrDefault(otherwise));

    [Fact]
    public void Decimals_have_a_point_and_no_groups()
    {
        Assert.Equal(1.5f, "1.5".ToFloatOrDefault(0));
        Assert.Equal(7f, "1,5".ToFloatOrDefault(7));
        Assert.Equal("{a=1,b=}", new Dictionary<string, object?> { ["a"] = 1, ["b"] = null }.ToText());
    }

    [Fact]
    public void A_manager_is_found_or_made_and_a_second_one_goes()
    {
        var placed = new SceneObject("somewhere").Add<Keeper>();
        Assert.Same(placed, Keeper.Instance);
        Assert.Equal("Keeper", placed.Object.Name);
        var second = new SceneObject("second");
        second.Add<Keeper>();
        Assert.True(second == null);
        Assert.Same(placed, Keeper.Instance);

        EngineObject.Destroy(placed.Object);
        Assert.NotSame(placed, Keeper.Instance);
        Assert.True(Keeper.Instance.Object.OutlivesScenes);
    }

    [Fact]
    public void Build_values_fall_back_to_defaults()
    {
        // Of two values with the same name the first one counts. "N" is no number, and "T" is empty.
        var keys = BuildWith(("A", " FALSE "), ("A", "true"), ("N", "x"), ("T", ""), ("T2", " kept "));
        Assert.False(keys.GetBool("A", true));
        Assert.Equal(4, keys.GetInt("N", 4));
        Assert.Equal("d", keys.GetText("T", "d"));
        Assert.Equal(" kept ", keys.GetText("T2", ""));
        Assert.True(keys.GetBool("missing", true));
    }

    [Fact]
    public void Switches_take_the_values_of_the_build()
    {
        BuildWith(("AWSSync", "false"), ("showHelp", "false"));
        new SceneObject("GameSwitches").Add<GameSwitches>();
        Assert.False(GameSwitches.IsCloudEnabled);
        Assert.True(GameSwitches.ShowsLessons);
        Assert.Equal(9000, TournamentRepeatTimes.Wait);
    }

    [Fact]
    public void The_shipped_build_values_can_be_read() =>
        Assert.Equal("Google", KeyManager.Instance.GetText("PlatForm", ""));

    [Fact]
    public void Pictures_are_found_by_name_with_the_members_of_families()
    {
        Assert.Equal("Candy_3", PictureFolder.FindSprite("Game-Objectives", "Candy_3"));
        Assert.Null(PictureFolder.FindSprite("Game-Objectives", "no such"));
    }

    [Fact]
    public void A_window_with_a_transition_removes_itself_and_can_be_reopened_in_time()
    {
        var plain = new SceneObject("plain");
        Assert.False(plain.PlayClosing());

        var window = new SceneObject("window");
        window.Add<WindowTransition>().IsRemovedOnClose = false;
        Assert.True(window.PlayClosing());
        // It opens again before it has closed.
        Stage.Run(0.2f);
        window.PlayOpening();
        Stage.Run(0.5f);
        Assert.True(window.ActiveSelf);

        window.PlayClosing();
        Stage.Run(0.5f);
        Assert.False(window.ActiveSelf);
    }

    [Fact]
    public void A_clip_is_played_only_with_a_source_and_sounds_on()
    {
        var player = new SceneObject("player");
        Assert.False(player.PlaySound("tap"));
        player.Add<SoundSource>();
        Assert.False(player.PlaySound(""));
        Assert.True(player.PlaySound("tap"));
        AudioManager.SetSound(false);
        Assert.False(player.PlaySound("tap"));
    }

    [Fact]
    public void A_backdrop_fades_out_and_is_hidden()
    {
        var backdrop = new SceneObject("backdrop");
        var picture = backdrop.Add<SpriteView>();
        backdrop.Add<DarknessFade>();
        backdrop.FadeInAlpha(0.2f, 0.7f);
        Stage.Run(0.3f);
        Assert.Equal(0.7f, picture.Alpha, 3);

        backdrop.FadeOutAlpha(0.5f);
        Stage.Run(0.55f);
        Assert.Equal(0, picture.Alpha, 3);
        Assert.True(backdrop.ActiveSelf);
        Stage.Run(0.1f);
        Assert.False(backdrop.ActiveSelf);
    }
}
