using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// What goes wrong: the network fails, the game is killed, and the cloud returns to a backup of itself.
/// </summary>
public sealed partial class OnePlayerHistory
{
    /// <summary>Seconds until an answer comes while the network is slow.</summary>
    private const int LongDelay = 12;

    /// <summary>Holds what the cloud knew at an earlier time.</summary>
    private string WorldBackup => PathOf("copy");

    private void LoseOrFindNetwork()
    {
        var switches = Online.Switches;
        switches.IsOffline = !switches.IsOffline;
        Story.Add(switches.IsOffline ? "no network" : "network");
    }

    private void DisturbNetwork()
    {
        var switches = Online.Switches;
        switches.FailuresLeft = Chance.Next(2);
        switches.FailSilently = true;
        switches.Delay = Chance.Next(2) * LongDelay;
        Story.Add($"{switches.FailuresLeft} requests get lost, answers take {switches.Delay} s");
    }

    /// <summary>
    /// The game ends without warning. Requests that it has sent may still arrive, but it never hears their answers.
    /// </summary>
    private void KillGame()
    {
        Story.Add("is killed");
        PlayerFiles.Current.Flush();
        var filesWhenKilled = PathOf("killed");
        Folders.Copy(DeviceFolder, filesWhenKilled);
        // Closing the stage writes files. Those from before take their place.
        CloseAllGames();
        Directory.Delete(DeviceFolder, recursive: true);
        Directory.Move(filesWhenKilled, DeviceFolder);
        Open(Device);
    }

    /// <summary>The cloud returns to a backup of itself, if there is one; if not, one is made.</summary>
    private void BackUpOrRestoreWorld()
    {
        CloseAllGames();
        if (!Directory.Exists(WorldFolder))
            return;
        if (!Directory.Exists(WorldBackup))
        {
            Story.Add("-- the world is copied");
            Folders.Copy(WorldFolder, WorldBackup);
            return;
        }

        Story.Add("-- the world is as it was when it was copied");
        expectedAtEnd.CloudWasRestored();
        Directory.Delete(WorldFolder, recursive: true);
        Directory.Move(WorldBackup, WorldFolder);
    }
}
