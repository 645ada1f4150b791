using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps the progress of an account that leaves this device: nothing a player has reached is thrown away.</summary>
internal static class LeavingPlayer
{
    internal const string Folder = "left";

    private static readonly string[] Files = [UserProfile.level_XML_Name, UserProfile.Theme_level_XML_Name, UserProfile.userData_XML_Name, UserProfile.purchaseDetails_XML_Name, "settings.json"];

    internal static void KeepFiles(string player)
    {
        if (Stage.Current.DataFolder is not { } data) return;
        PlayerFiles.Current.Flush();
        // The end of the id is enough to tell accounts apart.
        var name = $"{Clock.Utc.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)} {(player.Length > 4 ? player[^4..] : "guest")}";
        var target = Path.Combine(data, Folder, name);
        try
        {
            Directory.CreateDirectory(target);
            foreach (var file in Files)
                if (File.Exists(Path.Combine(data, file))) File.Copy(Path.Combine(data, file), Path.Combine(target, file), true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The files of the account that leaves could not be kept: {e.Message}");
        }
    }
}
