using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The field of the level editor with the name of the level. It shows the current number if there is no name, unless
/// somebody is about to type one.
/// </summary>
internal sealed class LevelNameField(GameEditor editor)
{
    /// <summary>Whether somebody has just emptied the field, to type another name.</summary>
    private bool isEmptied;

    internal void Draw(float x, float y)
    {
        var isTyping = editor.Object.GetAllInChildren<InputField>().Any(field => field.IsFocused);
        isEmptied &= isTyping && EditedLevel.Name.Length == 0;
        var name = isEmptied ? "" : EditedLevel.NameOrNumber;
        if (!Field(x, y, ref name, width: 65))
            return;
        EditedLevel.SetNameOnly(name);
        isEmptied = name.Length == 0;
    }
}
