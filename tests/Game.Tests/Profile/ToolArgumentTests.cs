using System.Diagnostics;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>All tools read what is written after their names in the same way; this one stands for them.</summary>
public sealed class ToolArgumentTests
{
    [Theory]
    // Whoever asks for help gets it, whatever else stands there.
    [InlineData(0, "dotnet run -c Release --project tools/ProfileDump", "--help", "--play", "x")]
    [InlineData(2, "There is no option --paly", "--paly", "x")]
    [InlineData(2, "--play needs FOLDER", "--play")]
    [InlineData(2, "\"two\" is one word too many", "one", "two")]
    [InlineData(2, "There is no player in nowhere", "nowhere")]
    public void What_makes_no_sense_gets_a_sentence_before_any_work(int code, string said, params string[] arguments)
    {
        var start = new ProcessStartInfo(
            "dotnet",
            [Path.Combine(AppContext.BaseDirectory, "ProfileDump.dll"), .. arguments]
        )
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var tool = Process.Start(start)!;
        var output = tool.StandardOutput.ReadToEnd();
        var errors = tool.StandardError.ReadToEnd();
        tool.WaitForExit();

        Assert.Equal(code, tool.ExitCode);
        Assert.Contains(said, code == 0 ? output : errors);
        Assert.Equal("", code == 0 ? errors : output);
    }
}
