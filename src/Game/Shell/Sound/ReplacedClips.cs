namespace Pelloria.Game;

/// <summary>
/// Knows which clips are heard instead of others. Only the sound of taps and the music of menu and map ask here. The
/// finished game replaces none; those who make levels do it in the <see cref="AudioReplaceWindow"/>, to try out other
/// clips.
/// </summary>
public sealed class ReplacedClips : Singleton<ReplacedClips>
{
    private readonly Dictionary<string, string> replacements = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>By the name of the clip that is replaced.</summary>
    public IReadOnlyDictionary<string, string> Replacements => replacements;

    public string GetClipToPlay(string clip) => replacements.GetValueOrDefault(clip, clip);

    public void Replace(string clip, string other) => replacements[clip] = other;
}
