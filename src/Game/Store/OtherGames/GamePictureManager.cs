using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures of one game, of one kind, by the names under which they can be shown.</summary>
public sealed class GamePictures(string gameName, string imageType)
{
    public const string Icon = "Icon", Banner = "Banner";

    public string GameName { get; } = gameName;

    public string Kind { get; } = imageType;

    public List<string> Pictures { get; } = [];
}

/// <summary>
/// Pictures of the games in the player's own file. They come with this game, are laid into the player's folder "Banners" and are
/// read from there, so that others may take their place.
/// </summary>
public sealed partial class GamePictureManager : Singleton<GamePictureManager>
{
    internal const string Folder = "Banners";
    private const float ReadyDelay = 1;
    private const int MostBytes = 4 << 20;

    /// <summary>Which of a game's banners is shown, counted from 1.</summary>
    public static readonly Dictionary<string, int> BannerNumbers = [];

    private bool isReading, hasRemoteChoice;

    public List<GamePictures> AllPictures { get; private set; } = [];

    /// <summary>All pictures of the listed games.</summary>
    public int ListedPictureCount => UserProfile.LocalGames.Sum(game => game.Pictures.Count());

    /// <summary>Pictures can be shown.</summary>
    public bool HasPictures { get; private set; }

    public int LoadedPictureCount => AllPictures.Sum(entry => entry.Pictures.Count);

    public static event Action? OnPicturesReady;

    protected override void OnEnable() => FirebaseController.OnConfigReady += ChooseBanners;

    protected override void OnDisable() => FirebaseController.OnConfigReady -= ChooseBanners;

    /// <summary>A choice from outside is taken once and then kept; until then each game shows its first banner.</summary>
    public void ChooseBanners()
    {
        var remote = FirebaseController.Instance.Config;
        var games = UserProfile.LocalGames;
        if (remote.IsServiceReady && !hasRemoteChoice && games.Count > 0 && Internet.IsReachable)
        {
            hasRemoteChoice = true;
            foreach (var game in games) BannerNumbers[game.GameName] = (int)Math.Clamp(remote.GetLongValue("spotad_banner_" + game.GameName, 1), 1, int.MaxValue);
        }

        foreach (var game in games) BannerNumbers.TryAdd(game.GameName, 1);
    }

    /// <summary>The banner that was chosen for a game; its first one if it has fewer.</summary>
    public string? BannerOf(string gameName)
    {
        var banners = AllPictures.Find(entry => entry.Kind == GamePictures.Banner && entry.GameName == gameName)?.Pictures;
        if (banners is null or []) return null;
        var number = BannerNumbers.GetValueOrDefault(gameName, 1);
        return banners[number <= banners.Count ? number - 1 : 0];
    }

    // ---- The folder ----

    /// <summary>Reads the folder anew, on the worker.</summary>
    public void LoadPictures(string folderName)
    {
        if (!isReading) StartRoutine(Load(folderName));
    }

    private IEnumerator<Wait> Load(string folderName)
    {
        isReading = true;
        var games = UserProfile.LocalGames;
        var folder = Stage.Current.DataFolder is { } data ? Path.Combine(data, folderName) : null;
        var reading = BackgroundWork.Run(() => ReadFolder(folder, [.. games.SelectMany(game => game.Pictures).Where(OtherGame.IsFileName).Distinct().Order(StringComparer.Ordinal)]));
        yield return reading;
        isReading = false;
        List<GamePictures> found = [];
        foreach (var (file, picture) in reading.Result)
        {
            if (games.Find(game => game.Pictures.Contains(file)) is not { } owner) continue;
            var kind = owner.Banners.Contains(file) ? GamePictures.Banner : GamePictures.Icon;
            var entry = found.Find(one => one.GameName == owner.GameName && one.Kind == kind);
            if (entry is null) found.Add(entry = new GamePictures(owner.GameName, kind));
            entry.Pictures.Add(picture);
        }

        AllPictures = found;
        CallLater(nameof(TellPicturesReady), ReadyDelay);
    }

    public void TellPicturesReady()
    {
        HasPictures = true;
        Listeners.Call(OnPicturesReady);
    }

    /// <summary>Whoever puts another picture into the folder sees that one; what is missing or broken there comes from the game.</summary>
    private static List<(string File, string Picture)> ReadFolder(string? folder, string[] files)
    {
        List<(string, string)> found = [];
        var own = ContentFolder.At("data/" + Folder);
        foreach (var file in files)
        {
            var isOld = IsOlder(folder, own, file);
            // An old one stays there: it may be the player's own.
            if (((isOld ? null : Show(folder, file)) ?? Show(own, file, isOld ? null : folder)) is { } picture) found.Add((file, picture));
        }

        return found;
    }

    /// <summary>A newer game has brought another picture since.</summary>
    private static bool IsOlder(string? folder, string own, string file) =>
        folder is not null && new FileInfo(Path.Combine(folder, file)) is { Exists: true } copy && new FileInfo(Path.Combine(own, file)) is { Exists: true } fresh
        && copy.LastWriteTimeUtc < fresh.LastWriteTimeUtc;

    /// <param name="folder">Where the file is.</param>
    /// <param name="file">Its name.</param>
    /// <param name="copyTo">Gets a copy of it.</param>
    private static string? Show(string? folder, string file, string? copyTo = null)
    {
        if (folder is null) return null;
        try
        {
            var path = new FileInfo(Path.Combine(folder, file));
            if (!path.Exists || path.Length > MostBytes) return null;
            var data = File.ReadAllBytes(path.FullName);
            // The file's name comes first: who shows a picture reads from it which game it is.
            var name = PictureCatalog.AddVersion(file, data);
            if (name is not null && copyTo is not null) SafeFile.WriteOver(Path.Combine(copyTo, file), data);
            return name;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{file}: {e.Message}");
            return null;
        }
    }

    /// <summary>It comes with this game.</summary>
    internal static bool IsOwn(string file) => File.Exists(ContentFolder.At($"data/{Folder}/{file}"));

    /// <summary>All pictures are here.</summary>
    public bool HasAllPictures() => ListedPictureCount > 0 && LoadedPictureCount >= ListedPictureCount;
}
