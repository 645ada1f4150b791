namespace Pelloria.Game;

/// <summary>Keeps the episodes that were added after release.</summary>
public sealed class UpdateManager : Singleton<UpdateManager>
{
    /// <summary>The folder of their files; its stored name once the manager has started.</summary>
    public string DirectoryName = "EpisodeLevels";

    /// <summary>One for each episode number.</summary>
    public List<RuntimeEpisodeDetails> EpisodeDetails = [];

    public static UpdateManager instance => Instance;

    protected override void OnStart() => DirectoryName = DataEncryptor.GetEncryptedString("Episodelevels");
}
