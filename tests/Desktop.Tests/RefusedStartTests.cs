using System.Diagnostics;
using Xunit;

namespace Pelloria.Desktop.Tests;

public sealed class RefusedStartTests
{
    [Fact]
    public void Who_has_no_home_that_can_be_written_reads_why_the_game_does_not_start()
    {
        // Elsewhere no variable leads to another home.
        if (!OperatingSystem.IsLinux()) return;
        var start = new ProcessStartInfo("dotnet") { RedirectStandardError = true, UseShellExecute = false };
        foreach (var argument in new[] { Path.Combine(AppContext.BaseDirectory, "Pelloria.dll"), "--after", "1" }) start.ArgumentList.Add(argument);
        // No folder can be made below a file.
        start.Environment["XDG_DATA_HOME"] = Path.Combine(Environment.ProcessPath!, "home");
        using var game = Process.Start(start)!;
        Assert.StartsWith("Error: Pelloria cannot keep your progress in ", game.StandardError.ReadToEnd());
        game.WaitForExit();
        Assert.Equal(1, game.ExitCode);
    }
}
