using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for what candy bags hold.</summary>
internal sealed class CandyBagWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        Label(10, 50, "Candybag powers", width: 200);
        SpecialToggles.Draw(45, 77, Level.CandyBagSpecials);
        if (Button(340, 260, "Reset"))
            OfferSaveThenReset(nameof(EditorLevel.CandyBagSpecials));
        WindowButton(340, 285, "Back", EditorWindowId.Extras);
    }
}
