using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads one kind of picture of the maker's other games, such as their icons, and knows which of them are here.
/// </summary>
/// <param name="files">Stores the pictures.</param>
/// <param name="folder">Where they are stored: one of the folders that <see cref="OtherGamesFiles"/> names.</param>
/// <param name="cloudFolder">Where they are in the cloud.</param>
/// <param name="fileOf">The name of a game's picture in both folders.</param>
internal sealed class OtherGamePictures(
    OtherGamesFiles files,
    string folder,
    string cloudFolder,
    Func<OtherGame, string> fileOf
)
{
    /// <summary>One more picture is here, or was found to be here already.</summary>
    internal event Action? PictureReady;

    /// <summary>The names of the pictures that are here and up to date.</summary>
    internal List<string> ReadyFiles { get; } = [];

    /// <summary>Tell which of the stored pictures are out of date.</summary>
    internal PictureDates Dates { get; } = new();

    internal bool AreReady(List<OtherGame> games) => games.TrueForAll(game => ReadyFiles.Contains(fileOf(game)));

    /// <summary>The name by which a game's picture can be shown; null if it is not here.</summary>
    internal string? PictureOf(OtherGame game) => files.NameOf(folder, fileOf(game));

    /// <summary>Reads the stored pictures of some games, and fetches those that are missing or out of date.</summary>
    /// <param name="owner">What is fetched counts only as long as this component is there.</param>
    /// <param name="games">The games whose pictures are wanted.</param>
    /// <param name="pause">Seconds to wait before every second game, so that nothing else in the game has to wait for
    /// the pictures.</param>
    internal IEnumerator<Wait> Download(Component owner, List<OtherGame> games, float pause)
    {
        for (var i = 0; i < games.Count; i++)
        {
            var game = games[i];
            var reading = BackgroundWork.Run(() => files.TryReadPicture(folder, fileOf(game)));
            yield return reading;
            var isStored = reading.Result;
            if (isStored && Dates.IsCurrent(game))
            {
                MarkReady(game);
                continue;
            }

            // Two pictures are fetched at a time.
            var beginsNextTwo = i % 2 == 0;
            if (beginsNextTwo)
                yield return Wait.Seconds(pause);
            Fetch(owner, game);
        }
    }

    /// <summary>Fetches a game's picture, whether or not an older one is here.</summary>
    internal void Fetch(Component owner, OtherGame game)
    {
        OtherGamesCloud.Fetch(cloudFolder, fileOf(game), StoreIfFetched);

        void StoreIfFetched(byte[]? content)
        {
            if (owner != null && content is not null)
                owner.StartRoutine(Store(game, content));
        }
    }

    private IEnumerator<Wait> Store(OtherGame game, byte[] content)
    {
        var storing = BackgroundWork.Run(() => files.TryStorePicture(folder, fileOf(game), content));
        yield return storing;
        if (PictureOf(game) is null)
        {
            Log.Warn($"{folder}/{fileOf(game)} of another game is no picture that can be shown");
            yield break;
        }

        // On a full disk the picture is shown, and fetched again after the next start.
        if (storing.Result)
            Dates.MarkUpToDate(game);
        MarkReady(game);
    }

    private void MarkReady(OtherGame game)
    {
        var file = fileOf(game);
        if (!ReadyFiles.Contains(file))
            ReadyFiles.Add(file);
        PictureReady?.Invoke();
    }
}
