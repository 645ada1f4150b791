using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps the episodes that were added after release.</summary>
public sealed class UpdateManager : Singleton<UpdateManager>
{
    /// <summary>The folder of their files; its stored name once the manager has started.</summary>
    public string DirectoryName = "EpisodeLevels";

    /// <summary>One for each episode number.</summary>
    public List<RuntimeEpisodeDetails> EpisodeDetails = [];

    public static UpdateManager instance => Instance;

    /// <summary>So many levels there are by now.</summary>
    public void CheckForNewEpisode(int NewLevels)
    {
        var key = $"LevelUpdateForVersion_{UserProfile.instance.AppVersion}";
        if (NewLevels > Settings.GetInt(key)) Settings.SetInt(key, NewLevels);
    }

    protected override void OnStart() => DirectoryName = DataEncryptor.GetEncryptedString("Episodelevels");
}
