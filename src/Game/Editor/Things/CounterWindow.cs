using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for what counters leave behind when they have reached 0.</summary>
internal sealed class CounterWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>
    /// The numbers that documents have for the directions of stones. The game takes 0 for vertical, too.
    /// </summary>
    private const int Horizontal = 1,
        Vertical = 2;

    /// <summary>Where the half for big counters begins.</summary>
    private const float Right = 270;

    private readonly SurpriseList surprises = new(
        editor.Level,
        Obstacles.OfCounters,
        editor.Level.CounterSurprises,
        new GuiArea(X: 0, Y: 30, Width: 240, Height: 260)
    );

    internal override void Draw()
    {
        if (Toggle(0, 5, $"Counter Object {ProbabilityText}", ref Level.HasCounterSurprises, width: 200))
            surprises.Draw();

        Label(Right, 5, $"Big Counter Object {ProbabilityText}", width: 200);
        StoneDirectionRow(25, "Horizontal", Level.StoneDirections[Horizontal]);
        StoneDirectionRow(50, VerticalText, Level.StoneDirections[Vertical]);
        WindowButton(390, 295, "Back", EditorWindowId.Extras);
    }

    /// <summary>How often big counters lay their stones in this direction.</summary>
    private static void StoneDirectionRow(float y, string text, ChanceSettings direction)
    {
        if (Toggle(Right, y, text, ref direction.IsOn, width: 100))
            LabelledField(Right + 110, y, "Prob", labelWidth: 35, ref direction.Percentage, width: 60, maxLength: 3);
    }
}
