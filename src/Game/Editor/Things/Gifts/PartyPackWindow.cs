using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for party packs: how many hits open them, and what they hold.</summary>
internal sealed class PartyPackWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        Picture(10, 10, "party-pack");
        Field(50, 10, ref Level.PartyPackHits, width: 100);
        Label(10, 60, "Gift   pack   powers   probability:", width: 400);
        SpecialToggles.Draw(10, 85, Level.PartyPackSpecials);
        Label(10, 180, "On   Board   Powers", width: 400);
        Field(10, 205, ref Level.PartyPackSpecialsOnBoard, width: 170);
        WindowButton(210, 285, "Back", EditorWindowId.Extras);
    }
}
