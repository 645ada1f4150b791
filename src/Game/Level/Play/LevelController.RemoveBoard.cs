using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Takes the board of a level down, and makes the screen around it ready for the next one.</summary>
public partial class LevelController
{
    public void RemoveBoard()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance!);
        // First of all, as the board still knows its trays, and the rows their counts.
        if (board != null)
            RecordRemainingGoals(board, screen);
        RemovePieces(board);
        FreeRows(screen.ObjectiveRoot, ResetGoalRow);
        if (BoardRoot != null && BoardRoot.Find(WinPraise.MusicName) is { } music)
            Destroy(music);
        FreeRows(screen.BossObjectiveContainer, row =>
        {
            row.ShowPart(ObjectiveRow.Icon, true);
            row.ShowPart(ObjectiveRow.Count, false);
        });
        ResetTopPanel(screen);
        if (board != null)
            board.Boss.Leave();
    }

    private void RemovePieces(Board? board)
    {
        foreach (var container in (SceneObject?[])[CellRoot, PieceRoot, passingRoot, SpareRoot])
        {
            if (container == null)
                continue;
            foreach (var child in container.Children)
                Destroy(child);
        }

        if (board != null)
            board.Sticks.Clear();
        if (BoardRoot == null)
            return;
        // The lamps of the lanes hang on an object that outlives the level.
        foreach (var child in BoardRoot.Children)
            if (child.Name.StartsWith(LaneLook.LampsPrefix, StringComparison.Ordinal))
                Destroy(child);
    }

    /// <summary>
    /// Hides the rows of a panel, and gives them back the names by which the level reader finds free ones:
    /// "objective-1" and so on.
    /// </summary>
    private static void FreeRows(SceneObject? panel, Action<SceneObject> reset)
    {
        if (panel == null)
            return;
        var number = 0;
        foreach (var row in panel.Children)
        {
            Tween.Stop(row, withChildren: true);
            row.LocalScale = Vector3.One;
            row.SetActive(false);
            row.Name = "objective-" + (++number).ToString(CultureInfo.InvariantCulture);
            reset(row);
        }
    }

    private static void ResetGoalRow(SceneObject row)
    {
        if (row.Find(ObjectiveRow.Count) is { } count)
        {
            var layout = count.Parent!.Get<LayoutGroup>();
            if (layout != null)
                layout.Enabled = true;
            count.SetActive(true);
        }

        if (row.Find(ObjectiveRow.Icon) is { } icon)
        {
            icon.LocalScale = Vector3.One;
            if (icon.Get<ImageView>() is { } image)
                image.Color = Color.White;
        }

        if (row.Find(ObjectiveRow.Tick) is { } tick)
        {
            tick.SetActive(false);
            // It was moved when the goal was met.
            tick.AnchoredPosition = Vector2.Zero;
        }
    }

    /// <summary>
    /// Hides the panel at the top, with the number of the level, the colours that hurt the boss, and the stars.
    /// </summary>
    private static void ResetTopPanel(LevelScreen screen)
    {
        // BossColoursLayout has moved the first colour.
        const float firstColourPlace = -27;
        screen.Object.ShowPart(LevelScreen.LevelNumber, false);
        if (screen.BossObjectiveContainer != null)
        {
            screen.BossObjectiveContainer.SetActive(false);
            if (screen.BossObjectiveContainer.Children.FirstOrDefault() is { } first)
                first.AnchoredPosition = first.AnchoredPosition with { X = firstColourPlace };
        }

        if (screen.StarPanel != null)
            for (var star = 1; star <= 3; star++)
                screen.StarPanel.ShowPart($"star-panel-{star}/star-enable", false);
        var bar = screen.StarBar;
        if (bar != null)
            bar.FillAmount = 0;
        screen.Object.ShowPart("SafeArea/Top-Panel", false);
    }
}
