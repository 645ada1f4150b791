using System.Diagnostics;
using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>The game is killed again and again while it saves: what it had reported as saved must be there.</summary>
public sealed class KilledWriterTests : ProfileTest
{
    private const int Kills = 12;

    [Fact]
    public void A_killed_game_never_loses_more_than_its_last_move()
    {
        Start();
        var chance = new Random(7);
        var problems = 0;
        void Watch(LogLevel level, string text)
        {
            if (level == LogLevel.Error)
                problems++;
        }

        for (var kill = 0; kill < Kills; kill++)
        {
            var saved = 0;
            Log.Written += Watch;
            Restart(() => saved = PlayAndKill(chance.Next(60)));
            Log.Written -= Watch;

            // Each move adds a coin, and writes the number of coins into two other files, too.
            var moves = Wallet.Balance;
            Assert.InRange(moves, saved, saved + 1);
            Assert.Equal(moves, LevelRecords.Road.Max(record => record.LevelScore));
            Assert.Equal(moves, Settings.GetInt("Moves"));
        }

        Assert.Equal(0, problems);
    }

    /// <summary>Lets the game play by itself in another process, and kills it after this time.</summary>
    /// <returns>The last move that the killed game had reported as saved.</returns>
    private int PlayAndKill(int milliseconds)
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true, UseShellExecute = false };
        foreach (var argument in new[] { Path.Combine(AppContext.BaseDirectory, "ProfileDump.dll"), "--play", Folder })
            start.ArgumentList.Add(argument);

        using var game = Process.Start(start)!;
        var saved = game.StandardOutput.ReadLine();
        Thread.Sleep(milliseconds);
        game.Kill();
        // What it had written until then can still be read.
        while (game.StandardOutput.ReadLine() is { } line)
            if (line.Length > 0)
                saved = line;
        game.WaitForExit();
        return int.Parse(saved!, CultureInfo.InvariantCulture);
    }
}
