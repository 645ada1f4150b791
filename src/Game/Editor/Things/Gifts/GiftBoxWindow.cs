using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for gift boxes: how many hits open them, and what they hold. Its texts are those that
/// designers have known for years.
/// </summary>
internal sealed class GiftBoxWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        LabelledField(5, 27, "On Board Counter", labelWidth: 115, ref Level.GiftBoxHits, width: 180);
        Label(45, 60, $"Power {ProbabilityText}", width: 150);
        SpecialToggles.Draw(45, 85, Level.GiftBoxSpecials);
        Label(5, 120, "On   Board   Powers", width: 200);
        Field(5, 140, ref Level.GiftBoxSpecialsOnBoard, width: 180);

        if (Button(300, 290, "Reset"))
            OfferSaveThenReset(
                nameof(EditorLevel.GiftBoxHits),
                nameof(EditorLevel.GiftBoxSpecialsOnBoard),
                nameof(EditorLevel.GiftBoxSpecials)
            );
        WindowButton(390, 290, "Menu", EditorWindowId.Extras);
    }
}
