/*
 * Exercises window transitions, backdrop fades, sounds and picture lookup on bare scene objects
 * that the tests build themselves, without opening a scene. Animations advance only while the
 * stage runs, so the seconds given to Stage.Run decide what the next assertion sees.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// Small helpers that all windows use: they open and close softly, find pictures and play sounds.
/// </summary>
public sealed class ShellHelperTests : StageTest
{
    [Fact]
    public void A_window_with_a_transition_removes_itself_and_can_be_reopened_in_time()
    {
        // Without a WindowTransition there is nothing to play, and the false result tells the
        // caller so.
        var plain = new SceneObject("plain");
        Assert.False(plain.PlayClosing());

        var window = new SceneObject("window");
        window.Add<WindowTransition>().IsRemovedOnClose = false;
        Assert.True(window.PlayClosing());
        // It opens again before it has closed.
        Stage.Run(0.2f);
        // Reopening 0.2 s into the closing must cancel it; otherwise the next 0.5 s would end with
        // the window switched off.
        window.PlayOpening();
        Stage.Run(0.5f);
        Assert.True(window.ActiveSelf);

        window.PlayClosing();
        Stage.Run(0.5f);
        Assert.False(window.ActiveSelf);
    }

    [Fact]
    public void A_backdrop_fades_out_and_is_hidden()
    {
        var backdrop = new SceneObject("backdrop");
        var picture = backdrop.Add<SpriteView>();
        backdrop.Add<DarknessFade>();
        backdrop.ShowDarkness(0.2f, 0.7f);
        Stage.Run(0.3f);
        Assert.Equal(0.7f, picture.Alpha, 3);

        backdrop.HideDarkness(0.5f);
        // At 0.55 s the 0.5 s fade is over but the object is still active; it is switched off
        // within the next 0.1 s.
        Stage.Run(0.55f);
        Assert.Equal(0, picture.Alpha, 3);
        Assert.True(backdrop.ActiveSelf);
        Stage.Run(0.1f);
        Assert.False(backdrop.ActiveSelf);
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
    public void Pictures_are_found_by_name_with_the_members_of_families()
    {
        Assert.Equal("Candy_3", PictureFolder.FindSprite("Game-Objectives", "Candy_3"));
        Assert.Null(PictureFolder.FindSprite("Game-Objectives", "no such"));
    }
}
