using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The field of the <see cref="SmallLevelSelector"/> with the number of the level, which is chosen while it is typed.
/// </summary>
internal sealed class LevelNumberField(SceneObject window)
{
    private const int MaxDigits = 6;

    /// <summary>
    /// What stands in the field while somebody types; it may be no number yet. null while nobody does.
    /// </summary>
    private string? typed;

    internal void Draw(GuiArea area)
    {
        // The window has no other field.
        var isTyping = window.GetAllInChildren<InputField>().Exists(field => field.IsFocused);
        if (!isTyping)
            typed = null;

        var shown = typed ?? Text(UserProfile.CurrentLevel);
        var now = Gui.TextField(area, shown, MaxDigits);
        if (now == shown)
            return;
        typed = now;
        if (int.TryParse(now, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0)
            UserProfile.SetCurrentLevel(number);
    }

    /// <summary>Chooses another level, whatever is being typed.</summary>
    internal void SetLevel(int level)
    {
        typed = null;
        UserProfile.SetCurrentLevel(level);
    }
}
