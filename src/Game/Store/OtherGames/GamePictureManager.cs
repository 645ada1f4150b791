using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads the pictures of the maker's other games that the player's own file lists. They come with this game and are
/// copied into the folder "Banners" of the player's data. Whoever replaces a picture there sees that one, until a newer
/// version of the game brings another.
/// </summary>
public sealed partial class GamePictureManager : Singleton<GamePictureManager>
{
    internal const string Folder = "Banners";
    private const float ReadyDelay = 1;
    private const int MostBytes = 4 << 20;

    /// <summary>Which of a game's banners is shown, by the game's name. The first one is number 1.</summary>
    public static readonly Dictionary<string, int> BannerNumbers = [];

    private bool isReading;

    /// <summary>The remote configuration has said which banner each game shows.</summary>
    private bool hasRemoteChoice;

    public List<GamePictures> AllPictures { get; private set; } = [];

    /// <summary>The folder has been read, though pictures may be missing in it.</summary>
    public bool HasReadFolder { get; private set; }

    /// <summary>How many pictures the player's file lists.</summary>
    public int ListedPictureCount => UserProfile.LocalGames.Sum(game => game.Pictures.Count());

    private int LoadedPictureCount => AllPictures.Sum(game => game.Banners.Count + game.Icons.Count);

    /// <summary>The folder need not be read again: it has brought all pictures of the present list.</summary>
    public bool IsUpToDate => LoadedPictureCount == ListedPictureCount;

    public static event Action? OnPicturesReady;

    protected override void OnEnable() => FirebaseController.OnConfigReady += ChooseBanners;

    protected override void OnDisable() => FirebaseController.OnConfigReady -= ChooseBanners;

    public bool HasAllPictures() => ListedPictureCount > 0 && LoadedPictureCount >= ListedPictureCount;

    public GamePictures? PicturesOf(string gameName) => AllPictures.Find(game => game.GameName == gameName);

    // ---- Which banner ----

    /// <summary>
    /// Takes the choice of the remote configuration, once in a session. Until it is there, each game shows its first
    /// banner.
    /// </summary>
    public void ChooseBanners()
    {
        var remote = FirebaseController.Instance.Config;
        var games = UserProfile.LocalGames;
        if (remote.IsServiceReady && !hasRemoteChoice && games.Count > 0 && Internet.IsReachable)
        {
            hasRemoteChoice = true;
            foreach (var game in games)
                BannerNumbers[game.GameName] = (int)
                    Math.Clamp(remote.GetLongValue("spotad_banner_" + game.GameName, 1), 1, int.MaxValue);
        }

        foreach (var game in games)
            BannerNumbers.TryAdd(game.GameName, 1);
    }

    /// <summary>The banner that was chosen for a game, or its first one if it has fewer; null if it has none.</summary>
    public string? BannerOf(string gameName)
    {
        if (PicturesOf(gameName)?.Banners is not { Count: > 0 } banners)
            return null;
        var number = BannerNumbers.GetValueOrDefault(gameName, 1);
        return number <= banners.Count ? banners[number - 1] : banners[0];
    }

    // ---- Reading the folder ----

    /// <summary>
    /// Reads the folder anew, in the background. <see cref="OnPicturesReady"/> tells when that is done.
    /// </summary>
    public void LoadPictures()
    {
        if (!isReading)
            StartRoutine(Load());
    }

    private IEnumerator<Wait> Load()
    {
        isReading = true;
        var games = UserProfile.LocalGames;
        string[] files =
        [
            .. games
                .SelectMany(game => game.Pictures)
                .Where(OtherGame.IsFileName)
                .Distinct()
                .Order(StringComparer.Ordinal),
        ];
        var folder = Stage.Current.DataFolder is { } data ? Path.Combine(data, Folder) : null;
        var reading = BackgroundWork.Run(() => ReadFolder(folder, files));
        yield return reading;
        isReading = false;
        AllPictures = SortByGame(reading.Result, games);
        CallLater(nameof(TellPicturesReady), ReadyDelay);
    }

    private static List<GamePictures> SortByGame(
        List<(string File, string Picture)> pictures,
        List<LocalGameEntry> games
    )
    {
        List<GamePictures> sorted = [];
        foreach (var (file, picture) in pictures)
        {
            if (games.Find(game => game.Pictures.Contains(file)) is not { } owner)
                continue;
            var entry = sorted.Find(game => game.GameName == owner.GameName);
            if (entry is null)
                sorted.Add(entry = new GamePictures(owner.GameName));
            (owner.Banners.Contains(file) ? entry.Banners : entry.Icons).Add(picture);
        }

        return sorted;
    }

    private void TellPicturesReady()
    {
        HasReadFolder = true;
        Listeners.Call(OnPicturesReady);
    }

    /// <param name="playerFolder">Null if nothing is stored.</param>
    /// <param name="files">The wanted files. Those that are missing or broken in both folders are missing in the
    /// result, too.</param>
    private static List<(string File, string Picture)> ReadFolder(string? playerFolder, string[] files)
    {
        List<(string, string)> found = [];
        var gameFolder = ContentFolder.At("data/" + Folder);
        foreach (var file in files)
        {
            // Though it is passed over, an older file is not replaced: the player may have put it there.
            var isOld = IsOlder(playerFolder, gameFolder, file);
            var picture = isOld
                ? ReadPicture(gameFolder, file)
                : ReadPicture(playerFolder, file) ?? ReadPicture(gameFolder, file, copyTo: playerFolder);
            if (picture is not null)
                found.Add((file, picture));
        }

        return found;
    }

    /// <summary>Whether the player's folder has a picture of which the game has brought a newer one since.</summary>
    private static bool IsOlder(string? playerFolder, string gameFolder, string file)
    {
        if (playerFolder is null)
            return false;
        var stored = new FileInfo(Path.Combine(playerFolder, file));
        var fresh = new FileInfo(Path.Combine(gameFolder, file));
        return stored.Exists && fresh.Exists && stored.LastWriteTimeUtc < fresh.LastWriteTimeUtc;
    }

    /// <summary>Reads a picture file, so that it can be shown.</summary>
    /// <param name="folder">The folder of the file; null if nothing is stored.</param>
    /// <param name="file">Its name there.</param>
    /// <param name="copyTo">A folder that gets a copy of it.</param>
    /// <returns>The name by which it can be shown; null if there is no such picture.</returns>
    private static string? ReadPicture(string? folder, string file, string? copyTo = null)
    {
        if (folder is null)
            return null;
        try
        {
            var path = new FileInfo(Path.Combine(folder, file));
            if (!path.Exists || path.Length > MostBytes)
                return null;
            var data = File.ReadAllBytes(path.FullName);
            var name = PictureCatalog.AddVersion(file, data);
            if (name is not null && copyTo is not null)
                SafeFile.WriteOver(Path.Combine(copyTo, file), data);
            return name;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{file}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// Whether a file in the player's folder came with this game. When players erase their data, only such files are
    /// deleted.
    /// </summary>
    internal static bool IsOwn(string file) => File.Exists(ContentFolder.At($"data/{Folder}/{file}"));
}
