using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Clips that are heard instead of others. Taps and the menu's music ask here. The finished game replaces none; those who make
/// levels name pairs to hear how a level sounds with others.
/// </summary>
public sealed class AudioReplaceManager : Singleton<AudioReplaceManager>
{
    /// <summary>In force, by the name of the clip that is replaced.</summary>
    public Dictionary<string, string> dict_DownLoadFiles = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Wanted; see <see cref="StartReplace"/>.</summary>
    public Dictionary<string, string> dict_AudioToReplace = [];

    /// <summary>Of the window "AudioReplacer", while it is open.</summary>
    public TextView? replace_text;

    public Button? ReplaceBtn;

    public string IsReplacedAudioAvailable(string clip) => dict_DownLoadFiles.GetValueOrDefault(clip, clip);

    public void StartReplace()
    {
        if (!GameEditor.withCreator) return;
        foreach (var (clip, other) in dict_AudioToReplace) dict_DownLoadFiles[clip] = other;
        if (replace_text != null) replace_text.Text = string.Join('\n', dict_DownLoadFiles.Select(pair => $"{pair.Key}: {pair.Value}"));
    }
}
