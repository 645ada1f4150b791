using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps bright what a step of a lesson is about, while the rest of the screen is dark: moves it to the layer above the
/// darkness, and puts it back later.
/// </summary>
internal sealed class LessonLight
{
    /// <summary>What <see cref="TurnOff"/> puts back, and the layers to which it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> brightParts = [];

    /// <summary>Keeps the goals of the level bright, so that the player sees what the swap is good for.</summary>
    internal void LightGoals(LevelScreen screen, Board board)
    {
        var head = screen.TopPanel;
        Light(screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent);
        if (board.Goals.IsOpen(Objective.Score) && head != null)
        {
            foreach (var part in (string[])["star-panel", "score", "target"])
                Light(head.Find("Main-Panel/" + part));
        }

        // The time stands on the panel itself, and is only bright together with it.
        if (LevelScreen.IsTimed)
            Light(head);
        if (board.Boss.IsInLevel)
            LightBoss(screen);
    }

    private void LightBoss(LevelScreen screen)
    {
        Light(screen.BossObjectiveContainer);
        Light(screen.BossCharacter);
        Light(screen.TopPanel == null ? null : screen.TopPanel.Find(BossOnScreen.HealthBar));
    }

    /// <summary>
    /// Keeps the sweets and tiles bright that the step names, with jelly, covers and the like on these tiles. Sweets
    /// there stay dark unless the step names them, too.
    /// </summary>
    internal void LightCells(LessonStep step, Board board)
    {
        foreach (var cell in LessonCells.Find(step.BrightSweets))
            Light(cell.Piece);

        var tileCells = LessonCells.Find(step.BrightTiles);
        foreach (var cell in tileCells)
            foreach (var part in cell.Tile!.Children)
                if (!BoardFrame.IsPartOfFrame(part))
                    Light(part);

        foreach (var stick in board.Sticks.All)
            if (tileCells.Contains(stick.First) && tileCells.Contains(stick.Second))
                Light(stick.Object);
        board.ConveyorLamps.Beside(tileCells).ForEach(Light);
    }

    /// <summary>Lifts an object above the darkness, with all below it.</summary>
    internal void Light(SceneObject? lit)
    {
        if (lit == null)
            return;
        foreach (var part in lit.SelfAndDescendants())
        {
            if (part.Layer == SceneLayers.Lifted)
                continue;
            brightParts.Add((part, part.Layer));
            part.Layer = SceneLayers.Lifted;
        }
    }

    internal void TurnOff()
    {
        foreach (var (part, layer) in brightParts)
            if (part != null)
                part.Layer = layer;
        brightParts.Clear();
    }
}
