using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>
/// Holds the folder with the player's progress while the game runs. The game does not start if another copy has the
/// folder, if nothing can be written there, or if its files can't be read.
/// </summary>
internal static class ProgressGuard
{
    /// <summary>
    /// The first of all checks: nothing may be touched in the folder of a game that is still running.
    /// </summary>
    internal static Ending RunGame(string folder, StartOptions options)
    {
        SingleInstance? instance;
        try
        {
            instance = SingleInstance.TryAcquire(folder);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Ending.Refuse(options, $"{BuildSettings.GameName} cannot keep your progress in {folder}.\n\n{e.Message}");
        }

        if (instance is null)
        {
            Console.Error.WriteLine($"The game is already running with {folder}");
            return new Ending(ExitCode: 0);
        }

        using (instance)
            return CheckAndRun(folder, options, instance);
    }

    /// <summary>
    /// Runs the game if the player's files can be read. The stage reads them, too, but could tell nobody.
    /// </summary>
    private static Ending CheckAndRun(string folder, StartOptions options, SingleInstance instance)
    {
        // Before the log is opened: the log is one of the files to be erased.
        if (!PlayerErasure.DeleteMarkedData(folder))
            return Ending.Refuse(
                options,
                $"Some of the data that was to be erased is still in {folder}.\n\n{BuildSettings.GameName} starts as soon as it can be deleted."
            );

        using var log = LogFile.Open(folder);
        try
        {
            // Before the files are looked at: this puts the newest ones in their places.
            SafeFile.FinishInterruptedWrite(folder);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Ending.Refuse(
                options,
                $"{BuildSettings.GameName} has not finished saving your progress in {folder}. Another program may be using a file there.\n\n{e.Message}"
            );
        }

        if (PlayerFolder.FindUnreadableFile(folder) is { } forbidden)
            return Ending.Refuse(
                options,
                $"{BuildSettings.GameName} may not read a file of your progress:\n\n{forbidden}\n\nIt starts as soon as your account has the right to read and change this file."
            );
        return new GameRun(options, instance).Run();
    }
}
