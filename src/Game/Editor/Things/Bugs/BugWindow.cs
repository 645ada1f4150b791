using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for good bugs: what they leave behind, and how often they jump.</summary>
internal sealed class BugWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly SurpriseList surprises = new(
        editor.Level,
        GoodSurprises.OfGoodBugs,
        editor.Level.GoodBugSurprises,
        new GuiArea(X: 0, Y: 25, Width: 290, Height: 265)
    );

    internal override void Draw()
    {
        if (Toggle(0, 2, $"Positive Bug {ProbabilityText}", ref Level.HasGoodBugSurprises, width: 170))
            surprises.Draw();
        LabelledField(2, 297, "Pos Bug Move:", labelWidth: 88, ref Level.GoodBugInterval, width: 30, maxLength: 2);
        WindowButton(390, 295, "Menu", EditorWindowId.Extras);
    }
}
