namespace Pelloria.Game;

/// <summary>Clips that are heard instead of others, by the name of the one they replace. None in the finished game.</summary>
public sealed class AudioReplaceManager : Singleton<AudioReplaceManager>
{
    public Dictionary<string, string> dict_DownLoadFiles = [];

    public string IsReplacedAudioAvailable(string clip) => dict_DownLoadFiles.GetValueOrDefault(clip, clip);
}
