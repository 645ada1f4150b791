/*
 * Checks what StartOptions.Read makes of the arguments: a script for the game, full paths of
 * folders, or a FormatException.
 */
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>What can be written behind the program's name when it is started.</summary>
public sealed class StartOptionsTests
{
    [Fact]
    public void Clicks_and_drags_become_a_script_in_the_order_of_their_times()
    {
        var options = StartOptions.Read([
            "--drag",
            "10,20,30,40@2",
            "--click",
            "btn-play@0.5",
            "--click",
            "5,6@0.5",
            "--script",
            "back",
            "--picture",
            "a.png",
        ]);
        // Both clicks at 0.5 keep the order in which they were given, and the drag at 2 comes
        // after a wait of 2 - 0.5 = 1.5, although it was written first. Heights change their sign,
        // and the text of --script goes last.
        Assert.Equal("wait 0.5;tap \"btn-play\";tap \"5,-6\";wait 1.5;drag 10,-20 30,-40;back", options.FullScript());
        // A game that only makes a picture ends after a second.
        Assert.Equal(1, options.LeaveAfter);
    }

    [Fact]
    public void A_slash_behind_a_folder_changes_nothing()
    {
        var options = StartOptions.Read(["--data", "player/", "--creator", "levels/"]);
        Assert.Equal(Path.GetFullPath("player"), options.DataFolder);
        Assert.Equal(Path.GetFullPath("levels"), options.LevelsFolder);
        // Here the slash is the whole path and must stay.
        Assert.Equal(Path.GetFullPath("/"), StartOptions.Read(["--data", "/"]).DataFolder);
    }

    /// <summary>
    /// An option without its value is refused like an unknown one. "/" is a folder, so it serves
    /// for --data but not for a picture or a log, which are files.
    /// </summary>
    [Theory]
    [InlineData("--size", "640")]
    [InlineData("--speed", "0")]
    [InlineData("--seed", "x")]
    [InlineData("--click", "1,2,3")]
    [InlineData("--click", "1,x")]
    [InlineData("--drag", "1,2,3,-4")]
    [InlineData("--nothing", "1")]
    [InlineData("--scene")]
    [InlineData("--data", "")]
    [InlineData("--world", "")]
    [InlineData("--content", "")]
    [InlineData("--creator", "")]
    [InlineData("--picture", "")]
    [InlineData("--picture", "/")]
    [InlineData("--log-sounds", "/")]
    public void Options_that_make_no_sense_are_refused(params string[] arguments) =>
        Assert.Throws<FormatException>(() => StartOptions.Read(arguments));
}
