using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads the pictures of some of the maker's other games: those that <see cref="LocalGameList"/> names.
/// <see cref="GamePictureFolder"/> says where they come from, and <see cref="BannerChoice"/> which banner is shown.
/// </summary>
public sealed class GamePictureManager : Singleton<GamePictureManager>
{
    private readonly BannerChoice bannerChoice = new();

    private bool isLoading;

    /// <summary>Empty until <see cref="LoadPictures"/> has done its work.</summary>
    public List<GamePictures> AllPictures { get; private set; } = [];

    /// <summary>How many pictures the player's list of games names.</summary>
    public int ListedPictureCount => LocalGameList.Games.Sum(game => game.Pictures.Count());

    /// <summary>Every listed game can be shown with all its pictures.</summary>
    public bool HasAllPictures
    {
        get
        {
            var loadedPictureCount = AllPictures.Sum(game => game.Banners.Count + game.Icons.Count);
            return loadedPictureCount > 0 && loadedPictureCount >= ListedPictureCount;
        }
    }

    public static event Action? OnPicturesReady;

    protected override void OnEnable() => RemoteConfig.OnFetched += ChooseBanners;

    protected override void OnDisable() => RemoteConfig.OnFetched -= ChooseBanners;

    // ---- Showing them ----

    public GamePictures? PicturesOf(string gameName) => AllPictures.Find(game => game.GameName == gameName);

    /// <summary>Called when the remote configuration or the list of games is here: the choice needs both.</summary>
    public void ChooseBanners() => bannerChoice.ChooseOnce(LocalGameList.Games);

    /// <summary>The banner that is shown for a game; null if there is none.</summary>
    public string? BannerOf(string gameName) =>
        PicturesOf(gameName) is { } pictures ? bannerChoice.BannerOf(pictures) : null;

    /// <summary>Replaces the pale icon of a game by its bright one. Any other picture stays as it is.</summary>
    internal void ShowBrightIcon(ImageView? image)
    {
        if (image == null)
            return;
        var game = AllPictures.Find(pictures => pictures.Icons.Contains(image.Sprite));
        if (game?.BrightIcon is { } brightIcon)
            image.Sprite = brightIcon;
    }

    // ---- Loading them ----

    /// <summary>
    /// Reads all pictures anew, in the background. <see cref="OnPicturesReady"/> tells when that is done.
    /// </summary>
    public void LoadPictures()
    {
        if (!isLoading)
            StartRoutine(Load());
    }

    private IEnumerator<Wait> Load()
    {
        isLoading = true;
        var games = LocalGameList.Games;
        var files = FilesOf(games);
        var playerFolder = GamePictureFolder.PlayerFolder;
        var reading = BackgroundWork.Run(() => GamePictureFolder.ReadAll(playerFolder, files));
        yield return reading;
        isLoading = false;
        AllPictures = GamePictures.GroupByGame(reading.Result, games);
        Listeners.Call(OnPicturesReady);
    }

    private static string[] FilesOf(List<LocalGameEntry> games) =>
        [
            .. games
                .SelectMany(game => game.Pictures)
                .Where(SafeNames.IsFileName)
                .Distinct()
                .Order(StringComparer.Ordinal),
        ];
}
