using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>
/// Where the program starts: runs the game, or whatever else its options ask for, and tells players why the game cannot
/// start.
/// </summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        SystemCiphers.AcceptNewer();
        SystemMemory.ReleaseLargeBlocks();
        Log.Written += static (level, text) =>
            Console.Error.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}");
        if (arguments.Any(option => option is "--help" or "-h"))
        {
            Console.Write(StartHelp.Text);
            return 0;
        }

        try
        {
            return arguments is [SoundCommands.RenderSound, ..] ? SoundCommands.Render(arguments) : RunGame(arguments);
        }
        // "when" has to decide, not the catch block: that would leave RunGame first, and so close the log file before
        // an unexpected fault is in it.
        catch (FormatException e) when (arguments.Length > 0 && !HasRunFrame)
        {
            // A mistyped option.
            Console.Error.WriteLine(e.Message);
            return 2;
        }
    }

    private static int RunGame(string[] arguments)
    {
        var options = StartOptions.Read(arguments);
        if (options.ContentFolder is { } folderOfContent)
            ContentFolder.Root = folderOfContent;
        var ending = options.ProgressFolder is { } folder
            ? ProgressGuard.RunGame(folder, options)
            : new GameRun(options, instance: null).Run();

        // The player's folder is free again by now, so the game can be started anew while this message is open.
        if (ending.Refusal is { } reason)
            SystemMessage.ShowError(BuildSettings.GameName, reason);
        if (ending.ShouldRestart)
            Restart(arguments);
        return ending.ExitCode;
    }

    /// <summary>From then on, a format that cannot be read is a fault of the game, not of its options.</summary>
    private static bool HasRunFrame => Stage.CurrentOrNone is { Frame: > 1 };

    private static void Restart(string[] arguments)
    {
        var program = new ProcessStartInfo(Environment.ProcessPath!, arguments) { UseShellExecute = false };
        Process.Start(program)?.Dispose();
    }
}
