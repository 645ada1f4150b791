using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window in which those who make levels let one sound be heard instead of another. In the game itself it exchanges
/// nothing. Its template is "AudioReplacer".
/// </summary>
public sealed class AudioReplaceWindow : Component
{
    /// <summary>Shows what is exchanged, or what is wrong.</summary>
    public TextView? ReplaceText;

    /// <summary>
    /// Takes two names of clips, divided by a space: the one that is replaced, and the one that is heard instead.
    /// </summary>
    public InputField? ClipNames;

    public void StartReplace()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        var clips = ClipNames == null ? [] : ClipNames.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var unknown = Array.Find(clips, clip => !SoundLibrary.Exists(clip));
        if (unknown is not null)
            Say($"There is no sound \"{unknown}\"");
        else if (GameEditor.IsMakingLevels)
            Replace(clips);
    }

    /// <summary>Without two names it only shows what is exchanged already.</summary>
    private void Replace(string[] clips)
    {
        var sounds = ReplacedClips.Instance;
        if (clips is [var clip, var other])
            sounds.Replace(clip, other);
        Say(string.Join('\n', sounds.Replacements.Select(pair => $"{pair.Key}: {pair.Value}")));
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    private void Say(string text)
    {
        if (ReplaceText != null)
            ReplaceText.Text = text;
    }
}
