using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads the pictures of the maker's other games in <see cref="OtherGameList.Games"/>, and knows which banner of
/// each game is shown. <see cref="GamePictureFolder"/> says where the pictures come from.
/// </summary>
public sealed class GamePictureManager : Singleton<GamePictureManager>
{
    private const float ReadyDelay = 1;

    private bool isReading;

    public List<GamePictures> AllPictures { get; private set; } = [];

    /// <summary>The folder has been read, though pictures may be missing in it.</summary>
    public bool HasReadFolder { get; private set; }

    /// <summary>How many pictures the player's file lists.</summary>
    public int ListedPictureCount => OtherGameList.Games.Sum(game => game.Pictures.Count());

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
    /// Which of a game's banners is shown, by the game's name; the first one is number 1. Null until the remote
    /// configuration has chosen, which happens once a session. Until then each game shows its first banner.
    /// </summary>
    private Dictionary<string, int>? bannerNumbers;

    /// <summary>Called when the remote configuration or the list of games is here: the choice needs both.</summary>
    public void ChooseBanners()
    {
        var games = OtherGameList.Games;
        var isConfigReady = FirebaseController.Instance.Config.IsServiceReady && Internet.IsReachable;
        if (bannerNumbers is not null || games.Count == 0 || !isConfigReady)
            return;
        bannerNumbers = [];
        foreach (var game in games)
            bannerNumbers[game.GameName] = RemoteNumberOf(game.GameName);
    }

    private static int RemoteNumberOf(string gameName)
    {
        var number = FirebaseController.Instance.Config.GetLongValue("spotad_banner_" + gameName, 1);
        return (int)Math.Clamp(number, 1, int.MaxValue);
    }

    /// <summary>The banner that was chosen for a game, or its first one if it has fewer; null if it has none.</summary>
    public string? BannerOf(string gameName)
    {
        if (PicturesOf(gameName)?.Banners is not { Count: > 0 } banners)
            return null;
        var number = bannerNumbers?.GetValueOrDefault(gameName, 1) ?? 1;
        return number <= banners.Count ? banners[number - 1] : banners[0];
    }

    // ---- Loading ----

    /// <summary>
    /// Reads all pictures anew, in the background. <see cref="OnPicturesReady"/> tells when that is done.
    /// </summary>
    public void LoadPictures()
    {
        if (!isReading)
            StartRoutine(Load());
    }

    private IEnumerator<Wait> Load()
    {
        isReading = true;
        var games = OtherGameList.Games;
        string[] files =
        [
            .. games
                .SelectMany(game => game.Pictures)
                .Where(OtherGame.IsFileName)
                .Distinct()
                .Order(StringComparer.Ordinal),
        ];
        var playerFolder = Stage.Current.DataFolder is { } data ? Path.Combine(data, GamePictureFolder.Name) : null;
        var reading = BackgroundWork.Run(() => GamePictureFolder.ReadAll(playerFolder, files));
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
        Dictionary<string, GamePictures> sorted = [];
        foreach (var (file, picture) in pictures)
        {
            if (games.Find(game => game.Pictures.Contains(file)) is not { } owner)
                continue;
            sorted.TryAdd(owner.GameName, new GamePictures(owner.GameName));
            var ofGame = sorted[owner.GameName];
            if (owner.Banners.Contains(file))
                ofGame.Banners.Add(picture);
            else
                ofGame.Icons.Add(picture);
        }

        return [.. sorted.Values];
    }

    private void TellPicturesReady()
    {
        HasReadFolder = true;
        Listeners.Call(OnPicturesReady);
    }
}
