using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps bright what a lesson speaks of, while the rest of the screen is dark: lifts panels above the darkness, and
/// puts them back. <see cref="LitCells"/> does so with sweets and tiles.
/// </summary>
internal sealed class LessonLight
{
    /// <summary>What <see cref="TurnOff"/> puts back, and the layers to which it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> brightParts = [];

    /// <summary>Keeps the goals of the level bright, so that the player sees what the swap is good for.</summary>
    public void LightGoals(LevelScreen screen, Board board)
    {
        var head = screen.TopPanel;
        LightPanel(screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent);
        if (board.Goals.IsOpen(Objective.Score) && head != null)
        {
            foreach (var part in (string[])["star-panel", "score", "target"])
                LightPanel(head.Find("Main-Panel/" + part));
        }

        // The time stands on the panel itself, and is only bright together with it.
        if (LevelScreen.IsTimed)
            LightPanel(head);
        if (!board.Boss.IsInLevel)
            return;
        LightPanel(screen.BossObjectiveContainer);
        LightPanel(screen.BossCharacter);
        LightPanel(head == null ? null : head.Find(BossOnScreen.HealthBar));
    }

    /// <summary>Lifts an object above the darkness, with all that belongs to it.</summary>
    public void LightPanel(SceneObject? panel)
    {
        if (panel == null)
            return;
        foreach (var part in panel.SelfAndBelow())
        {
            if (part.Layer == SceneLayers.Lifted)
                continue;
            brightParts.Add((part, part.Layer));
            part.Layer = SceneLayers.Lifted;
        }
    }

    /// <summary>The part is bright already, and goes back to this layer when the light goes off.</summary>
    public void NoteBright(SceneObject part, int layer) => brightParts.Add((part, layer));

    /// <summary>Puts everything that was lit back to its layer.</summary>
    public void TurnOff()
    {
        foreach (var (part, layer) in brightParts)
            if (part != null)
                part.Layer = layer;
        brightParts.Clear();
    }
}
