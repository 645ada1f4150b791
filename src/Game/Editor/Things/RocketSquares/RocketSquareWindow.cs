using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for the small rockets that rocket squares fire: how many, and what they aim at. The
/// box "Update" gives the level such rules of its own. Designers know all texts in this spelling.
/// </summary>
internal sealed class RocketSquareWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>In the order in which levels have their chances.</summary>
    private static readonly string[] Targets = ["Objective", "Powers", "Obstacles", "Candy"];

    internal override void Draw()
    {
        if (Toggle(5, 2, "Update", ref Level.HasRocketSquareRules, width: 80))
        {
            LabelledField(10, 30, "No Of Roccket", labelWidth: 150, ref Level.RocketsOfSquare, width: 20, maxLength: 2);
            Label(10, 60, "Probability", width: 130);
            foreach (var (i, target) in Targets.Index())
            {
                var y = 85 + i * RowHeight;
                Label(10, y, target, width: 80);
                EntryField(90, y, Level.RocketTargetChances, i, width: 60, maxLength: 3);
            }
        }

        WindowButton(210, 5, "Back", EditorWindowId.Extras);
    }
}
