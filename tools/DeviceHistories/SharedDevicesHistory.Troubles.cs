using Pelloria.Engine;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// What goes wrong on the shared devices: the network fails, the game is killed, its disk is full, and files are lost,
/// damaged or copied to another device.
/// </summary>
public sealed partial class SharedDevicesHistory
{
    /// <summary>Seconds until an answer comes while the network is slow.</summary>
    private const int LongDelay = 3;

    /// <summary>After how many writes a game is killed at the latest. Those that write less often live on.</summary>
    private const int MostWritesBeforeKill = 13;

    private const string CopiedDevice = "c",
        PowersFile = "UserData.xml";

    private static readonly string[] FilesToDamage =
    [
        PowersFile,
        "LevelData.xml",
        "PurchaseDetails.xml",
        "settings.json",
        "social.json",
    ];

    private void DisturbNetwork()
    {
        var failureCount = Chance.Next(4);
        var isSilent = Chance.Next(2) == 0;
        double delay = Chance.Next(2) * LongDelay;
        var failingRequests = Chance.Next(2) == 0 ? "" : "look up PL_UserProfile";
        Game.Fail(failureCount, isSilent, delay, failingRequests);
        Story.Add($"{failureCount} requests fail {failingRequests}, answers take {delay} s");
    }

    /// <summary>
    /// The game ends without warning while it writes. Requests that it has sent may still arrive, but it never hears
    /// their answers.
    /// </summary>
    private void KillWhileWriting()
    {
        var (filesWhenKilled, player) = (PathOf("killed"), CurrentPlayer);
        var writeCount = Chance.Next(1, MostWritesBeforeKill + 1);
        Game.KillAt(writeCount, isHalfway: Chance.Next(3) == 0, copy: filesWhenKilled);
        try
        {
            PayOrChangePlayer();
            Game.LiveOn();
        }
        catch (OperationCanceledException)
        {
            Story.Add("is killed");
            CloseGame();
            Directory.Delete(DeviceFolder, recursive: true);
            Directory.Move(filesWhenKilled, DeviceFolder);
            owners.Paid(player, Device, ReadOrders());
            Open(Device);
        }
    }

    /// <summary>Changes several files that must only ever change together.</summary>
    private void PayOrChangePlayer()
    {
        switch (Chance.Next(4))
        {
            case 0:
                LogOut();
                break;
            case 1:
                Buy();
                break;
            default:
                LogIn(ChoosePlayer());
                break;
        }
    }

    /// <summary>The disk is full for a while, or until the game ends.</summary>
    private void FillDisk()
    {
        Story.Add("the disk is full");
        Game.FillDisk();
        for (var count = Chance.Next(1, 4); count > 0; count--)
            PayOrChangePlayer();
        if (Chance.Next(3) > 0)
        {
            Story.Add("there is room again");
            Game.MakeRoom();
            return;
        }

        CloseGame();
        FullDisk.MakeRoom(DeviceFolder);
        Open(Device);
    }

    private void LoseSettings()
    {
        // Without a social account, which also stands in social.json, nobody could say who has played here.
        if (!Game.HasSocialLogin)
            return;
        Story.Add("the settings are lost");
        CloseGame();
        foreach (var file in Directory.GetFiles(DeviceFolder, "settings.json*"))
            File.Delete(file);
        OpenWithoutSettings();
    }

    private void DamageFile()
    {
        var name = FilesToDamage[Chance.Next(FilesToDamage.Length)];
        var file = Path.Combine(DeviceFolder, name);
        // What the cloud has not heard of would be lost with the file.
        if (!Game.Settle() || !File.Exists(file))
            return;
        CloseGame();
        // The cloud doesn't know the player's powers, so their file keeps its backup.
        if (name != PowersFile && Chance.Next(2) == 0)
        {
            Story.Add($"{name} is lost");
            File.Delete(file);
            File.Delete(SafeFile.BackupOf(file));
        }
        else
        {
            Story.Add($"{name} is damaged");
            File.WriteAllText(file, "?");
        }

        Open(Device);
    }

    /// <summary>The player copies all files to another machine, and uses both from then on.</summary>
    private void CopyDevice()
    {
        if (DeviceNames.Contains(CopiedDevice) || !Players.Contains(CurrentPlayer))
            return;
        // Progress that the cloud has not heard of would count twice, as both devices would send it.
        if (!Game.Settle() || ReadOrders().Any(order => !order.IsFinished))
            return;
        CloseGame();
        Story.Add($"device {Device} is copied");
        Folders.Copy(DeviceFolder, PathOf(CopiedDevice));
        AddCopy(CopiedDevice);
        owners.DeviceWasCopied(Device, CopiedDevice);
        Open(CopiedDevice);
    }
}
