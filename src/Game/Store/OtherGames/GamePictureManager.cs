using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads the pictures of the maker's other games in <see cref="LocalGameList.Games"/>.
/// <see cref="GamePictureFolder"/> says where they come from, and <see cref="BannerChoice"/> which banner is shown.
/// </summary>
public sealed class GamePictureManager : Singleton<GamePictureManager>
{
    private const float ReadyDelay = 1;

    private readonly BannerChoice bannerChoice = new();

    private bool isReading;

    public List<GamePictures> AllPictures { get; private set; } = [];

    /// <summary>The folder has been read, though pictures may be missing in it.</summary>
    public bool HasReadFolder { get; private set; }

    /// <summary>How many pictures the player's file lists.</summary>
    public int ListedPictureCount => LocalGameList.Games.Sum(game => game.Pictures.Count());

    private int LoadedPictureCount => AllPictures.Sum(game => game.Banners.Count + game.Icons.Count);

    /// <summary>The folder need not be read again: it has brought all pictures of the present list.</summary>
    public bool IsUpToDate => LoadedPictureCount == ListedPictureCount;

    public static event Action? OnPicturesReady;

    protected override void OnEnable() => FirebaseController.OnConfigReady += ChooseBanners;

    protected override void OnDisable() => FirebaseController.OnConfigReady -= ChooseBanners;

    /// <summary>Every listed game can be shown with all its pictures.</summary>
    public bool HasAllPictures => HasReadFolder && ListedPictureCount > 0 && LoadedPictureCount >= ListedPictureCount;

    public GamePictures? PicturesOf(string gameName) => AllPictures.Find(game => game.GameName == gameName);

    /// <summary>Called when the remote configuration or the list of games is here: the choice needs both.</summary>
    public void ChooseBanners() => bannerChoice.ChooseOnce(LocalGameList.Games);

    /// <summary>The banner that is shown for a game; null if there is none.</summary>
    public string? BannerOf(string gameName) =>
        PicturesOf(gameName) is { } pictures ? bannerChoice.BannerOf(pictures) : null;

    /// <summary>Replaces the pale icon of a game by its bright one. Any other picture stays as it is.</summary>
    internal void LightUp(ImageView? image)
    {
        if (image == null)
            return;
        var game = AllPictures.Find(pictures => pictures.Icons.Contains(image.Sprite));
        if (game?.BrightIcon is { } brightIcon)
            image.Sprite = brightIcon;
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
        var games = LocalGameList.Games;
        string[] files =
        [
            .. games
                .SelectMany(game => game.Pictures)
                .Where(SafeNames.IsFileName)
                .Distinct()
                .Order(StringComparer.Ordinal),
        ];
        var playerFolder = Stage.Current.DataFolder is { } data ? Path.Combine(data, GamePictureFolder.Name) : null;
        var reading = BackgroundWork.Run(() => GamePictureFolder.ReadAll(playerFolder, files));
        yield return reading;
        isReading = false;
        AllPictures = GamePictures.SortByGame(reading.Result, games);
        CallLater(nameof(TellPicturesReady), ReadyDelay);
    }

    private void TellPicturesReady()
    {
        HasReadFolder = true;
        Listeners.Call(OnPicturesReady);
    }
}
