using System.Globalization;
using System.Text.Json;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps the progress of an account that leaves this device, and gives it back when the account returns: powers are in no row.</summary>
internal static class LeavingPlayer
{
    internal const string Folder = "left";

    private const string SettingsFile = "settings.json";

    /// <summary>Name, face and the like: they go with the player.</summary>
    private static readonly string[] OwnSettings =
        [UserProfile.NameKey, UserProfile.AvatarKey, SelectAvatar.ChosenKey, UserProfile.OwnNameKey, Faces.OverwriteKey, UserProfile.BuysKey, DataBaseManager.FinishedLevelTournament];

    private static readonly string[] Files = [UserProfile.level_XML_Name, UserProfile.Theme_level_XML_Name, UserProfile.userData_XML_Name, UserProfile.purchaseDetails_XML_Name];

    internal static void KeepFiles(string player)
    {
        if (Stage.Current.DataFolder is not { } data) return;
        PlayerFiles.Current.Flush();
        // The end of the id is enough to tell accounts apart.
        var name = $"{Clock.Utc.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)} {(player.Length > 4 ? player[^4..] : "guest")}";
        var target = Path.Combine(data, Folder, name);
        try
        {
            var older = Find(data, player).ToArray();
            Directory.CreateDirectory(target);
            // The settings come last: with them the folder is complete.
            foreach (var file in Files.Append(SettingsFile))
                if (File.Exists(Path.Combine(data, file))) File.Copy(Path.Combine(data, file), Path.Combine(target, file), true);
            foreach (var folder in older.Where(folder => folder != target)) Directory.Delete(folder, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The files of the account that leaves could not be kept: {e.Message}");
        }
    }

    /// <summary>The documents of a player who has been here before, by the names of their files.</summary>
    internal static IReadOnlyDictionary<string, XDocument>? FilesOf(string player)
    {
        try
        {
            if (NewestOf(player) is not { } folder) return null;
            return Files.Where(file => File.Exists(Path.Combine(folder, file)))
                .ToDictionary(file => file, file => XMLParser.Parse(DataEncryptor.Decrypt(File.ReadAllText(Path.Combine(folder, file)))));
        }
        catch (Exception e)
        {
            Log.Warn($"The files of the account that returns cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>What <see cref="TakeSettings"/> will need. Asked for before the files of a player who returns are forgotten.</summary>
    internal static IReadOnlyDictionary<string, JsonElement> SettingsOf(string player)
    {
        if (NewestOf(player) is not { } folder) return new Dictionary<string, JsonElement>();
        using var settings = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, SettingsFile)));
        return settings.RootElement.EnumerateObject().Where(one => OwnSettings.Contains(one.Name)).ToDictionary(one => one.Name, one => one.Value.Clone());
    }

    /// <summary>Nothing of the player before stays; whoever returns finds all of theirs.</summary>
    internal static void TakeSettings(IReadOnlyDictionary<string, JsonElement> kept)
    {
        foreach (var key in OwnSettings)
        {
            if (!kept.TryGetValue(key, out var value)) Settings.Delete(key);
            else if (value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number)) Settings.SetInt(key, number);
            else Settings.SetText(key, value.ToString());
        }

        UserProfile.instance.TakeIdentity();
    }

    /// <summary>The player has their files again. An old copy must not come back later.</summary>
    internal static void Forget(string player)
    {
        if (Stage.Current.DataFolder is not { } data || !PlayerFiles.Current.Flush()) return;
        try
        {
            foreach (var folder in Find(data, player).ToArray()) Directory.Delete(folder, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Old files of the account that has returned are left: {e.Message}");
        }
    }

    /// <summary>The names of the folders begin with their time.</summary>
    private static string? NewestOf(string player) =>
        Stage.Current.DataFolder is { } data ? Find(data, player).Order(StringComparer.Ordinal).LastOrDefault() : null;

    private static IEnumerable<string> Find(string data, string player)
    {
        var left = Path.Combine(data, Folder);
        return player.Length > 0 && Directory.Exists(left) ? Directory.GetDirectories(left).Where(folder => IsOf(folder, player)) : [];
    }

    private static bool IsOf(string folder, string player)
    {
        var file = Path.Combine(folder, SettingsFile);
        if (!File.Exists(file)) return false;
        try
        {
            using var settings = JsonDocument.Parse(File.ReadAllText(file));
            return settings.RootElement.TryGetProperty(UserProfile.IdKey, out var id) && id.ValueKind == JsonValueKind.String && id.GetString() == player;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            // One damaged folder must not keep anybody from logging in.
            Log.Warn($"{file} cannot be read: {e.Message}");
            return false;
        }
    }
}
