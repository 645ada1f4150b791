using System.Diagnostics;
using Xunit;

namespace Pelloria.Desktop.Tests;

public sealed class RefusedStartTests
{
    [Fact]
    public void Who_has_no_home_that_can_be_written_reads_why_the_game_does_not_start()
    {
        // No folder can be made below a file.
        AssertRefused(Path.Combine(Environment.ProcessPath!, "home"), "Error: Pelloria cannot keep your progress in ");
    }

    [Fact]
    public void Who_has_a_save_that_cannot_be_finished_reads_why_the_game_does_not_start()
    {
        var home = Directory.CreateTempSubdirectory("pelloria-home-").FullName;
        var data = Path.Combine(home, "Pelloria");
        // A folder can be replaced as little as a file that is held.
        Directory.CreateDirectory(Path.Combine(data, "settings.json"));
        File.WriteAllText(Path.Combine(data, "settings.json.new"), "{}");
        File.WriteAllText(Path.Combine(data, "saving.txt"), "settings.json");
        AssertRefused(home, "Error: Pelloria has not finished saving your progress in ");
        Directory.Delete(home, true);
    }

    private static void AssertRefused(string home, string reason)
    {
        // Elsewhere no variable leads to another home.
        if (!OperatingSystem.IsLinux()) return;
        var start = new ProcessStartInfo("dotnet") { RedirectStandardError = true, UseShellExecute = false };
        foreach (var argument in new[] { Path.Combine(AppContext.BaseDirectory, "Pelloria.dll"), "--after", "1" }) start.ArgumentList.Add(argument);
        start.Environment["XDG_DATA_HOME"] = home;
        using var game = Process.Start(start)!;
        Assert.StartsWith(reason, game.StandardError.ReadToEnd());
        game.WaitForExit();
        Assert.Equal(1, game.ExitCode);
    }
}
