using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>The messages to a player whose progress cannot be saved, such as on a full disk.</summary>
public sealed class SavingWatchTests : WindowPlayTest
{
    private static readonly string Fault = Words.Of("msg_savingStopped");

    private static string Text => Window.Require<CommonPopup>().ContentText!.Text;

    [Fact]
    public void The_player_hears_once_that_nothing_can_be_saved()
    {
        OpenMapWithFullDisk();
        ScreenStack.Instance.RequestCloseTop();
        Settings.SetInt("something", 2);
        Stage.Run(10);
        Assert.Equal("EpisodeScreen", Top);
    }

    /// <summary>A double-click on the cross of the program's window has read nothing.</summary>
    [Fact]
    public void Whoever_leaves_hears_it_again_before_the_game_closes()
    {
        OpenMapWithFullDisk();
        ScreenStack.Instance.RequestCloseTop();
        Assert.False(SaveMonitor.MayClose());
        Stage.Run(0.2f);
        Assert.False(SaveMonitor.MayClose());
        Stage.Run(1);
        Assert.Equal(Fault, Text);
        Assert.True(SaveMonitor.MayClose());
    }

    [Fact]
    public void Whoever_hears_it_first_when_leaving_reads_it_once_and_hears_that_it_works_again()
    {
        OpenMap(level: 5);
        var barrier = FillDisk();
        Settings.SetInt("something", 1);
        Assert.False(SaveMonitor.MayClose());
        Assert.Equal(Fault, Text);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(10);
        Assert.Equal("EpisodeScreen", Top);
        Directory.Delete(barrier);
        UntilMessage();
        Assert.Equal(Words.Of("msg_savingWorks"), Text);
    }

    [Fact]
    public void The_player_hears_that_it_works_again_and_once_more_if_it_fails_again()
    {
        var barrier = OpenMapWithFullDisk();
        ScreenStack.Instance.RequestCloseTop();
        Settings.SetInt("something", 2);
        Directory.Delete(barrier);
        UntilMessage();
        Assert.Equal(Words.Of("msg_savingWorks"), Text);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(10);
        Assert.Equal("EpisodeScreen", Top);
        Assert.Contains("\"something\": 2", File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json")));

        FillDisk();
        Settings.SetInt("something", 3);
        UntilMessage();
        Assert.Equal(Fault, Text);
    }

    [Fact]
    public void Whoever_leaves_hears_it_over_whatever_is_open()
    {
        OpenMapWithFullDisk();
        ScreenStack.Instance.RequestCloseTop();
        var thanks = ScreenStack.Instance.OpenScreen("PurchaseSuccess")!;
        Assert.False(SaveMonitor.MayClose());
        Assert.True(Window.Require<SortingGroup>().Plane > thanks.Require<SortingGroup>().Plane);
        Stage.Run(1.2f);
        Assert.True(SaveMonitor.MayClose());
    }

    [Fact]
    public void A_disk_full_from_the_very_first_start_is_told_of_and_shuts_no_level()
    {
        Restart();
        FillDisk();
        GameStart.Open();
        var player = new SimplePlayer(Stage, Stage.Random);
        // The quickest player imaginable goes on to the window of a level.
        Until(
            () =>
            {
                PlayerFiles.Current.Flush();
                Stage.Run(0.3f);
                player.Act();
                return player.Seen.Contains(ScreenNames.BoostScreen);
            },
            timeout: 300
        );
        Assert.Contains(ScreenNames.CommonPopup, player.Seen);
        Assert.Contains(ScreenNames.BoostScreen, player.Seen);
    }

    /// <summary>The disk fills up while the player is on the map, and the message about it is open.</summary>
    /// <returns>What <see cref="FillDisk"/> has put there.</returns>
    private string OpenMapWithFullDisk()
    {
        OpenMap(level: 5);
        var barrier = FillDisk();
        Settings.SetInt("something", 1);
        UntilMessage();
        Assert.Equal(Fault, Text);
        return barrier;
    }

    /// <summary>
    /// Keeps the settings from being written: a folder lies where the new file would be. Deleting it makes room again.
    /// </summary>
    private string FillDisk()
    {
        PlayerFiles.Current.Flush();
        return Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "settings.json.new")).FullName;
    }

    /// <summary>The disk may take its time, while the game's own time runs faster here than real time.</summary>
    private void UntilMessage() =>
        Until(
            () =>
            {
                PlayerFiles.Current.Flush();
                Thread.Sleep(1);
                return Top == ScreenNames.CommonPopup;
            },
            timeout: 200
        );
}
