using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for colour generators, which spray their colour over sweets.</summary>
internal sealed class ColourGeneratorWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        LabelledField(5, 5, "Count :", labelWidth: 75, ref Level.SprayCounts, width: 50);
        if (Button(150, 285, "Reset"))
            OfferSaveThenReset(nameof(EditorLevel.SprayCounts));
        WindowButton(250, 285, "Menu", EditorWindowId.Extras);
    }
}
