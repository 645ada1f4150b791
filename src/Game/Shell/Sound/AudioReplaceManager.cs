using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Clips that are heard instead of others. Taps and the menu's music ask here. The finished game replaces none; those who make
/// levels name pairs to hear how a level sounds with others.
/// </summary>
public sealed class AudioReplaceManager : Singleton<AudioReplaceManager>
{
    /// <summary>In force, by the name of the clip that is replaced.</summary>
    public Dictionary<string, string> Replacements = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Wanted; see <see cref="StartReplace"/>.</summary>
    public Dictionary<string, string> WantedReplacements = [];

    /// <summary>Of the window "AudioReplacer", while it is open.</summary>
    public TextView? ReplaceText;

    public Button? ReplaceButton;

    public string GetClipToPlay(string clip) => Replacements.GetValueOrDefault(clip, clip);

    public void StartReplace()
    {
        if (!GameEditor.IsMakingLevels) return;
        foreach (var (clip, other) in WantedReplacements) Replacements[clip] = other;
        if (ReplaceText != null) ReplaceText.Text = string.Join('\n', Replacements.Select(pair => $"{pair.Key}: {pair.Value}"));
    }
}
